/*
 * Turns an outline into fixtures on a library body, its home: that of the nearest Body above, or a
 * static one of its own. Changes only mark the collider as stale; Refresh later finds the home and
 * rebuilds the fixtures if their shape or their place within it has changed. Containment is
 * answered by the fixtures and so needs a Refresh first, while bounds and edge points come
 * straight from the outline and the transform.
 */
#include "platform/physics/Collider.h"

#include <algorithm>

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"
#include "platform/physics/Body.h"
#include "platform/physics/BoxWorld.h"
#include "platform/physics/Physics.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Collider)

namespace platform {

void Collider::SetTrigger(bool isTrigger) {
    if (isTrigger == trigger) return;
    trigger = isTrigger;
    Stale();
}

void Collider::SetOffset(Vector2 newOffset) {
    offset = newOffset;
    Stale();
}

Ref<Body> Collider::FindBody() const { return Object().FindAbove<Body>(); }

void Collider::EnterService() {
    Physics& physics = The<Physics>();
    physics.MakeRoom();
    // A new number for each service keeps meetings of an earlier one apart from those to come.
    number = ++physics.lastNumber;
    physics.colliders.push_back(this);
    Stale();
    physics.hierarchy = uint64_t(-1);
}

void Collider::LeaveService() {
    Physics& physics = The<Physics>();
    LeaveHome();
    std::erase(physics.colliders, this);
    physics.EndMeetings({{number}});  // last: listeners may switch it on again
}

void Collider::OutlineChanged() {
    // The convex parts are cut from the outline, so both go together. A new offset needs neither,
    // as it is added only in Placing.
    outline.reset();
    convex.clear();
    Stale();
}

void Collider::Stale() {
    isStale = true;
    if (IsInService()) The<Physics>().isStale = true;
}

const Outline& Collider::GetOutline() const {
    // Made at the first request and kept until OutlineChanged.
    if (!outline) outline = MakeOutline();
    return *outline;
}

FlatPlacing Collider::Placing() const {
    FlatPlacing placing = FlatPlacing::Of(Place().ToWorld());
    // The offset passes through the placing, so it turns and scales with the object.
    placing.origin = placing.Point(offset);
    return placing;
}

Box Collider::Bounds() const {
    const Rect flat = GetOutline().Bounds(Placing());
    const float z = Place().Position().z;
    return Box::Between({flat.Min(), z}, {flat.Max(), z});
}

Vector2 Collider::ClosestEdgePoint(Vector2 point) const {
    return GetOutline().ClosestEdgePoint(point, Placing());
}

Vector2 Collider::ClosestPoint(Vector2 point) const {
    // While switched off it contains nothing, so even a point inside yields the nearest edge.
    return Contains(point) ? point : ClosestEdgePoint(point);
}

bool Collider::TakesPart() const {
    // All pieces sit on the same body, so the first speaks for them. An outline without area has
    // no pieces and takes no part.
    return !pieces.empty() && pieces.front()->GetBody()->IsEnabled() && Object().IsActive();
}

bool Collider::Contains(Vector2 point) const {
    if (!IsInService()) return false;
    The<Physics>().Refresh();
    // Edge fixtures never contain a point, so a line answers false everywhere.
    return TakesPart() &&
           std::ranges::any_of(pieces, [&](b2Fixture* piece) { return piece->TestPoint(ToBox(point)); });
}

bool Collider::Touches(const Collider& other) const {
    return IsInService() &&
           The<Physics>().Touches(*this, [&](const Collider& one) { return &one == &other; });
}

bool Collider::Touches(LayerMask layers) const {
    return IsInService() && The<Physics>().Touches(
                                *this, [&](const Collider& one) { return layers.Has(one.Object().Layer()); });
}

void Collider::FindHome(Physics& physics) {
    Body* const above = FindBody().Get();
    // Home is the body above if there is one, else a ground of its own. When the body above is out
    // of service, the collider stays without a home and without fixtures.
    const bool isHome = above ? body == above : ground != nullptr;
    if (isHome) return;
    LeaveHome();
    if (!above) {
        // The default definition is a static body.
        const b2BodyDef standing;
        ground = physics.box->world.CreateBody(&standing);
    } else if (above->box) {
        body = above;
    }
    isStale = true;
}

void Collider::LeaveHome() {
    // Comes first: the fixtures need their library body to be destroyed, and `body` must still be
    // set to have its weight marked as stale.
    DropPieces();
    if (ground) The<Physics>().box->world.DestroyBody(ground);
    ground = nullptr;
    body = nullptr;
}

void Collider::Refresh(Physics& physics, bool isHierarchyNew) {
    if (isHierarchyNew) FindHome(physics);
    b2Body* const home = body ? body->box : ground;
    if (!home || !IsFinite(Place().ToWorld())) return;
    // Before the placing below, which is measured from where the home stands. A Body must likewise
    // have been moved to its transform by then.
    if (ground) MoveTo(*ground, Place());

    const FlatPlacing placing = Placing();
    // Measured within the home, so moving both together rebuilds nothing: a body at (5, 0) with
    // its collider at (6, 0) gives (1, 0), and still does after both move by 10.
    const FlatPlacing inHome = {FromBox(home->GetLocalVector(ToBox(placing.right))),
                                FromBox(home->GetLocalVector(ToBox(placing.up))),
                                FromBox(home->GetLocalPoint(ToBox(placing.origin)))};
    if (isStale || !inHome.IsLike(piecePlacing)) MakePieces(*home, inHome);

    if (const int layer = Object().Layer(); layer != pieceLayer) {
        pieceLayer = layer;
        // Makes the library ask ShouldCollide again for contacts that already exist.
        for (b2Fixture* const piece : pieces) piece->Refilter();
    }
}

void Collider::DropPieces() {
    for (b2Fixture* const piece : pieces) piece->GetBody()->DestroyFixture(piece);
    pieces.clear();
    if (body) body->isWeightStale = true;
}

// The library insists on polygons that have an area once corners that nearly touch are one.
static bool IsSolid(Path& corners) {
    // The distance within which the library itself merges corners when it builds a polygon.
    constexpr float nearest = b2_linearSlop / 2;
    Path apart;
    for (const Vector2 corner : corners)
        if (std::ranges::none_of(apart, [&](Vector2 c) { return Distance(c, corner) <= nearest; }))
            apart.push_back(corner);
    corners = std::move(apart);
    float area = 0;
    // Adds up signed triangles fanned out from the first corner; a unit square gives 0.5 + 0.5.
    // Fewer than three corners leave zero and are refused.
    for (size_t i = 2; i < corners.size(); ++i)
        area += Cross(corners[i - 1] - corners[0], corners[i] - corners[0]) / 2;
    return std::abs(area) > 1e-5f;
}

void Collider::MakePieces(b2Body& home, const FlatPlacing& inHome) {
    // Also needed when there are no pieces yet, since it marks the body's weight as stale and the
    // new shapes change how mass is spread.
    DropPieces();
    isStale = false;
    piecePlacing = inHome;

    // Density stays at zero because Weigh sets the mass. Triggers get ordinary fixtures too;
    // BoxWorld's filter keeps them from colliding.
    b2FixtureDef plan;
    plan.userData.pointer = reinterpret_cast<uintptr_t>(this);
    plan.friction = friction;
    plan.restitution = bounce;
    const auto add = [&](const b2Shape& shape) {
        plan.shape = &shape;
        // The library copies the shape, so the local ones below may go.
        pieces.push_back(home.CreateFixture(&plan));
    };

    const Outline& whole = GetOutline();
    if (whole.kind == Outline::Kind::Circle) {
        b2CircleShape circle;
        circle.m_p = ToBox(inHome.Point(whole.centre));
        circle.m_radius = whole.radius * inHome.Widest();
        if (circle.m_radius > 0) add(circle);
    }
    if (whole.kind == Outline::Kind::Line)
        for (const Path& path : whole.paths)
            for (size_t i = 1; i < path.size(); ++i) {
                b2EdgeShape edge;
                edge.SetTwoSided(ToBox(inHome.Point(path[i - 1])), ToBox(inHome.Point(path[i])));
                add(edge);
            }
    if (whole.kind == Outline::Kind::Filled) {
        // Cut once in the object's own space and used again for each new placing; the loop below
        // changes copies.
        if (convex.empty())
            for (const Path& path : whole.paths)
                std::ranges::move(CutConvex(path, b2_maxPolygonVertices), std::back_inserter(convex));
        for (Path corners : convex) {
            for (Vector2& corner : corners) corner = inHome.Point(corner);
            if (!IsSolid(corners)) continue;
            std::array<b2Vec2, b2_maxPolygonVertices> points;
            std::ranges::transform(corners, points.begin(), ToBox);
            b2PolygonShape polygon;
            // Builds the hull itself, so corners whose order was reversed by a mirrored object do
            // no harm.
            polygon.Set(points.data(), int(corners.size()));
            add(polygon);
        }
    }
}

}  // namespace platform
