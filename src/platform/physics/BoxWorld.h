#pragma once

#include <unordered_map>

#include <box2d/box2d.h>

#include "platform/objects/Transform.h"

// The library's side of the room: only its .cpp files include this.

namespace platform {

class Collider;

inline b2Vec2 ToBox(Vector2 v) { return {v.x, v.y}; }
inline Vector2 FromBox(b2Vec2 v) { return {v.x, v.y}; }
constexpr float radiansPerDegree = b2_pi / 180;

inline Collider& ColliderOf(b2Fixture& piece) {
    return *reinterpret_cast<Collider*>(piece.GetUserData().pointer);
}

bool IsFinite(const Matrix& matrix);

// Puts a body where a transform is. False when it has been there before.
bool MoveTo(b2Body& body, const Transform& place);

class BoxWorld : b2ContactFilter, b2ContactListener, b2DestructionListener {
public:
    explicit BoxWorld(float gravity);

    b2World world;
    std::unordered_map<b2Contact*, b2ContactImpulse> impulses;  // of the last step

    // Calls visit(b2Fixture&) for every piece near the area.
    template <class Visit>
    void ForEachNear(const b2AABB& area, Visit visit) const {
        struct Callback : b2QueryCallback {
            explicit Callback(Visit& visit) : visit(visit) {}
            bool ReportFixture(b2Fixture* piece) override {
                visit(*piece);
                return true;
            }
            Visit& visit;
        } callback(visit);
        world.QueryAABB(&callback, area);
    }

private:
    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;
    void PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) override;
    void SayGoodbye(b2Joint* joint) override;
    void SayGoodbye(b2Fixture*) override {}
};

}  // namespace platform
