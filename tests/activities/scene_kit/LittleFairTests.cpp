/*
 * Builds one scene from text in which each object carries a decorating component or two, then
 * checks them together. The animator data, the character data and the scene are put into the app
 * before the scene is opened, since the scene refers to the others by name. The first half second
 * shows what the pieces do by themselves; then a single click on the Bell calls several of them
 * through its list, and another half second shows the result.
 */
#include <gmock/gmock.h>

#include "platform/drawing/Camera.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Animator.h"
#include "platform/physics/Body.h"
#include "platform/ui/Button.h"
#include "platform/ui/RectTransform.h"
#include "presentation/input/InputReader.h"
#include "support/TestApp.h"

// The small pieces that scenes are decorated with, all at once: each does its part in one little fair.

namespace {

// The puppet goes from Asleep by Wake to Awake, by Trick into the Tricks machine, which starts at
// Bow, and by Square to Cornered. Randomizer starts at -1, a value outside the range tested later,
// so a forgotten choice would be noticed.
constexpr const char* puppet = R"({"$type": "AnimatorController",
    "parameters": [{"name": "Mood", "kind": "Int"}, {"name": "Randomizer", "kind": "Int", "value": -1},
        {"name": "Speed", "kind": "Float"}, {"name": "Wake", "kind": "Trigger"}, {"name": "Trick", "kind": "Trigger"},
        {"name": "Square", "kind": "Trigger"}],
    "layers": [{"name": "Base",
        "states": [
            {"name": "Asleep", "transitions": [{"to": "Awake", "when": [{"parameter": "Wake"}]}]},
            {"name": "Awake", "transitions": [{"to": "Tricks", "when": [{"parameter": "Trick"}]}],
             "behaviours": [{"$type": "SetFloat", "state": "OnExit", "boolParameterName": "Speed", "value": 3}]},
            {"name": "Cornered"}],
        "machines": [{"name": "Tricks", "behaviours": [{"$type": "ChooseRandomAnimation", "numberOfStates": 3}],
            "start": "Bow", "states": [{"name": "Bow", "transitions": [{"to": "Cornered", "when": [{"parameter": "Square"}]}]}]}]}]})";

// A "." refers to the object that holds the component. Where a piece is random, its least and
// greatest values are equal, so that the outcome is known: the Leaf must go from scale 0.5 to 2 in
// 0.2 seconds.
constexpr const char* fair = R"({"objects": [
    {"name": "Camera", "position": [0, 0, -10], "components": [{"$type": "Camera"},
        {"$type": "CameraAspectFitter", "minSize": 4, "maxSize": 8},
        {"$type": "Fenn.Sandbox.Camera.CameraController", "targetCamera": "."},
        {"$type": "DragToggleExample", "cameraController": ".", "dragActive": true},
        {"$type": "CameraReference", "cameraReference": ".", "cameraControllerReference": "."}]},
    {"name": "Flag", "components": [{"$type": "ObjectToCameraBoundsSetter", "boundsPoint": "xMax", "offset": 1}]},
    {"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
        {"name": "Ribbon", "rect": {"size": [10, 20]}, "components": [{"$type": "MatchUiRectWidthToCameraBounds"}]}]},

    {"name": "Puppet", "components": [{"$type": "Animator", "controller": "puppet"}, {"$type": "SpriteRenderer", "sortingOrder": 2},
        {"$type": "Varrow.Tindle.Characters.CharacterController", "animator": ".", "startingState": "wake", "sortingOrder": 5},
        {"$type": "AnimatorIntSetter", "intParameterName": "Mood"}, {"$type": "AnimatorTriggerSetter", "animator": ".", "triggerName": "Trick"},
        {"$type": "AnimatorTriggerSetterEnumInput", "animator": "."}]},

    {"name": "Lamp", "components": [{"$type": "SpriteRenderer"}, {"$type": "HighlightSineWave", "channel": "B"}]},
    {"name": "Star", "components": [{"$type": "SpriteRenderer", "colour": "#808080"}, {"$type": "SimpleGlowEffect"}]},
    {"name": "Stream", "components": [{"$type": "SpriteRenderer"}, {"$type": "UVScroll", "scrollSpeedV": 0}]},
    {"name": "Mist", "components": [{"$type": "SpriteRenderer"}, {"$type": "ColourFade", "endColour": "#FFFFFF00", "spriteRenderer": ".", "duration": 0.2}]},
    {"name": "Prize", "components": [{"$type": "SpriteRenderer"}, {"$type": "SimpleActivateEffect", "wiggleAmount": 0}]},
    {"name": "Switch", "components": [{"$type": "SpriteRenderer"},
        {"$type": "SpriteToggle", "spriteRenderer": ".", "onSprite": "art/things/sun", "offSprite": "art/things/cloud"}]},
    {"name": "Chalk", "components": [{"$type": "SpriteRenderer"}, {"$type": "TracingMaskToggle", "spriteRenderer": ".", "maskInteraction": "InsideMasks"}]},

    {"name": "Leaf", "components": [
        {"$type": "RandomScaleAnim", "minStartScale": 0.5, "maxStartScale": 0.5, "minEndScale": 2, "maxEndScale": 2, "minDuration": 0.2, "maxDuration": 0.2},
        {"$type": "RandomSpinAnim", "minAmount": 90, "maxAmount": 90, "minDuration": 0.2, "maxDuration": 0.2}]},
    {"name": "Cloud", "components": [{"$type": "MoveToPointAndRestart", "targetPosition": [1, 0, 0], "speed": 0.8}]},
    {"name": "Bee", "components": [{"$type": "MoveOnEnable", "endPos": [3, 0, 0], "duration": 0.2, "onComplete": [{"on": ".", "call": "SetName", "with": "Happy Bee"}]}]},
    {"name": "Buoy", "components": [{"$type": "MoveUpDown", "minY": 2, "maxY": 4,
        "movementCurve": {"keys": [{"time": 0, "value": 0.5}, {"time": 1, "value": 0.5}]}}]},
    {"name": "Kite", "position": [0, 7], "components": [{"$type": "Body"}, {"$type": "FreezeYPosition"}]},
    {"name": "Crate", "components": [{"$type": "BoxCollider"}, {"$type": "ColliderDebugLogger"},
        {"$type": "DEPRICATED_DELETE_ME_TempActivityInitializator"}]},

    {"name": "Bell", "components": [{"$type": "Button", "clicked": [
        {"on": "Puppet", "call": "AnimatorIntSetter.SetState", "with": 4}, {"on": "Puppet", "call": "AnimatorTriggerSetter.SetTrigger"},
        {"on": "Puppet", "call": "SetAnimationTriggerFromWheelShape", "with": "Square"},
        {"on": "Mist", "call": "Fade", "with": 0}, {"on": "Switch", "call": "SpriteToggle.Toggle", "with": true},
        {"on": "Chalk", "call": "SetMask"}]}]}]})";

}  // namespace

TEST(LittleFairTest, EachPieceDoesItsPart) {
    TestApp app;
    app.UseOwnContent();
    Container project("Project");
    // The reader is bound and the injector handed over before the scene opens, so that components
    // can be given it as they are created.
    project.Bind<Fenn::Input::InputReader>().OnNewObject("Reader");
    app.World().SetProjectInjector(&project);
    app.Put("puppet.data", puppet);
    // The name matches the puppet's startingState "wake", and its trigger takes the puppet from
    // Asleep to Awake without a click.
    app.Put("wake.data", R"({"$type": "CharacterAnimationData", "triggerName": "Wake"})");
    app.Put("fair.scene", fair);
    app.Open("fair");
    const auto look = [&](const char* name) { return app.Find(name)->Find<SpriteRenderer>(); };
    app.Run(0.5);

    // Orthographic size is half the visible height, and 1.6 is the screen's width over its height.
    // With 5.2 the half width is 8.32, so the Flag, set 1 inside the right edge, belongs at 7.32.
    const float halfWidth = Camera::Main()->OrthographicSize() * 1.6f;
    EXPECT_NEAR(Camera::Main()->OrthographicSize(), 5.2f, 0.001f);
    EXPECT_NEAR(app.Find("Flag")->Place().Position().x, halfWidth - 1, 0.01f);
    EXPECT_NEAR(app.Find("Ribbon")->Find<RectTransform>()->SizeDelta().x, 1280, 1);

    const Ref<Animator> animator = app.Find("Puppet")->Find<Animator>();
    EXPECT_TRUE(animator->CurrentState().IsCalled("Awake"));
    // The controller's 5 is added to the renderer's own 2.
    EXPECT_EQ(look("Puppet")->SortingOrder(), 7);

    // Only the blue channel swings, so red has to stay at exactly 1.
    EXPECT_LT(look("Lamp")->GetColour().b, 0.95f);
    EXPECT_EQ(look("Lamp")->GetColour().r, 1);
    // The Star starts from #808080, about 0.5, so anything above 0.55 comes from the glow.
    EXPECT_GT(look("Star")->GetColour().r, 0.55f);
    EXPECT_GT(look("Stream")->TextureOffset().x, 0.04f);
    // Without a wiggle the scale rests at 1.1 and can be compared closely.
    EXPECT_NEAR(app.Find("Prize")->Place().LocalScale().x, 1.1f, 0.01f);
    EXPECT_TRUE(app.Find("Prize/Shadow"));

    EXPECT_NEAR(app.Find("Leaf")->Place().LocalScale().x, 2, 0.01f);
    EXPECT_NEAR(app.Find("Leaf")->Place().EulerAngles().z, 90, 0.1f);
    // 0.8 a second for half a second makes 0.4; the tolerance allows for a frame or two.
    EXPECT_NEAR(app.Find("Cloud")->Place().Position().x, 0.4f, 0.03f);
    // The Bee gets this name from its onComplete call, so finding it at all proves that the call
    // was made at the end of the move.
    EXPECT_NEAR(app.Find("Happy Bee")->Place().Position().x, 3, 0.01f);
    // The curve is flat at 0.5, which keeps the Buoy halfway between 2 and 4 at whatever moment it
    // is looked at.
    EXPECT_NEAR(app.Find("Buoy")->Place().Position().y, 3, 0.01f);
    EXPECT_NEAR(app.Find("Kite")->Place().Position().y, 7, 0.05f);
    EXPECT_TRUE(app.HasLogged("collider: Crate"));

    // Trick and Square are set by the same click, but only Bow has a transition for Square. That
    // trigger must therefore stay set until Trick has led the puppet to Bow, or it never gets to
    // Cornered.
    app.Find("Bell")->Find<Button>()->Click();
    app.Run(0.5);
    EXPECT_TRUE(animator->CurrentState().IsCalled("Cornered"));
    EXPECT_EQ(animator->GetInt("Mood"), 4);
    // Speed is written as the puppet leaves Awake, so 3 shows that the exit behaviour ran.
    EXPECT_EQ(animator->GetFloat("Speed"), 3);
    // The bounds leave out the starting value -1, so this fails if entering Tricks chose nothing.
    EXPECT_THAT(animator->GetInt("Randomizer"), testing::AllOf(testing::Ge(0), testing::Le(3)));
    EXPECT_EQ(look("Mist")->GetColour().a, 0);
    EXPECT_EQ(look("Switch")->GetSprite()->Name(), "sun");
    EXPECT_EQ(look("Chalk")->GetShows(), Renderer::Shows::InsideMasks);
    EXPECT_LT(app.Find("Cloud")->Place().Position().x, 1) << "it begins again";
}
