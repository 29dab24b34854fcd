/*
 * Reads the server's error out of a failed load, polls running loads for their progress, and
 * empties the bundle cache. The two progress functions share one polling loop, Report, and differ
 * only in the figure they give it to read. Report releases nothing: it watches a handle whose
 * release is left to others.
 */
#include "core/resources/AssetOperationExtensions.h"

#include "platform/base/Log.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/runtime/Runtime.h"

namespace Olm_Core::AssetUtils {

std::optional<std::string> AssetOperationExtensions::GetOperationError(const AssetHandle<>& handle) {
    if (handle.Status() != LoadStatus::Failed) return std::nullopt;
    const CaughtError error = handle.OperationException();
    // The provider's error may lie deeper in the chain of causes. The pointer found leads into
    // that chain, so `error` has to outlive it. A failed load without such an error also gives
    // nullopt, which therefore doesn't mean success.
    const auto* const provider = FindInChain<RemoteProviderError>(error.get());
    if (!provider || !provider->Result()) return std::nullopt;
    return provider->Result()->error;
}

static Task<> Report(AssetHandle<> handle, AssetOperationExtensions::ProgressHandler progressHandler,
                     float (*progress)(const AssetHandle<>&), CancellationToken cancellationToken) {
    while (handle.IsValid() && !handle.IsDone()) {
        if (progressHandler) progressHandler(progress(handle));
        co_await NextFrame(cancellationToken);
    }
    // The loop stops without reading the figure again, so the closing 1 comes from here. A load
    // already done at the first check reports just this 1, and a failed one gets no closing call.
    if (progressHandler && handle.Status() == LoadStatus::Succeeded) progressHandler(1);
}

Task<> AssetOperationExtensions::UpdateDownloadProgress(AssetHandle<> handle, ProgressHandler progressHandler,
                                                        CancellationToken cancellationToken) {
    return Report(
        std::move(handle), std::move(progressHandler),
        [](const AssetHandle<>& watched) { return watched.GetDownloadStatus().percent; },
        std::move(cancellationToken));
}

Task<> AssetOperationExtensions::UpdateOverallOperationProgress(AssetHandle<> handle,
                                                                ProgressHandler progressHandler,
                                                                CancellationToken cancellationToken) {
    return Report(
        std::move(handle), std::move(progressHandler),
        [](const AssetHandle<>& watched) { return watched.PercentComplete(); }, std::move(cancellationToken));
}

Task<> AssetCacheUtils::ClearCacheAsync(bool allCachedContent, CancellationToken cancellationToken) {
    auto& assets = The<KeyedAssets>();
    if (allCachedContent) {
        assets.ClearBundleCache();
        co_return;
    }
    try {
        // ProcessHandleSafely releases the handle on success and failure alike, so nothing is left
        // to release here.
        co_await AssetOperationExtensions::ProcessHandleSafely(assets.CleanBundleCache(), cancellationToken);
    } catch (const std::exception& error) {
        Log::Error(std::string("Error while cleaning bundle cache: ") + error.what());
    }
}

}  // namespace Olm_Core::AssetUtils
