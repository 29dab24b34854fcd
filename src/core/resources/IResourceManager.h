#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "core/resources/ManagedResource.h"
#include "platform/tasks/Task.h"

namespace Olm_Core::ResourceManagement {

class ResourceAccessToken;
using Token = std::shared_ptr<ResourceAccessToken>;

using ProgressReporter = std::function<void(float fraction)>;

class ResourceLoadException : public platform::Error {
public:
    using Error::Error;
};

// Loads assets on behalf of named consumers and remembers which of them each one has.
class IResourceManager {
public:
    virtual ~IResourceManager() = default;

    // A cancelled load gives none and no error; a failed one raises a `ResourceLoadException`. `typeName` is
    // for the log.
    virtual Task<std::shared_ptr<Asset>> LoadAssetAsync(std::shared_ptr<IManagedResource> managedResource,
                                                        Token token, std::string typeName,
                                                        CancellationToken cancellationToken,
                                                        ProgressReporter progress) = 0;

    // What was loaded by this key; nothing when the token has no such load.
    virtual std::optional<std::shared_ptr<Asset>> TryGetLoadedAsset(const IResourceKey& key,
                                                                    const Token& token) const = 0;

    virtual void ReleaseAssetByToken(const Asset* asset, const Token& token) = 0;
    virtual void ReleaseAssetByToken(const IResourceKey& key, const Token& token) = 0;
    virtual void ReleaseAssetsByToken(const Token& token) = 0;
};

}  // namespace Olm_Core::ResourceManagement
