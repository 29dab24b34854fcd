#pragma once

#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <variant>

#include "platform/loading/AssetHandle.h"
#include "platform/tasks/Waits.h"

namespace Olm_Core::AssetUtils {

template <class T>
struct OperationResult {
    LoadStatus status = LoadStatus::None;
    LoadResult<T>::Type result{};
    std::optional<std::string> error;
};
template <>
struct OperationResult<void> {
    LoadStatus status = LoadStatus::None;
    std::optional<std::string> error;
};

namespace AssetOperationExtensions {

using ProgressHandler = std::function<void(float fraction)>;

// What the server said, when a failed operation failed on a web request.
std::optional<std::string> GetOperationError(const AssetHandle<>& handle);

// Waits for an operation, and releases it in every case. A frame later it gives the result, or throws what
// the operation has failed with.
template <class T>
Task<OperationResult<T>> ProcessHandleSafely(AssetHandle<T> handle, CancellationToken cancellationToken) {
    OperationResult<T> processed;
    std::exception_ptr failure;
    try {
        cancellationToken.ThrowIfCancelled();
        if constexpr (std::is_void_v<T>)
            co_await handle.OrCancelled(cancellationToken);
        else
            processed.result = co_await handle.OrCancelled(cancellationToken);
        cancellationToken.ThrowIfCancelled();
        processed.status = handle.Status();
        processed.error = GetOperationError(handle);
    } catch (...) {
        failure = std::current_exception();
    }
    handle.Release();
    co_await NextFrame();
    if (failure) std::rethrow_exception(failure);
    co_return processed;
}

// Tell the progress once a frame, and 1 at a good end. They only watch: they end quietly when the operation
// is released under them.
Task<> UpdateDownloadProgress(AssetHandle<> handle, ProgressHandler progressHandler,
                              CancellationToken cancellationToken);
Task<> UpdateOverallOperationProgress(AssetHandle<> handle, ProgressHandler progressHandler,
                                      CancellationToken cancellationToken);

}  // namespace AssetOperationExtensions

namespace AssetCacheUtils {

// All downloaded bundles, or those that no catalogue names. What fails is logged.
Task<> ClearCacheAsync(bool allCachedContent, CancellationToken cancellationToken);

}  // namespace AssetCacheUtils

}  // namespace Olm_Core::AssetUtils
