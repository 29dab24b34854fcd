#include "core/resources/ResourceAccessToken.h"

namespace Olm_Core::ResourceManagement {

void Require(const platform::Ref<ResourceAccessToken>& token) {
    if (!token) throw platform::ArgumentError("token is missing.");
}

std::shared_ptr<const IResourceKey> KeyOf(const std::string& key) {
    if (key.empty()) throw platform::ArgumentError("Key must be non\u2011empty (key)");
    return std::make_shared<ResourceStringKey>(key);
}

std::shared_ptr<const IResourceKey> KeyOf(const platform::AssetReference& assetReference) {
    if (!assetReference.IsSet())
        throw platform::ArgumentError("assetReference must be non\u2011empty (assetReference)");
    return std::make_shared<ResourceAssetReferenceKey>(assetReference);
}

}  // namespace Olm_Core::ResourceManagement
