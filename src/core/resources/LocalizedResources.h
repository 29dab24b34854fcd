#pragma once

#include "core/resources/ResourceAccessToken.h"
#include "platform/locales/LocalisedReference.h"

// Assets that each language has for itself, loaded and given back through a token like any others.

namespace Olm_Core::ResourceManagement::LocalizationSupport {

class LocalizedResourceKey final : public ResourceKey<LocalizedResourceKey> {
public:
    explicit LocalizedResourceKey(const LocalisedReference& localizedAsset);
    std::string ToString() const override;
    bool IsSameAs(const LocalizedResourceKey& other) const { return reference == other.reference; }

    const std::string& TableReference() const { return reference.table; }
    const TableEntry& TableEntryReference() const { return reference.entry; }

private:
    LocalisedReference reference;
};

// Holds the load beside the table. Its release also lets go of the table's entry, in the locale selected
// then.
class LocalizedManagedResource : public ManagedResource {
public:
    LocalizedManagedResource(AssetHandle<> handle, std::shared_ptr<const LocalizedResourceKey> resourceKey);
    void Release() override;

private:
    std::shared_ptr<const LocalizedResourceKey> localizedKey;
};

// For the selected locale.
template <class T>
Task<std::shared_ptr<T>> LoadAssetAsync(const Ref<ResourceAccessToken>& token,
                                        const LocalisedReference& localizedAsset,
                                        CancellationToken cancellationToken = {},
                                        ProgressReporter progress = nullptr) {
    Require(token);
    const auto key = std::make_shared<LocalizedResourceKey>(localizedAsset);
    const auto begin = [&] {
        return std::make_shared<LocalizedManagedResource>(localizedAsset.Load<T>(), key);
    };
    return LoadOnce<T>(token, *key, begin, std::move(cancellationToken), std::move(progress));
}

void ReleaseAsset(const Ref<ResourceAccessToken>& token, const LocalisedReference& localizedAsset);

}  // namespace Olm_Core::ResourceManagement::LocalizationSupport
