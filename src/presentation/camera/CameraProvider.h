#pragma once

#include "presentation/camera/ICameraController.h"

namespace Olm_Core::EnvCore::CameraControl {

// Holds the controller of the scene that an activity plays in.
class CameraProvider {
public:
    const platform::Ref<ICameraController>& GetCameraController() const { return cameraController; }
    void SetCameraController(platform::Ref<ICameraController> controller) { cameraController = controller; }

private:
    platform::Ref<ICameraController> cameraController;
};

}  // namespace Olm_Core::EnvCore::CameraControl
