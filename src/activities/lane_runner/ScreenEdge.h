#pragma once

#include "platform/drawing/Camera.h"

namespace Fenn::EndlessRunner {

enum class Edge { Left, Right };

// So many units outside of what is seen, at its own height.
inline void PlaceBeyond(Edge edge, Transform& place, float buffer) {
    const float x = Camera::Main()->Extents().x + buffer;
    place.SetPosition({edge == Edge::Right ? x : -x, place.Position().y, 0});
}

}  // namespace Fenn::EndlessRunner
