/*
 * Checks operations that change the scene: destroying, moving to another parent, switching bodies
 * and zones, and placing things at the edge of the picture. PlayOn lays out the objects together
 * with a Stage, lets them start with one step and then plays the operation to its end. After that
 * a case looks at the objects themselves, and only the zone case and the first one listen to the
 * story.
 */
#include "activity_framework/Playground.h"
#include "activity_framework/Stage.h"
#include "activity_framework/zones/BaseZone.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Body.h"

namespace {

struct SceneTest : StageTest {
    // The objects may not be empty, since a comma follows them; a case that needs none passes a
    // dummy.
    void PlayOn(const std::string& objects, const std::string& operation) {
        OpenPlayground(app, objects + ", " + Stage(operation));
        app.Step();
        OutcomeOf(app, Begin());
    }
};

// Tells what the base zone passes on, so silence means that the zone held the event back.
class Mat : public Zones::BaseZone {
    void ProcessTriggerEnter(Collider&) override { story += "in "; }
    void ProcessTriggerExit(Collider&) override { story += "out "; }

    BOOST_DESCRIBE_CLASS(Mat, (Zones::BaseZone), (), (), ())
};

PLATFORM_REGISTER(Mat)

}  // namespace

TEST_F(SceneTest, WhoDestroysHimselfStillPlaysTheStepsBehind) {
    // Without a _target the operation destroys its own object, and the group on that object has to
    // go on all the same.
    EXPECT_EQ(Play(R"({"$type": "SequentialOperation", "_subOperations": [
        {"$type": "DestroyObjectOperation"}, {"$type": "Say", "word": "bye"}]})"),
              "bye");
    app.Step();
    EXPECT_FALSE(app.Find("Stage"));
}

TEST_F(SceneTest, NobodyStandsInForATargetThatHasGone) {
    Set(R"({"name": "Egg"}, )" + Stage(R"({"$type": "DestroyObjectOperation", "_target": "Egg"})"));
    app.Find("Egg")->Destroy();
    app.Step();
    // The target was given but is destroyed by now. This must not be taken for a target left out,
    // which would destroy Stage itself.
    PlayAgain();
    app.Step();
    EXPECT_TRUE(app.Find("Stage"));
}

TEST_F(SceneTest, ANewParentLeavesAThingWhereItIsUntilItIsReset) {
    const std::string things =
        R"({"name": "Nest", "position": [5, 0]}, {"name": "Egg", "position": [1, 2], "rotation": 30})";
    // The egg keeps its place in the world. If its local place were kept instead, it would move to
    // 6, 2 below the nest.
    PlayOn(
        things,
        R"({"$type": "SetParentOperation", "_target": "Egg", "_parent": "Nest", "_resetPosition": false})");
    EXPECT_EQ(app.Find("Nest/Egg")->Place().Position(), Vector3(1, 2, 0));
    // Without a _parent the egg goes below Stage, and its position is reset unless this is
    // switched off.
    PlayOn(things, R"({"$type": "SetParentOperation", "_target": "Egg", "_resetRotation": true})");
    EXPECT_EQ(app.Find("Stage/Egg")->Place().LocalPosition(), Vector3());
    EXPECT_NEAR(app.Find("Stage/Egg")->Place().EulerAngles().z, 0, 0.001);
}

TEST_F(SceneTest, ABodyIsSwitchedWithWhatIsActiveBelowIt) {
    // The operation names only the body type; switching the simulation off is what it does by
    // default. The colliders below the body follow, except on the inactive Spare.
    PlayOn(R"({"name": "Cart", "components": [{"$type": "Body"}, {"$type": "BoxCollider"}], "children": [
                  {"name": "Wheel", "components": [{"$type": "CircleCollider"}]},
                  {"name": "Spare", "active": false, "components": [{"$type": "CircleCollider"}]}]})",
           R"({"$type": "SwitchRigidbodyStateOperation", "_target": "Cart", "_bodyType": "Kinematic"})");
    EXPECT_FALSE(app.Find("Cart")->Find<Body>()->IsSimulated());
    EXPECT_EQ(app.Find("Cart")->Find<Body>()->GetType(), Body::Type::Kinematic);
    EXPECT_FALSE(app.Find("Wheel")->Find<Collider>()->IsEnabled());
    // Spare is inactive and last among the children, so it is found only with Included, at the
    // back of the list.
    const auto all = app.Find("Cart")->FindAllBelow<Collider>(Inactive::Included);
    EXPECT_TRUE(all.back()->IsEnabled());
}

TEST_F(SceneTest, AZoneMissesWhatHappensWhileItIsOff) {
    PlayOn(R"({"name": "Mat", "components": [{"$type": "BoxCollider", "trigger": true}, {"$type": "Mat"}]},
              {"name": "Cat", "components": [{"$type": "Body", "gravityScale": 0}, {"$type": "BoxCollider"}]})",
           R"({"$type": "SetZoneActiveOperation", "_baseZone": "Mat"})");
    // The cat lies on the mat from the start, and the step in PlayOn comes before the operation
    // that switches the zone off.
    EXPECT_EQ(story, "in ");
    const auto walk = [&](float x) {
        app.Find("Cat")->Place().SetPosition({x, 0, 0});
        // Physics needs some time to notice the new place.
        app.Run(0.1);
    };
    walk(5);
    EXPECT_EQ(story, "in ");
    // Switched on while the cat is away, so the walk that follows gives exactly one in and one
    // out.
    app.World().Find<Mat>()->SetZoneActive(true);
    walk(0);
    walk(5);
    EXPECT_EQ(story, "in in out ");
}

TEST_F(SceneTest, BadDataIsNamedAndMissingThingsAreLeftOut) {
    Set(Stage(R"({"$type": "SetObjectLayerOperation", "_layerName": "Attic"})"));
    // An unknown layer name is a mistake in the data and fails the operation, while a missing
    // component below is only logged.
    EXPECT_THAT(FailureOf<ArgumentError>(app, Begin()), testing::HasSubstr("Attic"));
    app.Expect("Stage - Stage: IInteractable component is missing");
    Play(R"({"$type": "SetInteractionOperation"})");
    // Each of these has nothing to work on and must still end without a failure.
    for (const char* nothing : {"PlayVfx", "SetSprite", "SetSpriteSortingOrder", "SyncTransformPosition",
                                "ResetRigidbodyVelocity", "CacheTransformPosition"})
        Play(fmt::format(R"({{"$type": "{}Operation"}})", nothing));
}

TEST_F(SceneTest, AThingCanBePutAtACornerOfThePicture) {
    PlayOn(
        R"({"name": "Nothing"})",
        R"({"$type": "SetCameraBoundsPositionOperation", "_snapPosition": "UpperRightCorner", "_offset": [-1, -1]})");
    // The extents are half the width and height of the picture, so they are its upper right corner
    // as seen from its centre. The offset of -1, -1 leads inwards from there.
    const Vector2 corner = app.World().Find<Camera>()->Extents();
    EXPECT_EQ(app.Find("Stage")->Place().Position(), Vector3(corner - Vector2(1, 1)));
}
