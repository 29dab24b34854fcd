#pragma once

#include <vector>

#include "platform/base/Colour.h"
#include "platform/drawing/Renderer.h"

namespace platform {

// A ribbon through some points of the world: a rope, say. Width and colour change evenly from its start to
// its end.
class LineRenderer : public Renderer {
public:
    const std::vector<Vector3>& Points() const { return points; }
    void SetPoints(std::vector<Vector3> inWorld) { points = std::move(inWorld); }

    void SetWidths(float start, float end) {
        startWidth = start;
        endWidth = end;
    }
    void SetColours(const Colour& start, const Colour& end) {
        startColour = start;
        endColour = end;
    }

    Box Bounds() const override;
    void Draw(Painter& painter) override;

private:
    std::vector<Vector3> points;
    float startWidth = 0.1f;  // units
    float endWidth = 0.1f;
    Colour startColour;
    Colour endColour;

    BOOST_DESCRIBE_CLASS(LineRenderer, (Renderer), (), (),
                         (points, startWidth, endWidth, startColour, endColour))
};

}  // namespace platform
