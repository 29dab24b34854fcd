#pragma once

#include <string>

#include "platform/base/Guid.h"
#include "platform/description/Forms.h"
#include "platform/loading/KeyedAssets.h"

namespace platform {

// Names an asset that is loaded only when somebody asks for it. In data it is the asset's address or GUID:
//
//     "icon": "menu/kite"
//
// A reference can load on its own account, and then holds that load until it is released. Copies name the
// same asset and hold nothing.
class AssetReference {
public:
    AssetReference() = default;
    explicit AssetReference(std::string guid, std::string subObjectName = {})
        : guid(std::move(guid)), subObjectName(std::move(subObjectName)) {}
    AssetReference(const AssetReference& other) : AssetReference(other.guid, other.subObjectName) {}
    AssetReference& operator=(const AssetReference& other);

    static AssetReference To(std::string_view address) {
        return AssetReference(Guid::FromName(address).ToText());
    }

    const std::string& AssetGuid() const { return guid; }
    const std::string& SubObjectName() const { return subObjectName; }

    // What the asset is loaded by; empty when no asset is named.
    const std::string& RuntimeKey() const { return guid; }
    bool IsSet() const { return !guid.empty(); }
    std::string ToText() const;  // "[0f8fad5b-d9cb-469f-a165-70867728950e]", and the sub-object behind it

    // The load that it holds, begun if there is none.
    template <class T>
    AssetHandle<T> Load() {
        return Begin().template As<T>();
    }
    bool HoldsAsset() const { return handle.IsValid(); }
    void Release();

    friend bool operator==(const AssetReference& a, const AssetReference& b) {
        return a.guid == b.guid && a.subObjectName == b.subObjectName;
    }

private:
    AssetHandle<> Begin();

    std::string guid;
    std::string subObjectName;
    AssetHandle<> handle;
};

template <>
struct Form<AssetReference> {
    static void Read(AssetReference& value, Reader& reader);
    static void Write(const AssetReference& value, Writer& writer);
    static bool IsNone(const AssetReference& value) { return !value.IsSet(); }
};

}  // namespace platform
