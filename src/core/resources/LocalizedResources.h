#pragma once

#include "core/resources/ResourceAccessToken.h"
#include "platform/locales/LocalisedReference.h"

// Assets that each language has for itself, loaded and given back through a token like any others.

namespace Olm_Core::ResourceManagement::LocalizationSupport {

class LocalizedResourceKey final : public ResourceKey<LocalizedResourceKey> {
public:
    explicit LocalizedResourceKey(const platform::LocalisedReference& localizedAsset);
    std::string ToString() const override;
    bool IsSameAs(const LocalizedResourceKey& other) const { return reference == other.reference; }

    const std::string& TableReference() const { return reference.table; }
    const platform::TableEntry& TableEntryReference() const { return reference.entry; }

private:
    platform::LocalisedReference reference;
};

// Holds the load beside the table. Its release also lets go of the table's entry, in the locale selected
// then.
class LocalizedManagedResource : public ManagedResource {
public:
    LocalizedManagedResource(platform::AssetHandle<> handle,
                             std::shared_ptr<const LocalizedResourceKey> resourceKey);
    void Release() override;

private:
    std::shared_ptr<const LocalizedResourceKey> localizedKey;
};

// For the selected locale.
template <class T>
platform::Task<std::shared_ptr<T>> LoadAssetAsync(const platform::Ref<ResourceAccessToken>& token,
                                                  const platform::LocalisedReference& localizedAsset,
                                                  platform::CancellationToken cancellationToken = {},
                                                  ProgressReporter progress = nullptr) {
    Require(token);
    const auto key = std::make_shared<LocalizedResourceKey>(localizedAsset);
    const auto begin = [&] {
        return std::make_shared<LocalizedManagedResource>(localizedAsset.Load<T>(), key);
    };
    return LoadOnce<T>(token, *key, begin, std::move(cancellationToken), std::move(progress));
}

void ReleaseAsset(const platform::Ref<ResourceAccessToken>& token,
                  const platform::LocalisedReference& localizedAsset);

}  // namespace Olm_Core::ResourceManagement::LocalizationSupport
