/*
 * Steps a physics world at a fixed pace and checks who meets whom, what queries find, how bodies
 * move and how outlines are cut into convex pieces. Ears note their meetings in the shared story,
 * with + for enter, = for stay and - for exit, and TakeStory returns and empties it. Enters and
 * stays are told during a physics step, while switching something off tells the exit inside that
 * very call. Queries need no step and see transforms as they are at that moment. Expected numbers
 * follow from a step of 0.02 seconds, so 50 steps make one second.
 */
#include <gtest/gtest.h>

#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/drawing/ParticleHits.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/physics/Body.h"
#include "platform/physics/Colliders.h"
#include "platform/physics/CollisionMatrix.h"
#include "platform/physics/Contacts.h"
#include "platform/physics/Physics.h"
#include "platform/physics/WheelJoint.h"
#include "platform/ui/HitTest.h"
#include "support/Printers.h"
#include "support/Story.h"
#include "support/TestApp.h"

namespace {

// Tells whom its colliders meet.
class Ear : public Behaviour, public TriggerListener, public CollisionListener {
public:
    // The note comes before the answer, so whatever the answer causes stands later in the story.
    void OnTriggerEnter(Collider& other) override {
        Note(Name() + "+" + other.Name());
        if (answer) answer(other);
    }
    void OnTriggerStay(Collider& other) override { Note(Name() + "=" + other.Name()); }
    void OnTriggerExit(Collider& other) override { Note(Name() + "-" + other.Name()); }
    void OnCollisionEnter(const Collision& hit) override {
        Note(Name() + " bumps " + hit.other.Name());
        // Keeps a copy of the points, so a test can look at them after the step that told the
        // bump.
        last = hit.points;
        if (answer) answer(hit.other);
    }
    void OnCollisionExit(const Collision& hit) override { Note(Name() + " leaves " + hit.other.Name()); }

    std::function<void(Collider&)> answer;
    std::vector<ContactPoint> last;
};

struct PhysicsTest : testing::Test {
    PhysicsTest() { story.clear(); }

    // The world owns the object. The reference returned here is good until that object is
    // destroyed.
    SceneObject& Make(const std::string& name, Vector2 position, SceneObject* parent = nullptr) {
        return *app.World().Make(name, {.parent = parent, .position = Vector3(position)});
    }
    // The collider keeps its default size: a box reaches 0.5 to each side of its position and a
    // circle has a radius of 0.5. The positions in the tests count on that.
    template <class T>
    Ref<T> MakeCollider(const std::string& name, Vector2 position, bool isTrigger = false) {
        const Ref<T> collider = Make(name, position).AddComponent<T>();
        collider->SetTrigger(isTrigger);
        return collider;
    }
    // Each frame lasts exactly one physics step, so count frames give count steps with no time
    // left over.
    void PhysicsSteps(int count = 1) {
        for (int i = 0; i < count; ++i) app.Step(Clock::physicsStep);
    }
    // Keeps the order of the hits, because many tests check that order as much as the names.
    std::string Names(const std::vector<Hit>& hits) {
        std::string names;
        for (const Hit& hit : hits) names += (names.empty() ? "" : " ") + hit.collider->Name();
        return names;
    }

    TestApp app;
    // Members are made in the order they are declared, so the app is up before its physics is
    // asked for.
    Physics& physics = The<Physics>();
};

// A sticker as the sandbox has it: a kinematic body, its collider on the picture below.
struct StickerTest : PhysicsTest {
    // Runs after the members below have been made. Zone reaches to x = 0.5 and the picture's
    // centre lies there, so the two overlap in the first step. Picture has no Ear: its meeting
    // goes to the Sticker, which holds the body.
    StickerTest() {
        zone.Object().AddComponent<Ear>();
        sticker.AddComponent<Ear>();
        body->SetType(Body::Type::Kinematic);
        picture->SetTrigger(true);
        PhysicsSteps();
        EXPECT_EQ(TakeStory(), "Zone+Picture Sticker+Zone");
    }
    // The order of these four members matters, as body and picture are both built on sticker.
    Collider& zone = *MakeCollider<BoxCollider>("Zone", {0, 0}, true);
    SceneObject& sticker = Make("Sticker", {0.5f, 0});
    Ref<Body> body = sticker.AddComponent<Body>();
    Ref<Collider> picture = Make("Picture", {0.5f, 0}, &sticker).AddComponent<CircleCollider>();
};

}  // namespace

TEST_F(StickerTest, ChangesOfTypeAndLayerNeitherLeaveNorEnterAZone) {
    body->SetType(Body::Type::Dynamic);
    body->SetGravityScale(0);
    PhysicsSteps();
    // "=" shows that the meeting went on. A change of type must not end it and begin a new one.
    EXPECT_EQ(TakeStory(), "Zone=Picture Sticker=Zone");
    picture->Object().SetLayer(7);
    body->SetType(Body::Type::Kinematic);
    PhysicsSteps();
    EXPECT_EQ(TakeStory(), "Zone=Picture Sticker=Zone");
    sticker.Place().SetPosition({5, 0});
    PhysicsSteps(2);
    EXPECT_EQ(TakeStory(), "Zone-Picture Sticker-Zone");
}

TEST_F(StickerTest, BackToThePoolAndOutAgainInOneFrame) {
    sticker.SetActive(false);
    EXPECT_EQ(TakeStory(), "Zone-Picture");  // inside the call; who is off hears nothing
    sticker.SetActive(true);
    // Switching on tells nothing by itself. The enter waits for the next physics step.
    EXPECT_EQ(TakeStory(), "");
    PhysicsSteps();
    EXPECT_EQ(TakeStory(), "Zone+Picture Sticker+Zone");

    sticker.SetActive(false);
    // Moved away while off, so the overlap is gone when it comes back, and the exit told on
    // switching off is the last word.
    sticker.Place().SetPosition({9, 0});
    sticker.SetActive(true);
    PhysicsSteps();
    EXPECT_EQ(TakeStory(), "Zone-Picture");
}

TEST_F(StickerTest, EveryWayOutTellsTheExitInsideItsCall) {
    // Enters are told by the step and not by the call that switches something on, so each return
    // needs one step before the check.
    const auto comesBack = [&] {
        PhysicsSteps();
        EXPECT_EQ(TakeStory(), "Zone+Picture Sticker+Zone");
    };
    picture->SetEnabled(false);
    EXPECT_EQ(TakeStory(), "Zone-Picture Sticker-Zone");
    picture->SetEnabled(true);
    comesBack();
    body->SetSimulated(false);
    EXPECT_EQ(TakeStory(), "Zone-Picture Sticker-Zone");
    // A body that isn't simulated takes its colliders out of queries too, though Picture itself is
    // still enabled.
    EXPECT_EQ(Names(physics.HitsAt({0.5f, 0})), "Zone");
    body->SetSimulated(true);
    comesBack();
    // With Zone's Ear off and the Sticker destroyed, nobody is left to hear the exit. It must not
    // turn up in a later step either.
    zone.Object().Find<Ear>()->SetEnabled(false);
    sticker.Destroy();
    EXPECT_EQ(TakeStory(), "");
    PhysicsSteps(2);
    EXPECT_EQ(TakeStory(), "");
}

TEST_F(StickerTest, AListenerMaySendTheOtherAwayAndNobodyElseHearsOfIt) {
    zone.Object().Find<Ear>()->answer = [&](Collider&) { sticker.SetActive(false); };
    zone.Object().AddComponent<Ear>();
    // Off and on again makes the next step tell a fresh enter, now with two Ears on the Zone and
    // the answer in place.
    sticker.SetActive(false);
    sticker.SetActive(true);
    TakeStory();
    PhysicsSteps();
    // The first Ear hears the enter and sends the Sticker away, and that call tells both Ears the
    // exit. The second Ear and the Sticker then miss the enter, since the meeting is already over.
    EXPECT_EQ(TakeStory(), "Zone+Picture Zone-Picture Zone-Picture");
    sticker.SetActive(true);
    // Zone goes before the step that would have told the enter, so the step has nothing to tell.
    zone.Object().Destroy();
    PhysicsSteps(2);
    EXPECT_EQ(TakeStory(), "");
}

TEST_F(PhysicsTest, WhoGoesAtABumpLeavesItsZonesForGood) {
    MakeCollider<BoxCollider>("Floor", {0, -1});
    const Ref<Collider> zone = MakeCollider<BoxCollider>("Zone", {0, 0}, true);
    zone->Object().AddComponent<Ear>();
    const Ref<Collider> bubble = MakeCollider<CircleCollider>("Bubble", {0, 0.2f});
    bubble->Object().AddComponent<Body>();
    // The answer is also called when Bubble enters the Zone, hence the check for the Floor's name.
    bubble->Object().AddComponent<Ear>()->answer = [&](Collider& other) {
        if (other.Name() == "Floor") bubble->Object().SetActive(false);
    };
    // The bubble's underside starts at -0.3 and the floor's top is at -0.5. A fall of 0.2 takes
    // about 0.2 seconds, or 10 of these 20 steps.
    PhysicsSteps(20);
    // Within a step the triggers are told before the bumps. Switching off at the bump then adds
    // the Zone's exit, and the steps that follow stay silent.
    EXPECT_TRUE(TakeStory().ends_with("Zone=Bubble Bubble=Zone Bubble bumps Floor Zone-Bubble"));
    PhysicsSteps(2);
    EXPECT_EQ(TakeStory(), "");
}

TEST_F(PhysicsTest, TriggersNeedABodyAndLayersThatMeetAndNoCommonBody) {
    const Ref<Collider> floor = MakeCollider<BoxCollider>("Floor", {0, 0}, true);
    const Ref<Collider> shelf = MakeCollider<BoxCollider>("Shelf", {0, 0}, true);
    floor->Object().AddComponent<Ear>();
    PhysicsSteps();
    EXPECT_EQ(TakeStory(), "");  // both stand by themselves
    shelf->Object().AddComponent<Body>()->SetType(Body::Type::Kinematic);
    PhysicsSteps();
    EXPECT_EQ(TakeStory(), "Floor+Shelf");

    The<Layers>().SetName(8, "Floor");
    The<Layers>().SetName(9, "Shelf");
    // One entry keeps the two layers apart, though it names Shelf as the one and Floor as the
    // other. Pairs it doesn't name still meet, as 8 and 0 show.
    The<CollisionMatrix>() =
        ReadJsonAs<CollisionMatrix>(R"({"apart": [{"layers": ["Shelf"], "from": ["Floor"]}]})");
    floor->Object().SetLayer(8);
    shelf->Object().SetLayer(9);
    PhysicsSteps();
    EXPECT_EQ(TakeStory(), "Floor-Shelf");
    EXPECT_TRUE(The<CollisionMatrix>().Meet(8, 0));

    // Back on layer 0 the two could meet again, so the silence below comes from the shared body
    // alone.
    shelf->Object().SetLayer(0);
    floor->Object().SetParent(&shelf->Object());
    PhysicsSteps();
    EXPECT_EQ(TakeStory(), "");  // of one body now
}

TEST_F(PhysicsTest, QueriesCountTransformsWrittenInTheSameLine) {
    SceneObject& tray = Make("Tray", {0, 0});
    SceneObject& egg = Make("Egg", {1, 0}, &tray);
    const Ref<CircleCollider> shell = egg.AddComponent<CircleCollider>();
    EXPECT_EQ(Names(physics.HitsAt({1, 0})), "Egg");
    // Egg sits 1 to the right of Tray, so it is now at (11, 3). No step has run, and the queries
    // must still see the move.
    tray.Place().SetPosition({10, 3});
    EXPECT_EQ(Names(physics.HitsAt({1, 0})), "");
    EXPECT_EQ(Names(physics.HitsAt({11, 3})), "Egg");
    EXPECT_EQ(shell->Bounds(), (Box{{11, 3}, {0.5f, 0.5f, 0}}));
    // The scale doubles Egg's offset and its radius: the centre goes to 12 and the circle reaches
    // 13. A radius of 0.1 later reaches just 12.2, short of 12.9.
    tray.Place().SetLocalScale({2, 2, 1});
    EXPECT_TRUE(shell->Contains({12.9f, 3}));
    shell->SetRadius(0.1f);
    EXPECT_FALSE(shell->Contains({12.9f, 3}));

    egg.AddComponent<Body>();
    // The scale of 2 still holds, so Egg lands at x = 2 and not at 1.
    tray.Place().SetPosition({0, 0});
    EXPECT_EQ(Names(physics.HitsAt({2, 0})), "Egg");
    egg.SetActive(false);
    EXPECT_EQ(Names(physics.HitsAt({2, 0})), "");
    // A switched-off collider isn't found by queries, but its bounds still follow its transform.
    EXPECT_EQ(shell->Bounds().centre, Vector3(2, 0));
}

TEST_F(PhysicsTest, AreasTellTheFrontmostFirstAndUndrawnThingsLast) {
    const auto card = [&](const std::string& name, int order) {
        const Ref<Collider> collider = MakeCollider<BoxCollider>(name, {0, 0}, true);
        collider->Object().AddComponent<SpriteRenderer>()->SetSortingOrder(order);
        return collider;
    };
    MakeCollider<BoxCollider>("Air", {0, 0});
    card("Back", 1);
    const Ref<Collider> front = card("Front", 7);
    card("Middle", 3);
    const Ref<SceneObject> drawer = &Make("Drawer", {0, 0});
    // The group's 5 replaces Front's own order towards the outside. It lies above Middle with 3,
    // whatever Front has inside the drawer, so setting Front to 0 changes nothing.
    drawer->AddComponent<SortingGroup>()->SetSortingOrder(5);
    front->Object().SetParent(drawer.Get());
    EXPECT_EQ(Names(physics.HitsAt({0, 0})), "Front Middle Back Air");
    front->Object().Find<SpriteRenderer>()->SetSortingOrder(0);
    EXPECT_EQ(Names(physics.HitsInCircle({0.9f, 0}, 0.5f)), "Front Middle Back Air");
    drawer->Find<SortingGroup>()->SetEnabled(false);
    // Without the group Front counts with its own 0 and falls behind Back. The first 11 characters
    // are exactly "Middle Back"; the order of the rest is left open.
    EXPECT_EQ(Names(physics.HitsInBox({1, 0}, {1.5f, 0.1f}, 30)).substr(0, 11), "Middle Back");

    std::array<Hit, 3> buffer;
    // Four colliders lie here, but the count stops at the size of the buffer.
    EXPECT_EQ(physics.HitsAt({0, 0}, seenLayers, buffer), 3u);
    front->Object().SetLayer(2);
    drawer->Place().SetPosition({0, 0});
    EXPECT_EQ(physics.HitsAt({0, 0}, LayerMask::Only(2), buffer), 1u);
    // The slot after the last hit must be empty, even though the call before had filled it.
    EXPECT_TRUE(buffer[0].collider == front.Get() && !buffer[1]);
    // Front is now on layer 2, which a query without a mask leaves out.
    EXPECT_EQ(Names(physics.HitsAt({0, 0})), "Middle Back Air");
    EXPECT_EQ(Names(physics.HitsAt({0, 0}, LayerMask())), "");

    const std::vector<Hit> seen = physics.HitsUnder({{0, 0, -10}, {0, 0, 1}});
    EXPECT_EQ(Names(seen), "Middle Back Air");
    // The ray starts at z = -10 and the colliders lie at z = 0.
    EXPECT_EQ(seen[0].distance, 10);
}

TEST_F(PhysicsTest, RaysTellTheNearestFirstAndStartInsideAtDistance0) {
    MakeCollider<BoxCollider>("Far", {0, -1000});
    const Ref<Collider> top = MakeCollider<BoxCollider>("Top", {0, -2});
    MakeCollider<CircleCollider>("Cloud", {0, 0}, true);
    SceneObject& table = Make("Table", {4, -2});
    table.AddComponent<Body>()->SetType(Body::Type::Static);
    // Top becomes part of Table's body but keeps its place in the world, so the ray still meets it
    // at x = 0.2.
    top->Object().SetParent(&table);

    // The direction has length 3, yet distances come in world units: Top's upper edge is at -1.5,
    // so the hit is 1.5 away. With no length given, the ray gets as far as the box at -1000.
    const std::vector<Hit> hits = physics.HitsAlong({0.2f, 0}, {0, -3});
    EXPECT_EQ(Names(hits), "Cloud Top Far");
    EXPECT_EQ(hits[0].distance, 0);
    EXPECT_NEAR(hits[1].distance, 1.5f, 1e-3f);
    EXPECT_NEAR(hits[1].point.y, -1.5f, 1e-3f);
    EXPECT_EQ(hits[1].normal, Vector2(0, 1));
    // The place of a hit is the transform of the body, here Table, while the collider is Top.
    EXPECT_EQ(hits[1].place, table.Place().Object().Find<Transform>());
    // A length of 1.4 ends just short of Top's edge at 1.5.
    EXPECT_EQ(Names(physics.HitsAlong({0.2f, 0}, {0, -1}, 1.4f)), "Cloud");
    // A ray without a direction finds what contains its starting point.
    EXPECT_EQ(Names(physics.HitsAlong({0.2f, 0}, {0, 0})), "Cloud");
}

TEST_F(PhysicsTest, FingersAndParticlesFindColliders) {
    const Ref<Collider> wall = MakeCollider<BoxCollider>("Wall", {3, 0});
    MakeCollider<BoxCollider>("Veil", {1, 0}, true);
    MakeCollider<BoxCollider>("Bottle", {0, 0});
    EXPECT_EQ(The<HitTest>().InWorld({3, 0}), &wall->Object());
    EXPECT_FALSE(The<HitTest>().InWorld({9, 0}));
    // The way starts inside Bottle and crosses the trigger Veil, and neither stops it. The first
    // obstacle is the left edge of Wall, at 3 - 0.5 = 2.5.
    const auto hit = The<ParticleObstacles>().FirstBetween({0, 0}, {4, 0}, LayerMask::All());
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->object, &wall->Object());
    EXPECT_EQ(hit->point, Vector2(2.5f, 0));
    EXPECT_FALSE(The<ParticleObstacles>().FirstBetween({0, 0}, {2, 0}, LayerMask::All()));
}

TEST_F(PhysicsTest, AConcaveOutlineIsOneColliderWithoutInnerEdges) {
    const Ref<PolygonCollider> cup = MakeCollider<PolygonCollider>("Cup", {0, 0});
    // A cup 4 wide with walls and floor 1 thick, open at the top. Its hollow runs from x = -1 to 1
    // and down to y = -1.
    cup->SetPaths({{{-2, -2}, {2, -2}, {2, 2}, {1, 2}, {1, -1}, {-1, -1}, {-1, 2}, {-2, 2}}});
    EXPECT_FALSE(cup->Contains({0, 0}));
    EXPECT_TRUE(cup->Contains({1.5f, 1}));
    EXPECT_EQ(cup->ClosestPoint({0, -0.5f}), Vector2(0, -1));
    // A point inside the solid is its own closest point. ClosestEdgePoint goes to the outline
    // instead: from (1.4, -1.6) the bottom at -2 is 0.4 away and the side at x = 2 is 0.6 away.
    EXPECT_EQ(cup->ClosestPoint({1.4f, -1.5f}), Vector2(1.4f, -1.5f));
    EXPECT_EQ(cup->ClosestEdgePoint({1.4f, -1.6f}), Vector2(1.4f, -2));

    const Ref<Collider> ball = MakeCollider<CircleCollider>("Ball", {0, 0});
    ball->Object().AddComponent<Body>();
    ball->Object().AddComponent<Ear>();
    EXPECT_FALSE(cup->Touches(*ball));
    PhysicsSteps(100);
    // One single bump, however many convex pieces the cup consists of.
    EXPECT_EQ(TakeStory(), "Ball bumps Cup");
    EXPECT_TRUE(ball->Touches(*cup));
    EXPECT_TRUE(ball->Touches(LayerMask::Only(0)) && !ball->Touches(LayerMask::Only(4)));
    // The cup's floor is at -1 and the ball's radius is 0.5, so it rests at -0.5. Its fall of 0.5
    // gives sqrt(2 * 9.81 * 0.5), about 3.1 metres per second, which is the impulse checked below.
    EXPECT_NEAR(ball->Place().Position().y, -0.5f, 0.02f);
    const std::vector<ContactPoint> points = ball->Object().Find<Ear>()->last;
    ASSERT_EQ(points.size(), 1u);
    EXPECT_EQ(points[0].normal, Vector2(0, 1));
    EXPECT_NEAR(points[0].impulse, 3, 0.5f);  // what stops 1 kg after half a metre

    cup->Object().Place().SetPosition({0, -5});
    PhysicsSteps(5);
    EXPECT_EQ(TakeStory(), "Ball leaves Cup");
}

TEST_F(PhysicsTest, BodiesBelowBodiesRideAlongOrMoveByThemselves) {
    SceneObject& cart = Make("Cart", {0, 0});
    const Ref<Body> driven = cart.AddComponent<Body>();
    driven->SetType(Body::Type::Kinematic);
    SceneObject& rider = Make("Rider", {0, 1}, &cart);
    // A kinematic body below another one rides along with its parent, while the Balloon, left
    // dynamic, moves by itself.
    rider.AddComponent<Body>()->SetType(Body::Type::Kinematic);
    rider.AddComponent<BoxCollider>();
    SceneObject& balloon = Make("Balloon", {0, 5}, &cart);
    const Ref<Body> floating = balloon.AddComponent<Body>();
    floating->SetGravityScale(0);

    driven->SetVelocity({2, 0});
    driven->SetSpin(90);
    PhysicsSteps(50);
    EXPECT_NEAR(cart.Place().Position().x, 2, 1e-3f);
    EXPECT_NEAR(cart.Place().EulerAngles().z, 90, 0.1f);
    // After one second the cart stands at x = 2, turned by 90 degrees. Rider's offset (0, 1) has
    // become (-1, 0), which puts it at (1, 0).
    EXPECT_NEAR(rider.Place().Position().x, 1, 1e-2f);
    EXPECT_EQ(Names(physics.HitsAt({1, 0})), "Rider");
    EXPECT_NEAR(Distance(balloon.Place().Position(), {0, 5}), 0, 1e-3f);
    EXPECT_NEAR(balloon.Place().Rotation().Euler().z, 0, 1e-2f);

    // The cart has to stand still first, or the step after the jump would add its own movement to
    // the 10 units expected.
    driven->SetVelocity({});
    driven->SetSpin(0);
    const Vector3 before = balloon.Place().Position();
    cart.Place().SetPosition({12, 0});  // by code: everything below comes along
    PhysicsSteps();
    EXPECT_NEAR(Distance(balloon.Place().Position(), before + Vector3(10, 0)), 0, 1e-2f);
}

TEST_F(PhysicsTest, ABodyMovesAsItsFieldsSay) {
    const Ref<Body> body = Make("Stone", {0, 0}).AddComponent<Body>();
    body->Place().SetLocalRotation(Quaternion::FromEuler({0, 180, 0}));
    body->SetMass(2);
    body->SetGravityScale(0);
    for (int i = 0; i < 50; ++i) {
        // A force acts for one step, so it is given anew before each. 4 on a mass of 2 makes 2 per
        // second squared, hence a speed of 2 after 50 steps.
        body->AddForce({4, 0});
        PhysicsSteps();
    }
    EXPECT_NEAR(body->Velocity().x, 2, 1e-3f);
    // Physics turns bodies in the plane and must leave the half turn around y as it was set.
    EXPECT_NEAR(body->Place().EulerAngles().y, 180, 1e-3f);

    body->SetGravityScale(1);
    // Freezing x also stops the speed of 2 gained above, so x is compared exactly.
    body->SetFrozen({.x = true});
    const float x = body->Place().Position().x;
    PhysicsSteps(50);
    EXPECT_EQ(body->Place().Position().x, x);
    EXPECT_NEAR(body->Velocity().y, -9.81f, 1e-2f);
    EXPECT_EQ(body->Velocity().x, 0);

    body->SetSimulated(false);
    const Vector3 hanging = body->Place().Position();
    PhysicsSteps(5);
    EXPECT_EQ(body->Place().Position(), hanging);

    body->SetSimulated(true);
    // Going off and on drops the old speed of -9.81. One step of gravity from rest gives -9.81 *
    // 0.02, about -0.2.
    body->Object().SetActive(false);
    body->Place().SetPosition({});
    body->Place().SetRotation({});
    body->Object().SetActive(true);
    PhysicsSteps();
    EXPECT_NEAR(body->Place().EulerAngles().y, 0, 1e-3f);
    EXPECT_NEAR(body->Velocity().y, -0.2f, 0.01f);  // it came back at rest
    EXPECT_THROW(body->SetVelocity({NAN, 0}), ArgumentError);
}

TEST_F(PhysicsTest, ACarRollsToTheRightWithANegativeMotorSpeedAndBackByCode) {
    const char* const wheel = R"({"name": "Wheel", "position": [X, -0.5], "components": [
        {"$type": "Body"}, {"$type": "WheelJoint", "maxTorque": 100}],
        "children": [{"name": "Round", "components": [{"$type": "CircleCollider", "radius": 0.4, "friction": 1}]},
                     {"name": "Square", "active": false, "components": [{"$type": "BoxCollider"}]}]})";
    // Replaces the first X in the template, which is the x of the wheel's position, so one text
    // serves both wheels.
    const auto at = [&](const std::string& x) {
        return std::string(wheel).replace(std::string(wheel).find('X'), 1, x);
    };
    app.Put("road.scene", R"({"objects": [
        {"name": "Road", "position": [0, -2], "components": [{"$type": "EdgeCollider", "friction": 1,
                                                              "points": [[-50, 0], [0, 0], [50, 0]]}]},
        {"name": "Bus", "position": [0, -1], "components": [{"$type": "Body", "type": "Kinematic"},
            {"$type": "BoxCollider", "size": [3, 1]}], "children": [)" +
                              at("-1") + "," + at("1") + "]}]}");
    app.Open("road");
    SceneObject& bus = *app.Find("Bus");
    const Vector3 start = bus.Place().Position();
    const Ref<Body> body = bus.Find<Body>();
    // The wheels hang on joints and are free to move, but a kinematic bus must not be pushed by
    // them, not even by a rounding error.
    PhysicsSteps(20);
    EXPECT_EQ(bus.Place().Position(), start);

    body->SetType(Body::Type::Dynamic);
    for (const Ref<WheelJoint>& joint : bus.FindAllBelow<WheelJoint>()) {
        // Speeds are in degrees per second. -500 turns the wheels clockwise, which rolls the bus
        // to the right at 500 * pi / 180 * 0.4, about 3.5.
        joint->SetMotorSpeed(-500);
        joint->SetMotorOn(true);
    }
    PhysicsSteps(100);
    EXPECT_GT(bus.Place().Position().x, 3);
    EXPECT_NEAR(body->Velocity().x, 500 * 3.1416f / 180 * 0.4f, 0.3f);
    // Both wheels are called "Wheel" and the search gives the first one, at x = -1. The last check
    // of this test counts on that.
    const Ref<SceneObject> front = bus.FindChild("Wheel");
    EXPECT_NEAR(front->Place().LocalPosition().y, -0.5f, 0.1f);

    // The type changes first, so that neither gravity nor the wheels move the bus while it is
    // stopped and put back. The wheels have to follow it to the old place.
    body->SetType(Body::Type::Kinematic);
    body->SetVelocity({});
    body->SetSpin(0);
    bus.Place().SetRotation({});
    bus.Place().SetPosition(start);
    PhysicsSteps(20);
    EXPECT_EQ(bus.Place().Position(), start);
    EXPECT_NEAR(front->Place().Position().x, start.x - 1, 0.05f);
}

TEST(OutlineTest, CutsAnyPathIntoConvexPiecesOfAtMost8Corners) {
    // Half the sum of the cross products gives an area with a sign: positive for counterclockwise
    // paths, negative for clockwise ones. The index wraps, so a path needs no closing point.
    const auto areaOf = [](const Path& path) {
        float doubled = 0;
        for (size_t i = 0; i < path.size(); ++i) doubled += Cross(path[i], path[(i + 1) % path.size()]);
        return doubled / 2;
    };
    Path circle, star;
    for (int i = 0; i < 40; ++i) {
        // The angle is a fortieth of a full turn. Every other corner of the star lies at half
        // reach, which gives it 20 points with notches between them.
        const float angle = float(i) * 0.157079633f, reach = i % 2 ? 1.0f : 0.5f;
        circle.push_back({std::cos(angle), std::sin(angle)});
        star.push_back({std::sin(angle) * reach, std::cos(angle) * reach});  // the other way round
    }
    // Repeats its first corner at the end, which CutConvex has to cope with. Its area is 8: a back
    // of 5 by 1 and three teeth of 1 by 1.
    const Path comb = {{0, 0}, {5, 0}, {5, 2}, {4, 2}, {4, 1}, {3, 1}, {3, 2},
                       {2, 2}, {2, 1}, {1, 1}, {1, 2}, {0, 2}, {0, 0}};
    for (const Path& path : {circle, star, comb}) {
        float sum = 0;
        // No turn may go clockwise, so each piece is convex and counterclockwise even when the
        // path ran the other way. The areas of the pieces must add up to the whole, so an overlap
        // or a gap would show.
        for (const Path& piece : CutConvex(path, 8)) {
            EXPECT_LE(piece.size(), 8u);
            for (size_t i = 0; i < piece.size(); ++i)
                EXPECT_GE(Cross(piece[(i + 1) % piece.size()] - piece[i],
                                piece[(i + 2) % piece.size()] - piece[(i + 1) % piece.size()]),
                          0);
            sum += areaOf(piece);
        }
        EXPECT_NEAR(sum, std::abs(areaOf(path)), 1e-3f);
    }
    // The comb has 12 different corners, which plain triangles would cut into 10 pieces. At most 6
    // means that neighbours are joined.
    EXPECT_LE(CutConvex(comb, 8).size(), 6u);
    // Three corners on one line enclose nothing, so no piece comes out.
    EXPECT_TRUE(CutConvex({{0, 0}, {1, 1}, {2, 2}}, 8).empty());
    // The two halves of this path cancel out to an area of 0, so the sum used above couldn't judge
    // it. The check asks just for some piece.
    EXPECT_FALSE(CutConvex({{0, 0}, {2, 2}, {2, 0}, {0, 2}}, 8).empty());  // crosses itself
}
