#pragma once

#include "platform/loading/AssetReference.h"

namespace platform {

// Refers from one data asset to another, or to itself, and keeps nothing alive: it reads as the asset that is
// loaded now, also when that came later, and as none while there is none. In data it is the asset's address.
// T may be the very class that has such a field.
template <class T>
class AssetLink {
public:
    AssetLink() = default;
    explicit AssetLink(AssetReference reference) : reference(std::move(reference)) {}

    T* Get() const {
        if (!loaded && reference.IsSet())
            if (const auto address = The<Assets>().Identify(reference.RuntimeKey()))
                loaded = std::dynamic_pointer_cast<T>(The<Assets>().FindLoaded(*address));
        return loaded.Get();
    }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const {
        Get();
        return loaded.operator->();
    }
    const AssetReference& Reference() const { return reference; }

    friend bool operator==(const AssetLink& a, const AssetLink& b) { return a.reference == b.reference; }
    friend bool operator==(const AssetLink& link, const T* asset) { return link.Get() == asset; }

private:
    friend struct Form<AssetLink>;
    AssetReference reference;
    mutable Ref<T> loaded;
};

template <class T>
struct Form<AssetLink<T>> {
    static void Read(AssetLink<T>& value, Reader& reader) {
        value = {};
        Form<AssetReference>::Read(value.reference, reader);
    }
    static void Write(const AssetLink<T>& value, Writer& writer) {
        Form<AssetReference>::Write(value.reference, writer);
    }
    static bool IsNone(const AssetLink<T>& value) { return !value.reference.IsSet(); }
};

}  // namespace platform
