#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/base/Vectors.h"

namespace packer {

// How a drawing becomes a picture. All lengths are those of the drawing.
struct ArtRules {
    std::string as = "sprite";  // or "texture"
    float scale = 1;            // pixels for a unit of the drawing
    float pixelsPerUnit = 100;  // units of the drawing for one of the scene
    platform::Vector2 pivot = {0.5f, 0.5f};
    platform::Vector4 border;  // left, bottom, right, top
    std::vector<std::vector<platform::Vector2>>
        outlines;  // for physics, y up; found from the alpha when empty
    std::string filter = "Bilinear";
    std::string wrap = "Clamp";
    bool readable = false;  // the app keeps the pixels, to read them or to test their alpha

    BOOST_DESCRIBE_CLASS(ArtRules, (),
                         (as, scale, pixelsPerUnit, pivot, border, outlines, filter, wrap, readable), (), ())
};

// The packed form of an SVG drawing: a line of JSON, then its pixels. Throws a `FormatError`.
std::string MakePicture(std::string_view svg, const ArtRules& rules);

// The same picture with pixels that can be read, for data that follows from them.
std::string AsReadable(const std::string& packed);

}  // namespace packer
