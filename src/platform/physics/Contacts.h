#pragma once

#include <vector>

#include "platform/physics/Collider.h"

namespace platform {

// Components that derive from one of these beside `Behaviour` hear what happens to the colliders of their own
// object and, when it carries a body, to all colliders of that body. They are told behind each physics step
// and may change anything. Those that are switched off hear nothing.

// Of two colliders one of which is a trigger.
class TriggerListener {
public:
    virtual ~TriggerListener() = default;
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}  // at every later step
    // Also inside the call that switches one of the two off or destroys it.
    virtual void OnTriggerExit(Collider&) {}
};

struct ContactPoint {
    Vector2 point;
    Vector2 normal;     // away from the other one
    float impulse = 0;  // what pushed them apart in this step; divided by the step's length it is the force
};

struct Collision {
    Collider& own;
    Collider& other;
    std::vector<ContactPoint> points;  // none at the exit
};

// Of two solid colliders.
class CollisionListener {
public:
    virtual ~CollisionListener() = default;
    virtual void OnCollisionEnter(const Collision&) {}
    virtual void OnCollisionStay(const Collision&) {}
    virtual void OnCollisionExit(const Collision&) {}
};

}  // namespace platform
