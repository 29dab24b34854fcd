#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/description/Forms.h"

namespace platform {

// The layers of the picture, from behind to front: a layer's number is its place in drawing.
class SortingLayers {
public:
    int Find(std::string_view name) const;  // -1 when there is none
    const std::string& Name(int layer) const { return names.at(size_t(layer)); }
    const std::vector<std::string>& Names() const { return names; }
    void SetNames(std::vector<std::string> fromBehind) { names = std::move(fromBehind); }

private:
    std::vector<std::string> names = {"Default", "Main", "Interaction", "Foreground"};
};

// One of them; in data by its name.
struct PictureLayer {
    int number = 0;

    static PictureLayer Named(std::string_view name);  // throws an `ArgumentError` when there is none
};

template <>
struct Form<PictureLayer> {
    static void Read(PictureLayer& value, Reader& reader);
    static void Write(const PictureLayer& value, Writer& writer);
};

}  // namespace platform
