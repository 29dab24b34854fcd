#pragma once

#include <memory>
#include <type_traits>
#include <vector>

#include "core/Words.h"
#include "platform/assets/Assets.h"
#include "platform/runtime/Runtime.h"

namespace platform {
class Material;
class Texture;
}  // namespace platform

namespace Smearcore {

class LxModel;
class LxPaintableTexture;

using LxHash = int32_t;  // 0: nobody has registered it

// The same number for a name at every start.
LxHash StableHashOf(std::string_view name);

// Numbers for what commands refer to: The<LxSerialization<LxModel>>(). It keeps none of them.
template <class T>
class LxSerialization {
public:
    void Register(T& instance, LxHash hash) {
        std::erase_if(all, [&](const Entry& entry) { return entry.hash == hash || !entry.instance; });
        if (hash) all.push_back({hash, &instance});
    }
    T* Find(LxHash hash) const {
        for (const Entry& entry : all)
            if (entry.hash == hash) return entry.instance.Get();
        return nullptr;
    }
    LxHash HashOf(const T* instance) const {
        for (const Entry& entry : all)
            if (instance && entry.instance == instance) return entry.hash;
        return 0;
    }
    void CleanUpRAM() { all.clear(); }

private:
    struct Entry {
        LxHash hash;
        Ref<T> instance;
    };
    std::vector<Entry> all;
};

// Something that a command names: itself, and by its number once it has gone.
template <class T, class Held>
struct LxHashed {
    Held instance;
    LxHash hash = 0;

    LxHashed() = default;
    LxHashed(Held held) : instance(std::move(held)), hash(The<LxSerialization<T>>().HashOf(Raw())) {}

    T* TryGetInstance() const {
        T* const held = Raw();
        return held || !hash ? held : The<LxSerialization<T>>().Find(hash);
    }
    void CleanUp() { instance = nullptr; }  // the number stays

private:
    T* Raw() const {
        if constexpr (std::is_same_v<Held, Ref<T>>)
            return instance.Get();
        else
            return instance.get();
    }
};

using LxHashedMaterial = LxHashed<Material, std::shared_ptr<Material>>;
using LxHashedTexture = LxHashed<Texture, std::shared_ptr<Texture>>;
using LxHashedModel = LxHashed<LxModel, Ref<LxModel>>;

}  // namespace Smearcore
