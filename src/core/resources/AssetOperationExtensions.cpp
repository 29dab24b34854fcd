#include "core/resources/AssetOperationExtensions.h"

#include "platform/assets/KeyedAssets.h"
#include "platform/base/Log.h"
#include "platform/runtime/Runtime.h"

namespace Olm_Core::AssetUtils {

std::optional<std::string> AssetOperationExtensions::GetOperationError(
    const platform::AssetHandle<>& handle) {
    if (handle.Status() != platform::LoadStatus::Failed) return std::nullopt;
    const platform::CaughtError error = handle.OperationException();
    const auto* const provider = platform::FindInChain<platform::RemoteProviderError>(error.get());
    if (!provider || !provider->Result()) return std::nullopt;
    return provider->Result()->error;
}

static platform::Task<> Report(platform::AssetHandle<> handle,
                               AssetOperationExtensions::ProgressHandler progressHandler,
                               float (*progress)(const platform::AssetHandle<>&),
                               platform::CancellationToken cancellationToken) {
    while (handle.IsValid() && !handle.IsDone()) {
        if (progressHandler) progressHandler(progress(handle));
        co_await platform::NextFrame(cancellationToken);
    }
    if (progressHandler && handle.Status() == platform::LoadStatus::Succeeded) progressHandler(1);
}

platform::Task<> AssetOperationExtensions::UpdateDownloadProgress(
    platform::AssetHandle<> handle, ProgressHandler progressHandler,
    platform::CancellationToken cancellationToken) {
    return Report(
        std::move(handle), std::move(progressHandler),
        [](const platform::AssetHandle<>& watched) { return watched.GetDownloadStatus().percent; },
        std::move(cancellationToken));
}

platform::Task<> AssetOperationExtensions::UpdateOverallOperationProgress(
    platform::AssetHandle<> handle, ProgressHandler progressHandler,
    platform::CancellationToken cancellationToken) {
    return Report(
        std::move(handle), std::move(progressHandler),
        [](const platform::AssetHandle<>& watched) { return watched.PercentComplete(); },
        std::move(cancellationToken));
}

platform::Task<> AssetCacheUtils::ClearCacheAsync(bool allCachedContent,
                                                  platform::CancellationToken cancellationToken) {
    auto& assets = platform::The<platform::KeyedAssets>();
    if (allCachedContent) {
        assets.ClearBundleCache();
        co_return;
    }
    try {
        co_await AssetOperationExtensions::ProcessHandleSafely(assets.CleanBundleCache(), cancellationToken);
    } catch (const std::exception& error) {
        platform::Log::Error(std::string("Error while cleaning bundle cache: ") + error.what());
    }
}

}  // namespace Olm_Core::AssetUtils
