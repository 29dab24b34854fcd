/*
 * Loads assets by key, reference or label and settles who owns the reference that each load holds.
 * Every load goes through `Await`, which releases the handle on failure, on cancellation or when
 * no asset comes, and otherwise leaves the reference to the caller. The single loads log a missing
 * asset and return null. Loading a whole label gives back what it had already gathered before it
 * passes on an error.
 */
#pragma once

#include <string>
#include <vector>

#include "core/resources/AssetOperationExtensions.h"
#include "platform/base/Log.h"
#include "platform/loading/AssetReference.h"
#include "platform/runtime/Runtime.h"

// Short ways to load assets without a token. Whoever loads gives each asset back with `ReleaseAsset`.

namespace Olm_Core::EnvCore::Utils::AssetLoading {

using ProgressCallback = std::function<void(float fraction)>;

// The asset of a load, which is released unless it brings one.
template <class T>
Task<std::shared_ptr<T>> Await(AssetHandle<T> handle, ProgressCallback progressHandler,
                               CancellationToken cancellationToken) {
    // Progress is reported by a task of its own beside the load, which doesn't wait for it.
    if (progressHandler)
        Detach(AssetUtils::AssetOperationExtensions::UpdateOverallOperationProgress(handle, progressHandler,
                                                                                    cancellationToken));
    std::shared_ptr<T> asset;
    try {
        asset = co_await handle.OrCancelled(cancellationToken);
        // The token may have been cancelled by the time the asset is there; throwing inside the
        // block makes sure that its handle is released too.
        cancellationToken.ThrowIfCancelled();
    } catch (...) {
        handle.Release();
        throw;
    }
    // With an asset the handle is deliberately kept: its reference now belongs to the caller, who
    // ends it through `ReleaseAsset`.
    if (!asset) handle.Release();
    co_return asset;
}

template <class T>
Task<std::shared_ptr<T>> LoadAsset(std::string key, ProgressCallback progressHandler = nullptr,
                                   CancellationToken cancellationToken = {}) {
    std::shared_ptr<T> asset =
        co_await Await(The<KeyedAssets>().Load<T>(key), progressHandler, cancellationToken);
    // Only a load that ends without an asset is logged; errors and cancellation pass through as
    // exceptions.
    if (!asset) Log::Error("Couldn't load asset with " + key + ".");
    co_return asset;
}

template <class T>
Task<std::shared_ptr<T>> LoadByReference(AssetReference assetReference,
                                         ProgressCallback progressHandler = nullptr,
                                         CancellationToken cancellationToken = {}) {
    std::shared_ptr<T> asset =
        co_await Await(The<KeyedAssets>().Load<T>(assetReference), progressHandler, cancellationToken);
    if (!asset) Log::Error("Couldn't load asset with " + assetReference.ToText() + ".");
    co_return asset;
}

inline void ReleaseAsset(const std::shared_ptr<Asset>& asset) { The<KeyedAssets>().Release(asset); }

// All assets of a key or label, each with a reference of its own: all of them, or none and the first error.
template <class T>
Task<std::vector<std::shared_ptr<T>>> LoadAssets(std::string key, ProgressCallback progressHandler = nullptr,
                                                 CancellationToken cancellationToken = {}) {
    auto& keyedAssets = The<KeyedAssets>();
    const auto located = co_await AssetUtils::AssetOperationExtensions::ProcessHandleSafely(
        keyedAssets.Locate({key}), cancellationToken);
    if (located.result.empty()) throw InvalidKeyError("No asset answers to '" + key + "'.");

    // `Load` is called for every location before the first result is awaited. The single loads get
    // no progress handler, because progress here counts finished loads.
    std::vector<Task<std::shared_ptr<T>>> loads;
    for (const auto& location : located.result)
        loads.push_back(Await(keyedAssets.Load<T>(location->primaryKey), nullptr, cancellationToken));

    std::vector<std::shared_ptr<T>> assets;
    std::exception_ptr failure;
    // Goes on after a failure, so that every load is awaited and each asset that still arrives can
    // be given back. If the second of three fails, the first and third are released below.
    for (size_t i = 0; i < loads.size(); ++i) {
        try {
            // The asset is stored before progress is told, so it is released even if the handler
            // throws.
            if (std::shared_ptr<T> asset = co_await loads[i]) assets.push_back(std::move(asset));
            // Four loads report 0.25, 0.5, 0.75 and 1. A load that brings no asset counts too, but
            // one that throws reports nothing.
            if (progressHandler) progressHandler(float(i + 1) / float(loads.size()));
        } catch (...) {
            // Later errors are dropped; the caller sees the first in the order of the locations,
            // not of time.
            if (!failure) failure = std::current_exception();
        }
    }
    if (!failure) co_return assets;
    // Failed loads have already released their own handles in `Await`, so only the gathered assets
    // remain.
    for (const auto& asset : assets) ReleaseAsset(asset);
    std::rethrow_exception(failure);
}

}  // namespace Olm_Core::EnvCore::Utils::AssetLoading
