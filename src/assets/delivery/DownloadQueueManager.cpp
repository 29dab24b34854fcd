#include "assets/delivery/DownloadQueueManager.h"

namespace Olm_Core::RemoteAssetDelivery {

void DownloadQueueManager::PrepareNewQueueForKeys(const KeyGroups& assetKeys, MergeMode mergeMode) {
    Clear();
    AddKeysToExistingQueue(assetKeys, mergeMode);
}

void DownloadQueueManager::AddKeysToExistingQueue(const KeyGroups& assetKeys, MergeMode mergeMode) {
    for (const KeyGroup& keys : assetKeys)
        _tasksQueue.push_back(_downloadTaskFactory.Create(keys, mergeMode));
}

void DownloadQueueManager::StartProcessing() {
    if (!_queueProcessingTask.IsDone()) return;
    _queueProcessingCts = {};
    _queueProcessingTask = StartProcessingAsync(_queueProcessingCts.Token());
}

void DownloadQueueManager::Dispose() {
    StopProcessing();
    Clear();
}

Task<> DownloadQueueManager::StartProcessingAsync(CancellationToken cancellationToken) {
    try {
        while (true) {
            while (_tasksQueue.empty()) co_await NextFrame(cancellationToken);
            co_await ProcessBatch(cancellationToken);
        }
    } catch (const OperationCancelled&) {
    } catch (const std::exception& error) {
        Log::Warning("The downloads in the background have ended: " + DescribeChain(error));
    }
    Clear();
}

Task<> DownloadQueueManager::ProcessBatch(CancellationToken cancellationToken) {
    std::vector<Task<>> running;
    while (!_tasksQueue.empty()) {
        const std::shared_ptr<IQueueTask> task = _tasksQueue.front();
        _tasksQueue.pop_front();
        co_await WaitForTurn(cancellationToken);
        running.push_back(ProcessTask(task, cancellationToken));
    }
    co_await WhenAll(std::move(running));
}

// A pause may come while all places are taken; it holds then, too.
Task<> DownloadQueueManager::WaitForTurn(CancellationToken cancellationToken) {
    co_await _throttler.Enter(cancellationToken);
    while (_isPaused) {
        _throttler.Leave();
        co_await NextFrame(cancellationToken);
        co_await _throttler.Enter(cancellationToken);
    }
}

Task<> DownloadQueueManager::ProcessTask(std::shared_ptr<IQueueTask> task,
                                         CancellationToken cancellationToken) {
    const Task<> run = task->Run(cancellationToken);
    co_await WhenEnded(run);
    _throttler.Leave();
    co_await run;
}

}  // namespace Olm_Core::RemoteAssetDelivery
