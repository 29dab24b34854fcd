#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/services/Installer.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/CameraDragMovement.h"
#include "presentation/camera/CameraProvider.h"
#include "support/Fingers.h"
#include "support/Printers.h"

using namespace Olm_Core::EnvCore::CameraControl;
using Olm_Core::EnvCore::Input::InputReader;

namespace {

// A meadow of 40 units; the view is 16 wide.
class Meadow : public IWorldBounds {
public:
    Olm_Core::Utils::Bounds WorldBounds() const override { return {.Left = -20, .Right = 20}; }
};

class MeadowInstaller : public Installer {
public:
    void InstallBindings(Container& container) override {
        container.Bind<InputReader>().Instance(reader);
        container.Bind<CameraProvider>();
        container.Resolve<CameraProvider>()->SetCameraController(Ref<ICameraController>(controller));
        container.Bind<ICameraController>().Instance(
            container.Resolve<CameraProvider>()->GetCameraController());
        container.Bind<Meadow, IWorldBounds>();
        container.Bind<CameraBounds>();
    }

private:
    Ref<InputReader> reader;
    Ref<CameraController> controller;

    BOOST_DESCRIBE_CLASS(MeadowInstaller, (Installer), (), (), (reader, controller))
};
PLATFORM_REGISTER(MeadowInstaller)

// Wants to be followed as soon as it gets the controller, before anything wakes.
class Star : public Behaviour {
public:
    void Construct(Service<ICameraController> controller) {
        controller->SetFollowTarget(Ref<Transform>(&Place()));
    }

private:
    BOOST_DESCRIBE_CLASS(Star, (Behaviour), (Construct), (), ())
};
PLATFORM_REGISTER(Star)

struct CameraTest : testing::Test {
    void OpenMeadow(const std::string& more = "") {
        app.Put("meadow.scene", R"({"objects": [
            {"name": "Context", "components": [{"$type": "SceneContext", "installers": ["Context"]},
                {"$type": "MeadowInstaller", "reader": "Reader", "controller": "Eye"}]},
            {"name": "Reader", "components": [{"$type": "Olm_Core.EnvCore.Input.InputReader"}]},
            {"name": "Eye", "position": [0, 1, -10], "components": [{"$type": "Camera"},
                {"$type": "CameraDirector", "live": "View"},
                {"$type": "CameraController"}, {"$type": "CameraDragMovement", "dragSpeed": 16}]},
            {"name": "View", "components": [{"$type": "VirtualCamera"}]})" +
                                    more + "]}");
        app.Open("meadow");
        app.Step();
        controller = app.Find("Eye")->Find<CameraController>();
        movement = app.Find("Eye")->Find<CameraDragMovement>();
    }
    Vector3 Eye() { return controller->Camera()->Place().Position(); }

    TestApp app;
    Fingers fingers{app};
    Ref<CameraController> controller;
    Ref<CameraDragMovement> movement;
};

}  // namespace

TEST_F(CameraTest, ADragPansAgainstTheFingerAndAFlingStopsAtTheEdge) {
    OpenMeadow();
    fingers.Press(Vector2{700, 400});
    app.Step();
    fingers.Move(Vector2{620, 400});
    app.Step();
    app.Run(0.6);
    EXPECT_EQ(Eye(), Vector3(1, 1, -10));
    fingers.Lift();
    app.Run(0.6);
    EXPECT_EQ(Eye(), Vector3(1, 1, -10));

    fingers.Fling(Vector2{900, 400}, Vector2{300, 400});
    app.Run(1);
    EXPECT_EQ(Eye(), Vector3(12, 1, -10));
    fingers.Fling(Vector2{300, 400}, Vector2{900, 400});
    app.Run(1);
    EXPECT_EQ(Eye(), Vector3(-12, 1, -10));

    movement->ActivateMovement(false);
    fingers.Fling(Vector2{900, 400}, Vector2{300, 400});
    app.Run(1);
    EXPECT_EQ(Eye(), Vector3(-12, 1, -10));
}

TEST_F(CameraTest, StepsAreDroppedWhileTheCameraIsOnItsWay) {
    OpenMeadow();
    fingers.Press(Vector2{700, 400});
    app.Step();
    fingers.Move(Vector2{620, 400});
    app.Step();
    app.Step();
    fingers.Move(Vector2{540, 400});
    app.Run(0.6);
    EXPECT_EQ(Eye().x, 1);
}

TEST_F(CameraTest, ASceneCanEndUnderTheFinger) {
    OpenMeadow(R"(, {"name": "Other", "components": [{"$type": "CameraDragMovement"}]})");
    fingers.Press(Vector2{700, 400});
    app.Step();
    fingers.Move(Vector2{300, 400});
    app.Step();
    app.Put("empty.scene", R"({"objects": []})");
    app.Open("empty");
    EXPECT_FALSE(controller);
}

TEST_F(CameraTest, GoesOnFromWhereOthersHaveMovedTheCamera) {
    OpenMeadow();
    controller->MoveCamera({8, 1, -10});
    app.Run(0.3);
    fingers.Press(Vector2{700, 400});
    app.Step();
    fingers.Move(Vector2{620, 400});
    app.Run(0.6);
    EXPECT_EQ(Eye().x, 9);
    fingers.Lift();
    app.Step();

    controller->SetCameraPosition({-5, 1, -10});
    fingers.Drag(Vector2{600, 400}, Vector2{616, 400}, 16);  // 1 pixel a sample: a fling by 2 units
    app.Run(0.6);
    EXPECT_NEAR(Eye().x, -7, 0.5f);
}

TEST_F(CameraTest, ANewMoveSetsOutFromWhereTheLastOneStopped) {
    OpenMeadow();
    const Tween first = controller->MoveCamera({4, 1, -10}, 1, Ease::Linear);
    app.Run(0.5);
    const float halfway = Eye().x;
    EXPECT_NEAR(halfway, 2, 0.1f);
    controller->MoveCamera({0, 1, -10}, 1, Ease::Linear);
    EXPECT_FALSE(first.IsRunning());
    app.Run(0.5);
    EXPECT_NEAR(Eye().x, halfway / 2, 0.1f);
}

TEST_F(CameraTest, FollowsWhoeverAsksWhileServicesAreHandedOut) {
    OpenMeadow(R"(, {"name": "Star", "position": [3, 2], "components": [{"$type": "Star"}]})");
    EXPECT_EQ(Eye(), Vector3(3, 2, -10));
    const Ref<VirtualCamera> view = app.Find("View")->Find<VirtualCamera>();
    EXPECT_EQ(view->LookAtTarget(), &app.Find("Star")->Place());
    EXPECT_EQ(controller->VirtualCamera(), view);
}

TEST_F(CameraTest, WaitsForAPlainVirtualCamera) {
    class Shaky : public RigCamera {
        void Steer(Camera&) const override {}
    };
    const Ref<SceneObject> eye = app.World().Make("Eye");
    eye->AddComponent<Camera>();
    const Ref<CameraDirector> director = eye->AddComponent<CameraDirector>();
    controller = eye->AddComponent<CameraController>();
    EXPECT_THROW(controller->SetFollowTarget(Ref<Transform>(&eye->Place())), NullReferenceError);

    app.Expect("No active virtual camera was found");
    director->SetLive(app.World().Make("Shaky")->AddComponent<Shaky>());
    EXPECT_FALSE(controller->VirtualCamera());
    const Ref<VirtualCamera> view = app.World().Make("View")->AddComponent<VirtualCamera>();
    director->SetLive(view);
    EXPECT_EQ(controller->VirtualCamera(), view);
}
