#include "presentation/camera/CameraController.h"

#include "platform/base/Log.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::CameraControl::CameraController)

namespace Olm_Core::EnvCore::CameraControl {

Ref<platform::Camera> CameraController::Camera() {
    if (!camera) camera = Object().Find<platform::Camera>();
    return camera;
}

Ref<platform::VirtualCamera> CameraController::VirtualCamera() {
    FindVirtualCamera();
    return virtualCamera;
}

void CameraController::SetVirtualCamera(Ref<platform::VirtualCamera> newCamera) {
    FindVirtualCamera();
    virtualCamera = newCamera;
}

// When first asked, as others may set their target before anything wakes.
void CameraController::FindVirtualCamera() {
    if (std::exchange(hasLookedForRig, true) || !Camera()) return;
    const auto director = Camera()->Object().Find<CameraDirector>();
    if (!director) return;
    virtualCamera = director->Live().As<platform::VirtualCamera>();
    if (!virtualCamera) director->Activated().Add(this, &CameraController::TakeActivated);
}

void CameraController::TakeActivated(RigCamera& activated) {
    if (auto* const plain = dynamic_cast<platform::VirtualCamera*>(&activated))
        virtualCamera = plain;
    else
        Log::Error("No active virtual camera was found: " + NameOf(&activated) + " is another kind.");
}

void CameraController::SetFollowTarget(Ref<Transform> target) {
    const auto live = VirtualCamera();
    live->SetFollowTarget(target);
    live->SetLookAtTarget(target);
}

Tween CameraController::MoveCamera(Vector3 worldPos) { return MoveCamera(worldPos, moveTime, Ease::Unset); }

Tween CameraController::MoveCamera(Vector3 targetPos, float time, Ease ease) {
    cameraMoveTween.Kill();
    cameraMoveTween = MoveTo(Camera()->Place(), targetPos, {.seconds = time, .ease = ease});
    return cameraMoveTween;
}

void CameraController::SetCameraPosition(Vector3 worldPos) { Camera()->Place().SetPosition(worldPos); }

}  // namespace Olm_Core::EnvCore::CameraControl
