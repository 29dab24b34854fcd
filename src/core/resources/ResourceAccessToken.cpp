/*
 * Checks tokens and addresses before anything is loaded or released, and wraps an address in the
 * key type of its kind. An empty text or an unset reference throws here, before a load has begun.
 */
#include "core/resources/ResourceAccessToken.h"

namespace Olm_Core::ResourceManagement {

void Require(const Ref<ResourceAccessToken>& token) {
    if (!token) throw ArgumentError("token is missing.");
}

std::shared_ptr<const IResourceKey> KeyOf(const std::string& key) {
    if (key.empty()) throw ArgumentError("Key must be non\u2011empty (key)");
    return std::make_shared<ResourceStringKey>(key);
}

std::shared_ptr<const IResourceKey> KeyOf(const AssetReference& assetReference) {
    if (!assetReference.IsSet())
        throw ArgumentError("assetReference must be non\u2011empty (assetReference)");
    return std::make_shared<ResourceAssetReferenceKey>(assetReference);
}

}  // namespace Olm_Core::ResourceManagement
