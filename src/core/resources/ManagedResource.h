/*
 * Pairs a load's handle with the key it was asked for by, so that a holder can look it up, compare
 * it and give it back through one interface. Neither class calls Release in its destructor:
 * whoever holds a resource has to do it.
 */
#pragma once

#include <memory>

#include "core/resources/ResourceKeys.h"
#include "platform/loading/AssetHandle.h"

namespace Olm_Core::ResourceManagement {

// One load, and the reference that it took.
class IManagedResource {
public:
    virtual ~IManagedResource() = default;
    virtual const AssetHandle<>& Handle() const = 0;
    virtual const IResourceKey& Key() const = 0;
    virtual void Release() = 0;  // gives the reference back
};

class ManagedResource : public IManagedResource {
public:
    ManagedResource(AssetHandle<> handle, std::shared_ptr<const IResourceKey> resourceKey)
        : handle(std::move(handle)), key(std::move(resourceKey)) {
        // Checks the member, as the parameter has been moved from by now. Key() dereferences it
        // without a further check.
        if (!key) throw ArgumentError("resourceKey is missing.");
    }

    const AssetHandle<>& Handle() const override { return handle; }
    const IResourceKey& Key() const override { return *key; }
    void Release() override {
        // A handle that is no longer valid has nothing to give back.
        if (handle.IsValid()) handle.Release();
    }

private:
    AssetHandle<> handle;
    std::shared_ptr<const IResourceKey> key;
};

}  // namespace Olm_Core::ResourceManagement
