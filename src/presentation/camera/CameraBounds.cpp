/*
 * Narrows the world by half the camera's width on either side, so that a camera centred within the
 * limits shows nothing beyond the world's edges.
 */
#include "presentation/camera/CameraBounds.h"

namespace Olm_Core::EnvCore::CameraControl {

CameraBounds::CameraBounds(Ref<ICameraController> cameraController, Ref<IWorldBounds> worldBounds) {
    const Utils::Bounds world = worldBounds->WorldBounds();
    const float halfWidth = cameraController->Camera()->Extents().x;
    // A world from -10 to 10 and a half width of 4 give limits from -6 to 6.
    limits = {.Left = world.Left + halfWidth, .Right = world.Right - halfWidth};
}

}  // namespace Olm_Core::EnvCore::CameraControl
