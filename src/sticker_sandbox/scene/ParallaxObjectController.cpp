#include "sticker_sandbox/scene/ParallaxObjectController.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Fenn::Parallax::ParallaxObjectController)

namespace Fenn::Parallax {

void ParallaxObjectController::OnWake() {
    if (!targetCamera) targetCamera = &Camera::Main()->Place();
    previousCameraPosition = targetCamera->Position().x;
}

void ParallaxObjectController::OnLateUpdate() {
    const float x = targetCamera->Position().x;
    const float movement = x - std::exchange(previousCameraPosition, x);
    if (!IsNear(movement, 0)) Place().SetPosition(Place().Position() + Vector3(movement * parallaxAmount, 0));
}

}  // namespace Fenn::Parallax
