#pragma once

#include <optional>

#include "platform/objects/Component.h"
#include "platform/objects/Layers.h"
#include "platform/physics/Outline.h"

class b2Body;
class b2Fixture;

namespace platform {

class Body;
class Physics;

// An area that can be touched, hit and asked for. It belongs to the nearest body on or above its object and
// follows its object's place and scale; without a body it stands still for the others.
class Collider : public Component {
public:
    // It stops nobody, but tells who comes and goes.
    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool isTrigger);

    Vector2 Offset() const { return offset; }
    void SetOffset(Vector2 newOffset);
    float Bounce() const { return bounce; }

    Ref<Body> FindBody() const;  // none: it stands by itself

    // In the world, with the transform of this moment; also while it is switched off.
    Box Bounds() const;

    // What is switched off, or belongs to a body that is not simulated, holds and touches nothing.
    bool Contains(Vector2 point) const;
    bool Touches(const Collider& other) const;
    bool Touches(LayerMask layers) const;

    // The point itself when it lies inside.
    Vector2 ClosestPoint(Vector2 point) const;
    Vector2 ClosestEdgePoint(Vector2 point) const;

protected:
    void EnterService() override;
    void LeaveService() override;

    // In the space of its object, without the offset.
    virtual Outline MakeOutline() const = 0;
    void OutlineChanged();

private:
    friend class Body;
    friend class Physics;

    const Outline& GetOutline() const;
    FlatPlacing Placing() const;  // of the outline in the world
    bool TakesPart() const;

    // Takes over what has changed since the last look.
    void Refresh(Physics& physics, bool isHierarchyNew);
    void FindHome(Physics& physics);
    void LeaveHome();
    void Stale();
    void MakePieces(b2Body& home, const FlatPlacing& inHome);
    void DropPieces();

    bool trigger = false;
    Vector2 offset;
    float friction = 0.4f;  // 0 slides for ever
    float bounce = 0;       // 1 keeps all of the speed

    mutable std::optional<Outline> outline;
    std::vector<Path> convex;  // the same, cut up

    uint64_t number = 0;       // another one each time that it enters service
    Body* body = nullptr;      // what it belongs to: a body in service,
    b2Body* ground = nullptr;  // or a place of its own
    std::vector<b2Fixture*> pieces;
    bool isStale = true;       // they are no longer right
    FlatPlacing piecePlacing;  // how they lie in their home
    int pieceLayer = 0;

    BOOST_DESCRIBE_CLASS(Collider, (Component), (SetTrigger), (), (trigger, offset, friction, bounce))
};

}  // namespace platform
