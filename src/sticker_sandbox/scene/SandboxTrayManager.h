#pragma once

#include "presentation/widgets/TrayManager.h"
#include "sticker_sandbox/camera/CameraController.h"

namespace Fenn::Sandbox {

// A tray that holds the view still while the finger that came down last is one on it.
class SandboxTrayManager : public Tray::TrayManager {
public:
    void UnblockCamera();

    void OnEnable() override;

private:
    void OnPressed(const Input::Gestures::SwipeInput& press);
    void OnReleased(const Input::Gestures::SwipeInput& swipe);

    Service<Camera::CameraController> cameraController;
    Ref<RectTransform> trayRectTransform;
    std::optional<int32_t> holdingFinger;

    BOOST_DESCRIBE_CLASS(SandboxTrayManager, (Tray::TrayManager), (UnblockCamera), (),
                         (cameraController, trayRectTransform))
};

}  // namespace Fenn::Sandbox
