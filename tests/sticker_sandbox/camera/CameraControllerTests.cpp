#include "sticker_sandbox/Meadow.h"
#include "sticker_sandbox/camera/NavigationController.h"

namespace {

struct SandboxCameraTest : testing::Test, Meadow {
    float X() { return Camera::Main()->Place().Position().x; }
};

}  // namespace

TEST_F(SandboxCameraTest, ItFollowsTheFingerAcrossTheScene) {
    Begin();
    fingers.Press(At({2, 2}));
    app.Step();
    for (float x = 2; x > -2; x -= 0.25f) {
        fingers.Move(Camera::Main()->WorldToScreen({X() + x, 2}).XY());
        app.Step();
    }
    EXPECT_NEAR(X(), 3.5f, 1);
    LetGo();
    for (int i = 0; i < 6; ++i) fingers.Fling(Vector2(1000, 600), Vector2(200, 600));
    app.Run(1);
    EXPECT_NEAR(X(), 16, 0.01f);
}

TEST_F(SandboxCameraTest, ItFollowsAFingerThatIsFasterThanTheScene) {
    fingers.Press(Vector2(900, 600));
    app.Step();
    fingers.Move(Vector2(700, 600));
    Begin();
    EXPECT_GT(X(), 0.1f);
}

TEST_F(SandboxCameraTest, ArrowsGoByOneScreenAndHideAtTheEnd) {
    Begin();
    fingers.Tap("Arrows/Right");
    fingers.Tap("Arrows/Left");  // too early
    app.Run(1);
    EXPECT_NEAR(X(), 16, 0.01f);
    EXPECT_FALSE(app.Find("Arrows/Right")->IsActive());
    fingers.Tap("Arrows/Left");
    app.Run(1);
    EXPECT_NEAR(X(), 0, 0.01f);
    EXPECT_TRUE(app.Find("Arrows/Right")->IsActive());
}

TEST_F(SandboxCameraTest, AStickerAtTheEdgeDrawsItAlong) {
    Begin();
    const Ref<Sticker> box = Put("box", {5, -1});
    app.Run(0.1);
    fingers.Press(At(box->CentrePoint().XY()));
    app.Step();
    fingers.Move(Vector2(1240, 300));
    app.Run(2);
    EXPECT_GT(X(), 8);
    EXPECT_GT(Foot(box).x, 14);
    const float x = X();
    fingers.Move(Vector2(640, 300));
    app.Run(1);
    EXPECT_NEAR(X(), x, 1);
    LetGo();
}

TEST_F(SandboxCameraTest, AViewWiderThanTheWorldStaysInItsMiddle) {
    Begin({}, R"(, "Camera/Fenn.Sandbox.Camera.CameraController.bounds": {"left": -4, "right": 6})");
    for (const int direction : {-1, 1, 1}) {
        app.Find("Camera")->Find<Fenn::Sandbox::Camera::CameraController>()->MoveCamera(direction);
        app.Run(1);
        EXPECT_NEAR(X(), 1, 0.01f);
    }
}
