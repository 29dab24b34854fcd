#include <gmock/gmock.h>

#include "activities/soundboard/Reactions.h"
#include "activities/soundboard/Soundboard.h"
#include "engines/OlderActivity.h"

using namespace Varrow::Tindle;

namespace {

struct SoundboardTest : testing::Test, OlderActivity {
    SoundboardTest() : OlderActivity(Content::Own) {}

    // One control with a collider around (0, 0).
    Ref<SceneObject> Open(const std::string& components) {
        app.Put("board.template", fmt::format(R"({{"name": "Board", "children": [
            {{"name": "Camera", "components": [{{"$type": "Camera"}}]}},
            {{"name": "Control", "components": [{{"$type": "SpriteRenderer"}}, {{"$type": "CircleCollider"}}, {}]}}]}})",
                                              components));
        return project.Copy(Root("board"))->FindChild("Control");
    }
    float Angle() { return app.Find("Control")->Place().LocalEulerAngles().z; }
};

}  // namespace

TEST_F(SoundboardTest, ASwitchFlipsOnceForATapAndGoesOffByItself) {
    const Ref<SceneObject> control = Open(R"({"$type": "ToggleButton", "autoOffSeconds": 1})");
    app.Run(0.1);
    const Ref<ToggleButton> button = control->Find<ToggleButton>();
    fingers.Tap(Spot::InWorld({0, 0, 0}));
    EXPECT_TRUE(button->IsOn());
    fingers.Tap(Spot::InWorld({0, 0, 0}));
    EXPECT_TRUE(button->IsOn());  // deaf until then
    app.Run(1);
    EXPECT_FALSE(button->IsOn());
    EXPECT_TRUE(button->Interactable());
}

TEST_F(SoundboardTest, ADoubleTapSwitchesOnce) {
    const Ref<ToggleButton> button = Open(R"({"$type": "ToggleButton"})")->Find<ToggleButton>();
    app.Run(0.1);
    fingers.Tap(Spot::InWorld({0, 0, 0}));
    fingers.Tap(Spot::InWorld({0, 0, 0}));
    EXPECT_TRUE(button->IsOn());
    app.Run(0.5);
    fingers.Tap(Spot::InWorld({0, 0, 0}));
    EXPECT_FALSE(button->IsOn());
}

TEST_F(SoundboardTest, ASliderSnapsToTheNearerEnd) {
    const Ref<SceneObject> knob =
        Open(R"({"$type": "DragSlider", "startPos": [0, 0], "endPos": [0, -2], "dragSnapThreshold": 0.5,
            "snapOnOffAudioClip": "audio/sounds/snap"})");
    const auto drag = [&](float from, float to) {
        fingers.Drag(Spot::InWorld({0, from, 0}), Spot::InWorld({0, to, 0}), 30);
        app.Run(0.5);
        return knob->Place().Position().y;
    };
    EXPECT_NEAR(drag(0, -0.5f), 0, 0.01f);
    EXPECT_NEAR(drag(0, -1.5f), -2, 0.01f);
    fingers.Tap(Spot::InWorld({0, -2, 0}));
    app.Run(0.5);
    EXPECT_NEAR(knob->Place().Position().y, 0, 0.01f);
}

TEST_F(SoundboardTest, AWheelSpinsOnAndComesToRest) {
    Open(
        R"({"$type": "DragRotate", "slowDownSpeed": 0.9, "stoppingSpeed": 0.1, "audioClip": "audio/sounds/rattle"})");
    app.Run(0.1);
    fingers.Drag(Spot::InWorld({0, 0.4f, 0}), Spot::InWorld({0.4f, 0, 0}), 6);
    const float released = Angle();
    app.Run(0.2);
    EXPECT_GT(std::abs(DeltaAngle(released, Angle())), 5);
    app.Run(2);
    const float resting = Angle();
    app.Run(0.5);
    EXPECT_EQ(Angle(), resting);
}

TEST_F(SoundboardTest, AWiperThatIsSwitchedOffAtOnceStaysDown) {
    const Ref<SceneObject> wiper =
        Open(R"({"$type": "WipeAnim", "rotateStart": [0, 0, 0], "rotateFrom": [0, 0, 30],
        "rotateTo": [0, 0, -30], "startDuration": 0.3, "duration": 0.3, "resetDuration": 0.2})");
    const Ref<WipeAnim> anim = wiper->Find<WipeAnim>();
    anim->Toggle(true);
    app.Run(0.1);
    anim->Toggle(false);
    app.Run(2);
    EXPECT_NEAR(DeltaAngle(0, Angle()), 0, 0.1f);
    anim->Toggle(true);
    app.Run(0.75);
    EXPECT_LT(DeltaAngle(0, Angle()), 0);
}
