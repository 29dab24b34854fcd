#pragma once

#include "presentation/widgets/TrayManager.h"
#include "sticker_sandbox/camera/CameraController.h"

namespace Fenn::Sandbox {

// A tray that holds the view still while a finger that came down on it stays down.
class SandboxTrayManager : public Tray::TrayManager {
public:
    bool IsPointerOverTray() const;
    void UnblockCamera();

    void OnUpdate() override;

private:
    Service<Camera::CameraController> cameraController;
    Ref<RectTransform> trayRectTransform;
    bool isPointerOnTray = false;

    BOOST_DESCRIBE_CLASS(SandboxTrayManager, (Tray::TrayManager), (UnblockCamera), (),
                         (cameraController, trayRectTransform))
};

}  // namespace Fenn::Sandbox
