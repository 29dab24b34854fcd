#pragma once

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"

namespace platform {

// A corner of the triangles that a `Painter` draws.
struct Vertex {
    Vector3 position;
    Vector2 uv;
    Colour colour;  // above 1 it brightens the texture
};

}  // namespace platform
