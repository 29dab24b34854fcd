#pragma once

#include <string>

#include "platform/loading/AssetReference.h"

namespace Olm_Core::ResourceManagement {

// Names one thing that can be loaded. Keys of different kinds are never equal, even when they lead to the
// same asset.
class IResourceKey {
public:
    virtual ~IResourceKey() = default;
    virtual bool Equals(const IResourceKey& other) const = 0;
    virtual std::string ToString() const = 0;

    friend bool operator==(const IResourceKey& a, const IResourceKey& b) { return a.Equals(b); }
};

// Equality within one kind of key.
template <class Key>
class ResourceKey : public IResourceKey {
public:
    bool Equals(const IResourceKey& other) const override {
        const Key* const same = dynamic_cast<const Key*>(&other);
        return same && static_cast<const Key*>(this)->IsSameAs(*same);
    }
};

class ResourceStringKey final : public ResourceKey<ResourceStringKey> {
public:
    explicit ResourceStringKey(std::string key) : _key(std::move(key)) {}
    std::string ToString() const override { return _key; }
    bool IsSameAs(const ResourceStringKey& other) const { return _key == other._key; }

private:
    std::string _key;
};

class ResourceAssetReferenceKey final : public ResourceKey<ResourceAssetReferenceKey> {
public:
    explicit ResourceAssetReferenceKey(const AssetReference& assetReference)
        : _key(assetReference.ToText()) {}
    std::string ToString() const override { return "ResourceAssetReferenceKey(" + _key + ")"; }
    bool IsSameAs(const ResourceAssetReferenceKey& other) const { return _key == other._key; }

private:
    std::string _key;
};

}  // namespace Olm_Core::ResourceManagement
