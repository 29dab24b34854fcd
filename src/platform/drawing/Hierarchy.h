#pragma once

#include <optional>
#include <vector>

#include "platform/drawing/Renderer.h"

namespace platform {

class SpriteMask;

// What is to be drawn, as it stands in the world. It is looked up anew only when the world has changed its
// shape.
class Hierarchy {
public:
    std::weak_ordering Compare(const Sorted& a, const Sorted& b);
    const std::vector<Renderer*>& FromBehind();
    const std::vector<SpriteMask*>& Masks();

private:
    void Refresh();
    void Gather(const SceneObject& object, const Sorted* group);
    static std::weak_ordering CompareFresh(const Sorted& a, const Sorted& b);
    static std::pair<float, float> DistanceOf(const Sorted& sorted);  // the larger lies behind

    std::optional<uint64_t> shape;  // the world's, when this was looked up
    std::vector<Renderer*> renderers;
    std::vector<SpriteMask*> masks;
    int count = 0;
};

}  // namespace platform
