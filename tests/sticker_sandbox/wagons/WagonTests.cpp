#include "platform/motion/Animator.h"
#include "sticker_sandbox/Meadow.h"
#include "sticker_sandbox/wagons/WaypointsAnimator.h"

namespace {

// A wagon at (-3, -1) that can go from -5 to 5 and turns round near the right end. Its rider waves after a
// second, and looks up when the trumpet is held.
struct WagonTest : testing::Test, Meadow {
    WagonTest() {
        app.Put("Moves.data", R"({"$type": "AnimatorController",
            "parameters": [{"name": "Wave", "kind": "Trigger"}, {"name": "Look", "kind": "Trigger"}],
            "layers": [{"name": "Moves", "states": [{"name": "Still"}, {"name": "Wave"}, {"name": "Look"}],
                "fromAny": [{"to": "Wave", "when": [{"parameter": "Wave"}]}, {"to": "Look", "when": [{"parameter": "Look"}]}]}]})");
        app.Put("Rider.template", R"({"name": "Rider", "position": [0.5, 1], "components": [
            {"$type": "Animator", "controller": "Moves"},
            {"$type": "WagonCharacterAnimator", "actionIntervalMin": 1, "actionIntervalMax": 1}]})");
        app.Put("wagon.data", R"({"$type": "StickerData", "templateObject": "Box",
            "audioClip": "audio/sounds/plop", "disablePerspectiveScale": true})");
        const std::string parts =
            R"({"$type": "SortingGroup", "sortingLayer": "Main", "sortingOrder": 3}, {"$type": "Body", "type": "Kinematic"},
            {"$type": "AnimationRoutines"}, {"$type": "Fenn.Sandbox.Stickers.Components.PerspectiveScaling"},
            {"$type": "StickerAnimations", "spriteTransform": "."}, {"$type": "StickerAudio"}, {"$type": "StickerEvents"},)";
        app.Put("fair.template", R"({"template": "activities/common/sandbox/Stage", "name": "Meadow",
            "set": {"Hands/StickerManager.trayStickers": ["box"], "Hands/SandboxGameManager.theme": "TRAIN",
                    "Sounds/MusicEventManager.audioClip": "audio/songs/farm"},
            "parts": {"Stickers": {"children": [
                {"name": "Wagon", "position": [-3, -1], "components": [)" +
                                     parts + R"(
                    {"$type": "WagonSticker", "stickerData": "wagon", "boundaryMin": -5, "boundaryMax": 5, "characterTemplates": ["Rider"]}],
                 "children": [{"template": "Box", "tag": "Sticker", "layer": "Sticker"}]},
                {"name": "Trumpet", "position": [-6, -2], "components": [)" +
                                     parts + R"(
                    {"$type": "Fenn.Sandbox.Stickers.Sticker", "stickerData": "wagon"},
                    {"$type": "AnimationEventEmitter", "_dragEvent": "Look", "_dragEventInterval": 2}],
                 "children": [{"template": "Box", "tag": "Sticker", "layer": "Sticker"}]}]}},
            "children": [
                {"name": "End", "position": [5, -1], "components": [{"$type": "BoxCollider", "trigger": true, "size": [0.5, 5]},
                    {"$type": "WagonDirectionZone", "setXScaleTo": -1}]},
                {"name": "Tunnel", "position": [0, 3], "components": [{"$type": "BoxCollider", "trigger": true, "size": [2, 1]}, {"$type": "TriggerZone"}]},
                {"name": "Train", "position": [-4, 3], "components": [{"$type": "BoxCollider", "trigger": true}, {"$type": "Body", "type": "Kinematic"},
                    {"$type": "ToyTrain", "_steam": "./Steam"}, {"$type": "WaypointsAnimator", "waypoints": [
                        {"position": [0, 3, 0], "duration": 1}, {"position": [4, 3, 0], "duration": 1, "delay": 1}],
                     "OnFinished": [{"on": "Flag", "call": "SetActive", "with": true}]}],
                 "children": [{"name": "Steam"}]},
                {"name": "Flag", "active": false}]})");
        Open("fair");
        wagon = app.Find("Wagon")->Find<Sticker>();
        rider = wagon->Object().FindChild("Rider")->Find<Animator>();
    }
    void Grab(const Ref<Sticker>& sticker, Vector2 to) {
        fingers.Press(At(sticker->CentrePoint().XY()));
        app.Step();
        fingers.Move(At(to));
        app.Run(0.1);
    }

    Ref<Sticker> wagon;
    Ref<Animator> rider;
};

}  // namespace

TEST_F(WagonTest, AWagonKeepsToItsLineAndTurnsRoundAtTheEnd) {
    const Ref<Sticker> box = Put("box", {1, -1.2f});
    app.Run(0.5);
    Grab(wagon, {1, 3});
    EXPECT_EQ(Foot(wagon), Vector2(1, -1));
    EXPECT_EQ(wagon->SortingOrder(), 3);
    LetGo();  // before the box's foot, where others would drop
    EXPECT_EQ(Foot(wagon), Vector2(1, -1));
    EXPECT_EQ(wagon->SortingOrder(), 3);
    Grab(wagon, {7, 0});
    EXPECT_EQ(Foot(wagon), Vector2(5, -1));
    LetGo();
    EXPECT_EQ(wagon->Place().LocalScale().x, -1);
    EXPECT_NEAR(rider->Place().Position().x, 4.5f, 0.01f);
}

TEST_F(WagonTest, ARiderWavesOnlyWhileItStandsAndLooksUpAtTheTrumpet) {
    Grab(wagon, {0, 0});
    app.Run(3);
    EXPECT_TRUE(rider->CurrentState().IsCalled("Still"));
    LetGo(1.5);
    EXPECT_TRUE(rider->CurrentState().IsCalled("Wave"));
    Grab(app.Find("Trumpet")->Find<Sticker>(), {-5, 1});
    EXPECT_TRUE(rider->CurrentState().IsCalled("Look"));
    LetGo();
}

TEST_F(WagonTest, ARiderThatCannotMoveAndARouteThatLeadsNowhereDoNoHarm) {
    app.Put("Stone.template", R"({"name": "Stone", "components": [{"$type": "WagonCharacterAnimator"}]})");
    app.Put("odd.template", R"({"name": "Odd", "components": [{"$type": "WaypointsAnimator"}]})");
    const Ref<SceneObject> stone = app.World().Copy(Root("Stone"), {.parent = &wagon->Object()}),
                           odd = app.World().Copy(Root("odd"));
    odd->Find<Varrow::Tindle::WaypointsAnimator>()->Play();
    Grab(app.Find("Trumpet")->Find<Sticker>(), {-5, 1});
    LetGo(8);
    EXPECT_EQ(odd->Place().Position(), Vector3());
}

TEST_F(WagonTest, ATrainHidesItsSteamInTheTunnel) {
    const Ref<SceneObject> train = app.Find("Train"), steam = app.Find("Steam");
    const auto route = train->Find<Varrow::Tindle::WaypointsAnimator>();
    route->Play();
    app.Run(0.5);
    route->Play();  // from where it is
    app.Run(1.5);
    EXPECT_EQ(train->Place().Position(), Vector3(0, 3, 0));
    EXPECT_FALSE(steam->IsActive());
    app.Run(1.5);
    EXPECT_EQ(train->Place().Position(), Vector3(-4, 3, 0));
    EXPECT_TRUE(steam->IsActive());
    EXPECT_TRUE(app.Find("Meadow")->FindChild("Flag")->IsActive());

    // Switched off on its way, it is there at once and goes on.
    route->Play();
    app.Run(0.2);
    route->SetEnabled(false);
    EXPECT_EQ(train->Place().Position(), Vector3(0, 3, 0));
    app.Run(1.5);
    EXPECT_GT(train->Place().Position().x, 0.5f);
}
