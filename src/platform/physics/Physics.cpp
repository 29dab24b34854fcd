/*
 * Runs the flat physics world on top of Box2D and answers queries about it. Step brings the
 * library up to date through Refresh, lets it move the bodies, writes the moves back and then has
 * the two Meetings tell who touches whom. Queries also go through Refresh, so they see transforms
 * written since the last step; HitsNear does the work for points and areas, and HitsAlong adds a
 * ray cast to it. The versions with a buffer cut the full list down with Fill. Colliders may
 * consist of several pieces, so each search merges the pieces it finds into one result per
 * collider.
 */
#include "platform/physics/Physics.h"

#include <algorithm>

#include "platform/drawing/DrawOrder.h"
#include "platform/drawing/ParticleHits.h"
#include "platform/objects/World.h"
#include "platform/physics/Body.h"
#include "platform/physics/BoxWorld.h"
#include "platform/physics/CollisionMatrix.h"
#include "platform/physics/Meetings.h"
#include "platform/physics/WheelJoint.h"
#include "platform/runtime/Runtime.h"
#include "platform/ui/HitTest.h"

namespace platform {

Physics::Physics()
    : box(std::make_unique<BoxWorld>(gravity)),
      triggers(std::make_unique<Meetings>(Meetings::Kind::Triggers)),
      collisions(std::make_unique<Meetings>(Meetings::Kind::Collisions)) {
    // From here on each PhysicsStep phase runs one step.
    The<Phases>().At(Phase::PhysicsStep).Add([this] { Step(); });
    // Others of the platform ask for colliders, too, and need not know physics.
    The<HitTest>().SetWorldFinder([this](Vector2 point) {
        std::array<Hit, 1> hit;
        HitsAt(point, seenLayers, hit);
        // With room for one hit this is the frontmost; Fill has cleared the entry if nothing was
        // there.
        return hit[0] ? Ref<SceneObject>(&hit[0].collider->Object()) : Ref<SceneObject>();
    });
    The<ParticleObstacles>().SetFinder(
        [this](Vector2 from, Vector2 to, LayerMask layers) { return FindObstacle(from, to, layers); });
}

// It stands here because the header only names BoxWorld and Meetings, and their owners need the
// full types to delete them.
Physics::~Physics() = default;

// Before something comes in. The library's results depend on what was there before; in a world of its own
// a scene goes the same way each time that it is played.
void Physics::MakeRoom() {
    if (bodies.empty() && colliders.empty()) box = std::make_unique<BoxWorld>(gravity);
}

// Physics takes over what code has written since: in front of each step and each query.
void Physics::Refresh() {
    const World& world = The<World>();
    const bool isHierarchyNew = hierarchy != world.ShapeNumber();
    // Two counters of the world and one flag spare the work when nothing has changed, so that many
    // queries in a row cost little. Anything else that makes the library's state outdated has to
    // set isStale.
    if (!isHierarchyNew && moves == world.MoveNumber() && !isStale) return;
    for (Body* const body : bodies) body->Refresh();
    for (Collider* const collider : colliders) collider->Refresh(*this, isHierarchyNew);
    // A loop of its own: no body is weighed before all colliders have been refreshed.
    for (Body* const body : bodies) body->Weigh();
    for (WheelJoint* const joint : joints) joint->Refresh(*this);
    // The counters are read at the end, so that changes made by the refreshing itself do not set
    // off another one.
    hierarchy = world.ShapeNumber();
    moves = world.MoveNumber();
    isStale = false;
}

void Physics::Step() {
    isStale = true;  // objects may have changed their layer
    Refresh();
    for (Body* const body : bodies) body->Hold();
    // Impulses are kept by the address of their contact, and a later contact may get the same
    // address; old entries would then pass for its own.
    box->impulses.clear();
    box->world.Step(float(Clock::physicsStep), 8, 3);
    // Read before bodies take their moves and listeners run, while contacts and impulses still
    // belong to the same step.
    std::vector<Meeting> collided = FindCollisions();

    for (Body* const body : bodies) {
        // The number of objects above: 0 at the root, 2 for a grandchild.
        body->depth = 0;
        for (const SceneObject* above = body->Object().Parent(); above; above = above->Parent())
            ++body->depth;
    }
    // Parents take their move before the bodies below them. The other way round, a parent's move
    // would carry along a child that had already been put in its place.
    std::ranges::sort(bodies, {}, &Body::depth);
    for (Body* const body : bodies) body->TakeMove();

    collisions->Renew(std::move(collided));
    Refresh();  // bodies were carried along, listeners have changed things
    // Overlaps are looked for only now, so triggers are tested where the bodies have ended up and
    // without what collision listeners have removed.
    triggers->Renew(FindOverlaps());
}

Meeting Physics::MeetingOf(Collider& a, Collider& b) {
    // Sides and key share one order: colliders 9 and 4 give the key {4, 9}, with 4 as the first
    // side. Without it one pair could turn up under two keys.
    if (b.number < a.number) return MeetingOf(b, a);
    const auto side = [](Collider& one) {
        return Meeting::Side{&one, one.body ? &one.body->Object() : nullptr};
    };
    return {{a.number, b.number}, {side(a), side(b)}};
}

std::vector<Meeting> Physics::FindCollisions() {
    std::vector<Meeting> found;
    for (b2Contact* contact = box->world.GetContactList(); contact; contact = contact->GetNext()) {
        // The library also lists pairs of which only the bounding boxes overlap.
        if (!contact->IsTouching()) continue;
        Collider& a = ColliderOf(*contact->GetFixtureA());
        Meeting meeting = MeetingOf(a, ColliderOf(*contact->GetFixtureB()));
        b2WorldManifold places;
        contact->GetWorldManifold(&places);
        // Box2D's normal points from its fixture A to B. Here it has to point towards the first
        // side, so it is turned round when A is that side.
        const Vector2 normal = FromBox(places.normal) * (meeting.sides[0].collider == &a ? -1.0f : 1.0f);
        const auto impulse = box->impulses.find(contact);
        // A contact without a recorded impulse still gives its points, with impulse 0.
        for (int i = 0; i < contact->GetManifold()->pointCount; ++i)
            meeting.points.push_back(
                {FromBox(places.points[i]), normal,
                 impulse == box->impulses.end() ? 0 : impulse->second.normalImpulses[i]});
        found.push_back(std::move(meeting));
    }

    // Several pieces of one collider count as one.
    std::ranges::sort(found, {}, &Meeting::key);
    // Sorting has brought equal keys together, so a look at the last one is enough: three pieces
    // that touch at two points each become one meeting with six points. The result is in the order
    // that Renew needs.
    std::vector<Meeting> merged;
    for (Meeting& meeting : found)
        if (merged.empty() || merged.back().key != meeting.key)
            merged.push_back(std::move(meeting));
        else
            std::ranges::copy(meeting.points, std::back_inserter(merged.back().points));
    return merged;
}

std::vector<Meeting> Physics::FindOverlaps() {
    std::vector<Meeting> found;
    std::vector<Collider*> others;
    const CollisionMatrix& matrix = The<CollisionMatrix>();
    for (Collider* const trigger : colliders) {
        if (!trigger->IsTrigger() || !trigger->TakesPart()) continue;
        const int layer = trigger->Object().Layer();
        // FindTouching leaves out what is already in the list, so what an earlier trigger found
        // must not stay in it.
        others.clear();
        FindTouching(
            *trigger,
            [&](const Collider& other) {
                // At least one of the two needs a body. Of two triggers only the one with the
                // lower number reports the pair: 3 finds 8, while 8 passes over 3. Otherwise the
                // key would be there twice.
                return (trigger->body || other.body) &&
                       !(other.IsTrigger() && other.number < trigger->number) &&  // it finds this one
                       matrix.Meet(layer, other.Object().Layer());
            },
            others);
        for (Collider* const other : others) found.push_back(MeetingOf(*trigger, *other));
    }
    std::ranges::sort(found, {}, &Meeting::key);
    return found;
}

void Physics::EndMeetings(std::span<const uint64_t> numbers) {
    // Listeners are told of the exits inside this loop, so the numbers must stay valid while they
    // run.
    for (const uint64_t number : numbers) {
        collisions->EndOf(number);
        triggers->EndOf(number);
    }
}

void Physics::FindTouching(const Collider& collider, const Matters& matters,
                           std::vector<Collider*>& found) const {
    // The search by bounding boxes is rough and may bring the same collider once for each of its
    // pieces; the exact test comes last, after the cheaper checks.
    for (b2Fixture* const piece : collider.pieces)
        box->ForEachNear(piece->GetAABB(0), [&](b2Fixture& near) {
            Collider& other = ColliderOf(near);
            // The test for a body comes first because two colliders without one would otherwise
            // count as parts of the same body.
            if (&other == &collider || (other.body && other.body == collider.body)) return;
            if (!matters(other) || !other.TakesPart() || std::ranges::find(found, &other) != found.end())
                return;
            // Pieces are tested by child 0 alone, so each has to be a shape with a single child.
            if (b2TestOverlap(piece->GetShape(), 0, near.GetShape(), 0, piece->GetBody()->GetTransform(),
                              near.GetBody()->GetTransform()))
                found.push_back(&other);
        });
}

bool Physics::Touches(const Collider& collider, const Matters& matters) {
    // FindTouching reads the pieces as they are, so they have to be brought up to date here.
    Refresh();
    std::vector<Collider*> found;
    if (collider.TakesPart()) FindTouching(collider, matters, found);
    return !found.empty();
}

Hit Physics::HitOn(Collider& collider) {
    return {.collider = &collider, .place = &(collider.body ? collider.body->Place() : collider.Place())};
}

static void SortFrontmostFirst(std::vector<Hit>& hits) {
    if (hits.size() < 2) return;
    struct Shown {
        // Null for what is not drawn.
        const Sorted* by;
        size_t place;
        Hit hit;
    };
    std::vector<Shown> shown;
    for (Hit& hit : hits) {
        const Sorted* const by = DrawOrder::PlaceOf(hit.collider->Object());
        shown.push_back({by, shown.size(), std::move(hit)});
    }
    std::ranges::sort(shown, [](const Shown& a, const Shown& b) {
        // Exactly one of the two is drawn, and that one comes first.
        if (!a.by != !b.by) return a.by != nullptr;
        const auto order = a.by ? DrawOrder::Compare(*a.by, *b.by) : std::weak_ordering::equivalent;
        // The greater place in the draw order is further in front. Equal ones keep their earlier
        // order through place, as the sort alone does not promise that. Drawn at 1, not drawn,
        // drawn at 5 comes out as 5, 1, not drawn.
        return order != 0 ? order > 0 : a.place < b.place;
    });
    std::ranges::transform(shown, hits.begin(), [](Shown& one) { return std::move(one.hit); });
}

static size_t Fill(std::span<Hit> buffer, std::vector<Hit> hits) {
    const size_t count = std::min(buffer.size(), hits.size());
    std::ranges::move(hits.begin(), hits.begin() + std::ptrdiff_t(count), buffer.begin());
    // Clears what earlier queries left behind: two hits in a buffer of four return 2 and empty the
    // last two entries.
    std::ranges::fill(buffer.subspan(count), Hit());
    return count;
}

template <class Holds>
std::vector<Hit> Physics::HitsNear(const b2AABB& area, LayerMask layers, Holds holds) {
    std::vector<Hit> hits;
    // Nothing can match, so even the refresh is spared.
    if (!layers.bits) return hits;
    Refresh();
    std::vector<Collider*> found;
    box->ForEachNear(area, [&](b2Fixture& piece) {
        Collider& collider = ColliderOf(piece);
        // A collider gets in once for each piece that holds, and the doubles go further down.
        if (layers.Has(collider.Object().Layer()) && collider.TakesPart() && holds(piece))
            found.push_back(&collider);
    });
    // The newest first, whatever way the search took.
    std::ranges::sort(found, std::greater(), &Collider::number);
    // This drops only equal neighbours, which the sort by number has put side by side.
    const auto doubles = std::ranges::unique(found);
    found.erase(doubles.begin(), doubles.end());
    for (Collider* const collider : found) hits.push_back(HitOn(*collider));
    SortFrontmostFirst(hits);
    return hits;
}

std::vector<Hit> Physics::HitsAt(Vector2 point, LayerMask layers) {
    const b2Vec2 at = ToBox(point);
    // The area is a single point; the pieces whose boxes contain it are then tested exactly.
    std::vector<Hit> hits =
        HitsNear({at, at}, layers, [&](const b2Fixture& piece) { return piece.TestPoint(at); });
    for (Hit& hit : hits) hit.point = point;
    return hits;
}

std::vector<Hit> Physics::HitsIn(const b2Shape& area, LayerMask layers) {
    // The area's shape is already given in world coordinates, so it is tested without any move or
    // turn.
    const b2Transform still(b2Vec2(0, 0), b2Rot(0));
    b2AABB around;
    area.ComputeAABB(&around, still, 0);
    std::vector<Hit> hits = HitsNear(around, layers, [&](const b2Fixture& piece) {
        return b2TestOverlap(&area, 0, piece.GetShape(), 0, still, piece.GetBody()->GetTransform());
    });
    // An area has no single place of contact, so each hit gets the collider's closest point to the
    // middle of the area's bounding box.
    const Vector2 centre = FromBox(around.GetCenter());
    for (Hit& hit : hits) hit.point = hit.collider->ClosestPoint(centre);
    return hits;
}

std::vector<Hit> Physics::HitsInCircle(Vector2 centre, float radius, LayerMask layers) {
    b2CircleShape circle;
    circle.m_p = ToBox(centre);
    circle.m_radius = radius;
    return HitsIn(circle, layers);
}

std::vector<Hit> Physics::HitsInBox(Vector2 centre, Vector2 size, float angle, LayerMask layers) {
    b2PolygonShape square;
    // Box2D wants half the size and radians: a size of (4, 2) goes in as 2 and 1.
    square.SetAsBox(size.x / 2, size.y / 2, ToBox(centre), angle * radiansPerDegree);
    // Box2D gives polygons a thin skin, with which the area would also touch what lies just beside
    // it.
    square.m_radius = 0;
    return HitsIn(square, layers);
}

// How far away the last collider ends. No ray is longer: the library tells a place as a part of the whole,
// and that would be rough.
float Physics::ReachFrom(Vector2 point) const {
    float reach = 0;
    for (const Collider* const collider : colliders) {
        if (!collider->TakesPart()) continue;
        for (b2Fixture* const piece : collider->pieces) {
            const b2AABB& area = piece->GetAABB(0);
            // The distance to the middle plus half the diagonal is never too short: a box of 2 by
            // 2 whose middle is 10 away gives about 11.41. Without colliders the reach is 0.
            reach = std::max(reach, Distance(FromBox(area.GetCenter()), point) + area.GetExtents().Length());
        }
    }
    return reach;
}

std::vector<Hit> Physics::HitsAlong(Vector2 from, Vector2 direction, float length, LayerMask layers) {
    // What the ray starts in comes first, at the default distance of 0. This call also does the
    // refresh that ReachFrom and the ray cast rely on.
    std::vector<Hit> hits = HitsAt(from, layers);
    const Vector2 ahead = direction.Normalised();
    if (!layers.bits || ahead == Vector2()) return hits;
    // No edge has been met here, so the normal simply faces against the ray.
    for (Hit& hit : hits) hit.normal = -ahead;

    // An endless ray gets a real end here, while short ones save the walk through all colliders.
    if (length > 10) length = std::min(length, ReachFrom(from));
    // Written this way round, it turns away NaN as well as 0 and negative lengths.
    if (!(length > 0)) return hits;

    struct Callback : b2RayCastCallback {
        float ReportFixture(b2Fixture* piece, const b2Vec2& point, const b2Vec2& normal,
                            float fraction) override {
            met.push_back({&ColliderOf(*piece), FromBox(point), FromBox(normal), fraction});
            // A smaller value would shorten the ray and lose hits behind this one.
            return 1;  // go on to the end
        }
        struct Met {
            Collider* collider;
            Vector2 point, normal;
            float fraction;
        };
        std::vector<Met> met;
    } callback;
    box->world.RayCast(&callback, ToBox(from), ToBox(from + ahead * length));
    // The library reports pieces in no fixed order. The nearest goes first and, at the same
    // distance, the newest collider.
    std::ranges::sort(callback.met, [](const auto& a, const auto& b) {
        return a.fraction != b.fraction ? a.fraction < b.fraction : a.collider->number > b.collider->number;
    });
    for (const auto& met : callback.met) {
        if (!layers.Has(met.collider->Object().Layer()) || !met.collider->TakesPart()) continue;
        // The list is sorted, so the piece met first stands for its collider. Those that the ray
        // starts in are in the list already and keep distance 0.
        if (std::ranges::find(hits, met.collider, [](const Hit& hit) { return hit.collider.Get(); }) !=
            hits.end())
            continue;  // another piece of it came first
        Hit hit = HitOn(*met.collider);
        hit.point = met.point;
        hit.normal = met.normal;
        // The direction has length 1, so the part of the way times the length is the distance:
        // 0.25 of 8 is 2.
        hit.distance = met.fraction * length;
        hits.push_back(std::move(hit));
    }
    return hits;
}

// What a particle comes from lets it out, and triggers let it through.
std::optional<ParticleHit> Physics::FindObstacle(Vector2 from, Vector2 to, LayerMask layers) {
    if (from == to) return {};
    // Hits come nearest first, so the first one that passes is the obstacle; a solid collider
    // behind a trigger is still found.
    for (const Hit& hit : HitsAlong(from, to - from, Distance(from, to), layers))
        if (hit.distance > 0 && !hit.collider->IsTrigger())
            return ParticleHit{.point = hit.point, .normal = hit.normal, .object = &hit.collider->Object()};
    return {};
}

std::vector<Hit> Physics::HitsUnder(const Ray& ray, LayerMask layers) {
    // Only the ray's origin counts, as if it ran straight along z.
    std::vector<Hit> hits = HitsAt(ray.origin.XY(), layers);
    // The order stays that of drawing, not of distance: from z = -10, a collider at z = 5 gets 15
    // and may still come before one at 0 that gets 10.
    for (Hit& hit : hits) hit.distance = std::abs(hit.collider->Place().Position().z - ray.origin.z);
    return hits;
}

size_t Physics::HitsAt(Vector2 point, LayerMask layers, std::span<Hit> buffer) {
    // The whole list is made and sorted before it is cut, so a small buffer holds the frontmost
    // hits.
    return Fill(buffer, HitsAt(point, layers));
}

size_t Physics::HitsInCircle(Vector2 centre, float radius, LayerMask layers, std::span<Hit> buffer) {
    return Fill(buffer, HitsInCircle(centre, radius, layers));
}

size_t Physics::HitsInBox(Vector2 centre, Vector2 size, float angle, LayerMask layers,
                          std::span<Hit> buffer) {
    return Fill(buffer, HitsInBox(centre, size, angle, layers));
}

size_t Physics::HitsAlong(Vector2 from, Vector2 direction, float length, LayerMask layers,
                          std::span<Hit> buffer) {
    // Here the buffer keeps the nearest hits, beginning with those that the ray starts in.
    return Fill(buffer, HitsAlong(from, direction, length, layers));
}

}  // namespace platform
