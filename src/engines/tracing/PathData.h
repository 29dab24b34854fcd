#pragma once

#include "platform/drawing/CurvePath.h"

// What the tracers of all generations have in common stands in this namespace; each gives it names of its
// own.
namespace Tindle::Tracing {

struct Pose {
    Vector3 position;
    Quaternion rotation;  // its up points back to where the stroke comes from
};

// A stroke of a shape, and the dots that a finger has to reach on it, in their order.
struct PathData {
    std::vector<Pose> Poses;
    Ref<platform::CurvePath> CurvePath;
    int32_t PathIndex = 0;  // within its shape
};

// Evenly along a curve, `sampleFactor` for each unit of its length. A curve that is too short has none.
std::vector<Pose> CalculatePoses(const CurvePath& curvePath, float sampleFactor);

}  // namespace Tindle::Tracing
