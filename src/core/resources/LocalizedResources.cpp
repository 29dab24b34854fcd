/*
 * Gives localized assets a key made of table and entry, and a managed load that holds a reference
 * of its own beside the table's. Both have to be given back, which is why Release is extended
 * here.
 */
#include "core/resources/LocalizedResources.h"

#include <fmt/format.h>

#include "platform/locales/Locales.h"

namespace Olm_Core::ResourceManagement::LocalizationSupport {

LocalizedResourceKey::LocalizedResourceKey(const LocalisedReference& localizedAsset)
    : reference(localizedAsset) {
    if (reference.IsEmpty()) throw ArgumentError("localizedAsset is missing.");
}

std::string LocalizedResourceKey::ToString() const {
    return fmt::format("TableReference={}, TableEntryReference={}", reference.table,
                       reference.entry.ToText());
}

// The key is copied into the base and only then moved into `localizedKey`, since bases are
// initialised before members. Moving it into the base already would leave `localizedKey` null.
LocalizedManagedResource::LocalizedManagedResource(AssetHandle<> given,
                                                   std::shared_ptr<const LocalizedResourceKey> resourceKey)
    : ManagedResource(std::move(given), resourceKey), localizedKey(std::move(resourceKey)) {
    if (!Handle().IsValid()) throw ArgumentError("handle must be a valid handle of an asset.");
    Handle().Acquire();
}

void LocalizedManagedResource::Release() {
    ManagedResource::Release();
    const auto table = The<Locales>().FindAssetTable(localizedKey->TableReference());
    if (table) table->Release(localizedKey->TableEntryReference());
}

void ReleaseAsset(const Ref<ResourceAccessToken>& token, const LocalisedReference& localizedAsset) {
    Require(token);
    // A fresh key is enough to find the load, because keys are compared by table and entry and not
    // by identity.
    token->ReleaseAsset(LocalizedResourceKey(localizedAsset));
}

}  // namespace Olm_Core::ResourceManagement::LocalizationSupport
