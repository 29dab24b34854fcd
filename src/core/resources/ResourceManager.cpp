/*
 * Waits for loads that have already begun, records the finished ones under the token that asked,
 * and gives them back by asset, by key or all together. A load enters its token's list only after
 * the wait has succeeded, so lookups and releases don't see one that is still running. A cancelled
 * or failed load is released before LoadAssetAsync ends. The releases start at FindResources,
 * which also rejects a missing token, and the partial ones store what remains with Keep.
 */
#include "core/resources/ResourceManager.h"

#include <algorithm>

#include <fmt/format.h>

#include "core/resources/AssetOperationExtensions.h"
#include "core/resources/ResourceAccessToken.h"
#include "platform/base/Log.h"

namespace Olm_Core::ResourceManagement {

Task<std::shared_ptr<Asset>> ResourceManager::LoadAssetAsync(
    std::shared_ptr<IManagedResource> managedResource, Token token, std::string typeName,
    CancellationToken cancellationToken, ProgressReporter progress) {
    Require(token);
    const AssetHandle<> handle = managedResource->Handle();
    // Composed before the wait, because the messages below are logged after the resource has been
    // released.
    const std::string what = fmt::format("asset of type {} with handle: {}", typeName, handle.DebugName());
    CaughtError error;
    try {
        cancellationToken.ThrowIfCancelled();
        if (progress)
            Detach(AssetUtils::AssetOperationExtensions::UpdateOverallOperationProgress(handle, progress,
                                                                                        cancellationToken));
        co_await handle.OrCancelled(cancellationToken);
        cancellationToken.ThrowIfCancelled();  // it may have ended between the cancellation and our turn
        // A token retired during the wait is being disposed or already has been. A load recorded
        // under it now could stay there with nobody to give it back, so it is treated as
        // cancelled.
        if (token->IsRetired()) throw OperationCancelled();
        _tokensToManagedResource[token].push_back(managedResource);
        Log::Info("Successfully loaded " + what);
        co_return handle.Result();
    } catch (...) {
        error = Caught();
    }
    // Only cancelled and failed loads come here. The caller receives nothing that he could
    // release, so the reference goes back now.
    managedResource->Release();
    if (dynamic_cast<const OperationCancelled*>(error.get())) {
        Log::Warning(fmt::format("Cancelled to load {}, {}", what, error->what()));
        co_return nullptr;
    }
    const std::string message = fmt::format("Failed to load {}. Error: {}", what, error->what());
    Log::Error(message);
    throw ResourceLoadException(message, error);
}

std::optional<std::shared_ptr<Asset>> ResourceManager::TryGetLoadedAsset(const IResourceKey& key,
                                                                         const Token& token) const {
    const auto entry = _tokensToManagedResource.find(token);
    if (entry == _tokensToManagedResource.end()) return std::nullopt;
    // Overlapping loads can leave several entries with one key; the first with a valid handle is
    // taken. An optional that holds a null asset still counts as found.
    for (const auto& resource : entry->second)
        if (resource->Key() == key && resource->Handle().IsValid()) return resource->Handle().Result();
    return std::nullopt;
}

ResourceManager::Resources* ResourceManager::FindResources(const Token& token) {
    Require(token);
    const auto entry = _tokensToManagedResource.find(token);
    if (entry != _tokensToManagedResource.end()) return &entry->second;
    Log::Warning(fmt::format("Token {} not used in resource manager or already released", token->ToString()));
    return nullptr;
}

// Stores what a partial release has left. A token never stays in the map with an empty list: after
// `a` goes from {a, b} the list is {b}, and after `b` goes the entry is erased.
void ResourceManager::Keep(const Token& token, Resources kept) {
    if (kept.empty())
        _tokensToManagedResource.erase(token);
    else
        _tokensToManagedResource[token] = std::move(kept);
}

void ResourceManager::ReleaseAssetByToken(const Asset* asset, const Token& token) {
    const Resources* const resources = FindResources(token);
    if (!resources) return;
    Resources kept;
    // The loop walks a copy, so a change to the token's list during a Release can't disturb it.
    for (const auto& resource : Resources(*resources)) {
        // Entries with an invalid handle have no result to compare and are dropped from the list
        // along the way.
        if (!resource->Handle().IsValid()) continue;
        if (resource->Handle().Result().get() == asset)
            resource->Release();
        else
            kept.push_back(resource);
    }
    Keep(token, std::move(kept));
}

void ResourceManager::ReleaseAssetByToken(const IResourceKey& key, const Token& token) {
    const Resources* const resources = FindResources(token);
    if (!resources) return;
    Resources kept;
    for (const auto& resource : Resources(*resources)) {
        // Every entry with this key goes, each giving back its own reference: from {a, b, a},
        // releasing `a` makes two releases and keeps {b}.
        if (resource->Key() == key)
            resource->Release();
        else
            kept.push_back(resource);
    }
    Keep(token, std::move(kept));
}

void ResourceManager::ReleaseAssetsByToken(const Token& token) {
    const Resources* const resources = FindResources(token);
    if (!resources) return;
    Log::Info("Releasing assets for token " + token->ToString());
    for (const auto& resource : Resources(*resources)) {
        // Fetched before the release, as the handle may give no result afterwards.
        const std::shared_ptr<Asset> asset =
            resource->Handle().IsValid() ? resource->Handle().Result() : nullptr;
        Log::Info("Releasing asset " + (asset ? asset->Name() : "null"));
        resource->Release();
    }
    Log::Info("Removing token " + token->ToString());
    _tokensToManagedResource.erase(token);
}

}  // namespace Olm_Core::ResourceManagement
