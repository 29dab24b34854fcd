/*
 * Keeps the record of which token holds which loads, and implements the loading and releasing
 * around it. Nothing here locks the record.
 */
#pragma once

#include <unordered_map>
#include <vector>

#include "core/resources/IResourceManager.h"

namespace Olm_Core::ResourceManagement {

class ResourceManager : public IResourceManager, public std::enable_shared_from_this<ResourceManager> {
public:
    Task<std::shared_ptr<Asset>> LoadAssetAsync(std::shared_ptr<IManagedResource> managedResource,
                                                Token token, std::string typeName,
                                                CancellationToken cancellationToken,
                                                ProgressReporter progress) override;
    std::optional<std::shared_ptr<Asset>> TryGetLoadedAsset(const IResourceKey& key,
                                                            const Token& token) const override;
    void ReleaseAssetByToken(const Asset* asset, const Token& token) override;
    void ReleaseAssetByToken(const IResourceKey& key, const Token& token) override;
    void ReleaseAssetsByToken(const Token& token) override;

private:
    using Resources = std::vector<std::shared_ptr<IManagedResource>>;

    // The pointer leads into the map, so it must not be used once Keep or an erase may have
    // removed the entry.
    Resources* FindResources(const Token& token);  // none, with a warning, when the token has no loads
    void Keep(const Token& token, Resources kept);

    // Tokens are compared by pointer, so two with the same name have separate lists. An entry also
    // keeps its token alive until the last of its loads is given back.
    std::unordered_map<Token, Resources> _tokensToManagedResource;
};

}  // namespace Olm_Core::ResourceManagement
