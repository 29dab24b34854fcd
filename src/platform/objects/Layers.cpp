/*
 * Translates between layer names, layer numbers and bit masks. Data may give a layer as a number
 * or a name; names are looked up in the one Layers table that the runtime holds, and a layer's
 * index there is also its bit in a LayerMask.
 */
#include "platform/objects/Layers.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"

namespace platform {

Layers::Layers() {
    names[0] = "Default";
    names[2] = "Overlooked";
    names[5] = "UI";
}

int Layers::Find(std::string_view name) const {
    // Unused slots hold empty strings, so an empty name would otherwise find the first of them.
    const auto found = name.empty() ? names.end() : std::ranges::find(names, name);
    return found == names.end() ? -1 : int(found - names.begin());
}

std::vector<std::string> Layers::Names() const {
    std::vector<std::string> used;
    std::ranges::copy_if(names, std::back_inserter(used),
                         [](const std::string& name) { return !name.empty(); });
    return used;
}

LayerMask LayerMask::Of(std::initializer_list<std::string_view> names) {
    LayerMask mask;
    for (const std::string_view name : names) {
        const int layer = The<Layers>().Find(name);
        if (layer < 0) throw ArgumentError(fmt::format("There is no layer '{}'.", name));
        // With the constructor's names, "Default" and "UI" give 1 | 32 = 33.
        mask = mask | Only(layer);
    }
    return mask;
}

int ReadLayer(Reader& reader) {
    if (reader.GetKind() == Reader::Kind::Whole) return int(reader.Whole(0, Layers::count - 1));
    const int layer = The<Layers>().Find(reader.Text());
    if (layer < 0)
        reader.Fail(fmt::format("there is no layer '{}'{}", reader.Text(),
                                DidYouMean(reader.Text(), The<Layers>().Names())));
    return layer;
}

void Form<LayerMask>::Read(LayerMask& value, Reader& reader) {
    value = {};
    if (reader.GetKind() == Reader::Kind::Whole) {
        // A whole number is taken as the bits themselves, not as a layer: 5 means layers 0 and 2.
        // -1 converts to 0xFFFFFFFF, which is every layer.
        const int64_t bits = reader.Whole(-1, UINT32_MAX);
        value.bits = uint32_t(bits);
    } else if (reader.GetKind() == Reader::Kind::Text) {
        value = LayerMask::Only(ReadLayer(reader));
    } else {
        reader.ForEach([&](Reader& item) { value = value | LayerMask::Only(ReadLayer(item)); });
    }
}

void Form<LayerMask>::Write(const LayerMask& value, Writer& writer) { writer.Unsigned(value.bits); }

}  // namespace platform
