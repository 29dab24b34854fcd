#pragma once

#include <cmath>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"

namespace platform {

class BoxWorld;
class Meetings;
class WheelJoint;

// What a query has found.
struct Hit {
    Ref<Collider> collider;
    Ref<Transform> place;  // of the collider's body, else its own
    Vector2 point;
    Vector2 normal;      // of the edge that a ray has met
    float distance = 0;  // along the ray

    explicit operator bool() const { return bool(collider); }
};

// The layers that a query looks at unless others are named: all but the one that is left alone.
constexpr LayerMask seenLayers = {~(1u << 2)};

// The app's flat world of bodies and colliders (The<Physics>()), and who is where in it. A query sees
// transforms as they are written at that moment. Triggers count; what is switched off does not. An empty mask
// finds nothing.
//
// Each query comes twice: with a list of all hits, and into a buffer that takes the first ones. It tells
// their number and clears the rest.
class Physics {
public:
    Physics();
    ~Physics();

    static constexpr float gravity = -9.81f;  // units a second, each second

    // All that a point lies in or that an area touches, the frontmost first, as they are drawn. Last come
    // those that no renderer or sorting group shows.
    std::vector<Hit> HitsAt(Vector2 point, LayerMask layers = seenLayers);
    size_t HitsAt(Vector2 point, LayerMask layers, std::span<Hit> buffer);
    std::vector<Hit> HitsInCircle(Vector2 centre, float radius, LayerMask layers = seenLayers);
    size_t HitsInCircle(Vector2 centre, float radius, LayerMask layers, std::span<Hit> buffer);
    std::vector<Hit> HitsInBox(Vector2 centre, Vector2 size, float angle, LayerMask layers = seenLayers);
    size_t HitsInBox(Vector2 centre, Vector2 size, float angle, LayerMask layers, std::span<Hit> buffer);

    // Along a ray, the nearest first; those that it starts in come at distance 0.
    std::vector<Hit> HitsAlong(Vector2 from, Vector2 direction, float length = INFINITY,
                               LayerMask layers = seenLayers);
    size_t HitsAlong(Vector2 from, Vector2 direction, float length, LayerMask layers, std::span<Hit> buffer);

    // What a camera's ray meets: all that lies under its point, the frontmost first, at the distance to their
    // z.
    std::vector<Hit> HitsUnder(const Ray& ray, LayerMask layers = seenLayers);

private:
    friend class Body;
    friend class Collider;
    friend class WheelJoint;

    void Refresh();
    void Step();

    std::unique_ptr<BoxWorld> box;
    std::unique_ptr<Meetings> triggers, collisions;
    std::vector<Body*> bodies;
    std::vector<Collider*> colliders;
    std::vector<WheelJoint*> joints;
    uint64_t lastNumber = 0;
};

}  // namespace platform
