#pragma once

#include <cmath>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"

class b2Shape;
struct b2AABB;

namespace platform {

class BoxWorld;
class Meetings;
struct Meeting;
struct ParticleHit;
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

    void MakeRoom();
    void Refresh();
    void Step();
    std::vector<Meeting> FindCollisions();
    std::vector<Meeting> FindOverlaps();

    // Those that touch a collider, the others of its body left out. Only the ones that matter are looked at.
    using Matters = std::function<bool(const Collider&)>;
    void FindTouching(const Collider& collider, const Matters& matters, std::vector<Collider*>& found) const;
    bool Touches(const Collider& collider, const Matters& matters);

    static Hit HitOn(Collider& collider);
    static Meeting MeetingOf(Collider& a, Collider& b);

    // Of the pieces near an area, those that holds(piece) says yes to.
    template <class Holds>
    std::vector<Hit> HitsNear(const b2AABB& area, LayerMask layers, Holds holds);
    std::vector<Hit> HitsIn(const b2Shape& area, LayerMask layers);

    float ReachFrom(Vector2 point) const;
    std::optional<ParticleHit> FindObstacle(Vector2 from, Vector2 to, LayerMask layers);

    void EndMeetings(std::span<const uint64_t> numbers);

    std::unique_ptr<BoxWorld> box;
    std::unique_ptr<Meetings> triggers, collisions;
    std::vector<Body*> bodies;
    std::vector<Collider*> colliders;
    std::vector<WheelJoint*> joints;
    uint64_t lastNumber = 0;

    // What the last look has seen.
    uint64_t hierarchy = uint64_t(-1);
    uint64_t moves = 0;
    bool isStale = true;
};

}  // namespace platform
