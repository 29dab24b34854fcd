#pragma once

#include <deque>

#include "assets/delivery/DownloadTask.h"

namespace Olm_Core::RemoteAssetDelivery {

// Runs download tasks in the background, in order and a few at a time. The first one that fails takes the
// whole plan with it; the next `StartProcessing` begins anew.
class DownloadQueueManager : public Disposable, public Living {
public:
    DownloadQueueManager(int maxConcurrentDownloads, DownloadTaskFactory downloadTaskFactory)
        : _downloadTaskFactory(std::move(downloadTaskFactory)), _throttler(maxConcurrentDownloads) {}

    void PrepareNewQueueForKeys(const KeyGroups& assetKeys, MergeMode mergeMode);
    void AddKeysToExistingQueue(const KeyGroups& assetKeys, MergeMode mergeMode);
    void Clear() { _tasksQueue.clear(); }  // of tasks that still wait

    // Goes on until it is stopped, also when there is nothing to do for a while.
    void StartProcessing();
    void StopProcessing() { _queueProcessingCts.Cancel(); }

    // Holds the next task back; those that run go on.
    void PauseProcessing() { _isPaused = true; }
    void ResumeProcessing() { _isPaused = false; }
    bool IsPaused() const { return _isPaused; }

    void Dispose() override;

private:
    Task<> StartProcessingAsync(CancellationToken cancellationToken);
    Task<> ProcessBatch(CancellationToken cancellationToken);
    Task<> WaitForTurn(CancellationToken cancellationToken);
    Task<> ProcessTask(std::shared_ptr<IQueueTask> task, CancellationToken cancellationToken);

    DownloadTaskFactory _downloadTaskFactory;
    std::deque<std::shared_ptr<IQueueTask>> _tasksQueue;
    Semaphore _throttler;
    CancellationSource _queueProcessingCts;
    bool _isPaused = false;
    Task<> _queueProcessingTask;
};

}  // namespace Olm_Core::RemoteAssetDelivery
