#include "platform/description/Register.h"
#include "platform/drawing/Camera.h"

namespace Olm_Core::EnvCore::CameraControl {

// Keeps a scene in sight from side to side on a screen that is narrower than the scene.
class SceneWidth : public Behaviour {
public:
    void EnterService() override { Fit(); }  // whoever is injected finds the view as it will be
    void OnUpdate() override { Fit(); }      // the window can take another shape

private:
    void Fit() {
        const Ref<Camera> camera = Object().Find<Camera>();
        const float halfHeight = std::max(height, width / camera->Aspect()) / 2;
        if (halfHeight == camera->OrthographicSize()) return;
        if (isGrounded)
            Place().SetPosition(Place().Position() + Vector3(0, halfHeight - camera->OrthographicSize()));
        camera->SetOrthographicSize(halfHeight);
    }

    float width = 16;  // units, as the height
    float height = 10;
    bool isGrounded = true;  // what more is seen lies above the scene

    BOOST_DESCRIBE_CLASS(SceneWidth, (Behaviour), (), (), (width, height, isGrounded))
};
PLATFORM_REGISTER(SceneWidth)

}  // namespace Olm_Core::EnvCore::CameraControl
