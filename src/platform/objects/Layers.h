#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "platform/description/Forms.h"

namespace platform {

// The names of the 32 layers that objects can be on. The app's own come from its content.
class Layers {
public:
    static constexpr int count = 32;

    Layers();

    int Find(std::string_view name) const;  // -1 when there is none
    const std::string& Name(int layer) const { return names.at(size_t(layer)); }
    void SetName(int layer, std::string name) { names.at(size_t(layer)) = std::move(name); }
    std::vector<std::string> Names() const;

private:
    std::array<std::string, count> names;
};

// Some of the layers; in data a list of their names.
struct LayerMask {
    uint32_t bits = 0;

    static constexpr LayerMask All() { return {0xFFFFFFFF}; }
    static constexpr LayerMask Only(int layer) { return {1u << layer}; }
    static LayerMask Of(std::initializer_list<std::string_view> names);

    constexpr bool Has(int layer) const { return bits >> layer & 1; }
    friend constexpr LayerMask operator|(LayerMask a, LayerMask b) { return {a.bits | b.bits}; }
    friend constexpr bool operator==(LayerMask, LayerMask) = default;
};

template <>
struct Form<LayerMask> {
    static void Read(LayerMask& value, Reader& reader);
    static void Write(const LayerMask& value, Writer& writer);
};

int ReadLayer(Reader& reader);  // by name or number

}  // namespace platform
