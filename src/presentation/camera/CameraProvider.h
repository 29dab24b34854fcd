#pragma once

#include "presentation/camera/ICameraController.h"

namespace Olm_Core::EnvCore::CameraControl {

// Holds the controller of the scene that an activity plays in.
class CameraProvider {
public:
    const Ref<ICameraController>& GetCameraController() const { return cameraController; }
    void SetCameraController(Ref<ICameraController> controller) { cameraController = controller; }

private:
    Ref<ICameraController> cameraController;
};

}  // namespace Olm_Core::EnvCore::CameraControl
