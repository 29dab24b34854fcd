/*
 * Carries what is known of a hit on a surface, and declares the interfaces by which tools receive
 * hits as points, lines, triangles, quads or surface coordinates. The constructor copies the
 * physics hit; texture coordinates and triangle index are not filled from it and have to be set
 * afterwards.
 */
#pragma once

#include "colouring/painting/Stroke.h"
#include "platform/physics/Physics.h"

namespace Smearcore {

// A point of a surface, with its texture coordinates where somebody knows them.
class LxHit {
public:
    LxHit() = default;
    explicit LxHit(const Hit& hit)
        : Raw(hit),
          Position(hit.point),
          Normal(hit.normal),
          Transform(hit.place),
          Distance(hit.distance),
          Collider(hit.collider) {}

    // Unset coordinates read as zero, so a caller cannot tell them from a real (0, 0).
    Vector2 First() const { return first.value_or(Vector2()); }
    void SetFirst(Vector2 coordinate) { first = coordinate; }
    Vector2 Second() const { return second.value_or(Vector2()); }
    void SetSecond(Vector2 coordinate) { second = coordinate; }

    // The fields below are copies, so changing one leaves this as it was.
    Hit Raw;
    Vector3 Position;
    Vector3 Normal;
    Ref<platform::Transform> Transform;
    int TriangleIndex = -1;
    float Distance = 0;  // 0: nothing was hit
    Ref<platform::Collider> Collider;

private:
    std::optional<Vector2> first, second;
};

// What tools implement to hear of hits.
struct IHit {
    virtual ~IHit() = default;
};
// Virtual inheritance gives a tool that implements several of these interfaces a single IHit base.
struct IHitPoint : virtual IHit {
    virtual void HandleHitPoint(const Stroke& stroke, Vector3 position) = 0;
};
struct IHitLine : virtual IHit {
    virtual void HandleHitLine(const Stroke& stroke, Vector3 position, Vector3 endPosition) = 0;
};
struct IHitTriangle : virtual IHit {
    virtual void HandleHitTriangle(const Stroke& stroke, Vector3 positionA, Vector3 positionB,
                                   Vector3 positionC) = 0;
};
struct IHitQuad : virtual IHit {
    virtual void HandleHitQuad(const Stroke& stroke, Vector3 position, Vector3 endPosition, Vector3 position2,
                               Vector3 endPosition2) = 0;
};
// Receives the whole hit instead of bare positions, and with it the texture coordinates.
struct IHitCoord : virtual IHit {
    virtual void HandleHitCoord(const Stroke& stroke, const LxHit& hit) = 0;
};

}  // namespace Smearcore
