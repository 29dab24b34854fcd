#pragma once

#include <optional>
#include <span>
#include <vector>

#include "platform/base/Vectors.h"
#include "platform/objects/Component.h"

namespace platform {

// A place that a curve goes through, with the handles that bend it there: both from the place itself, and
// straight when zero.
struct CurveNode {
    Vector2 place;
    Vector2 in;
    Vector2 out;

    BOOST_DESCRIBE_CLASS(CurveNode, (), (place, in, out), (), ())
};

// A line for a finger to follow, such as a stroke of a letter. Its nodes stand in the space of its object;
// all that it answers is in the world.
class CurvePath : public Component {
public:
    const std::vector<CurveNode>& Nodes() const { return nodes; }
    void SetNodes(std::vector<CurveNode> newNodes);

    float Length() const;
    Vector3 PointAt(float distance) const;  // past the end it goes on from the start

    // The corners of the fine polygon that stands for the curve, from start to end.
    std::span<const Vector3> Corners() const;

protected:
    void OnDataLoaded() override { toWorld.reset(); }

private:
    void Refresh() const;
    void AddSegment(const CurveNode& from, const CurveNode& to) const;

    std::vector<CurveNode> nodes;
    bool isClosed = false;

    mutable std::optional<Matrix> toWorld;  // when the corners were found
    mutable std::vector<Vector3> corners;
    mutable std::vector<float> distances;  // from the start to each corner

    BOOST_DESCRIBE_CLASS(CurvePath, (Component), (), (), (nodes, isClosed))
};

}  // namespace platform
