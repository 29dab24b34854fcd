/*
 * Lets one live rig hold the lens and the place of the real camera. On entering service the
 * director subscribes to the camera rig phase and steers once at once; each steering finds the
 * camera on the director's own object and hands it to the live rig.
 */
#include "platform/drawing/CameraRig.h"

#include "platform/description/Register.h"
#include "platform/objects/Transform.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::RigCamera)
PLATFORM_REGISTER(platform::VirtualCamera)
PLATFORM_REGISTER(platform::CameraDirector)

namespace platform {

void VirtualCamera::Steer(Camera& camera) const {
    camera.SetOrthographicSize(lensSize);
    const Ref<Transform>& target = followTarget ? followTarget : lookAtTarget;
    if (!target) return;
    const Vector2 place = target->Position().XY();
    // The camera keeps its own z, so following shifts the view only sideways and up or down.
    camera.Place().SetPosition({place, camera.Place().Position().z});
}

void CameraDirector::SetLive(Ref<RigCamera> camera) {
    if (camera == live) return;
    live = camera;
    if (live) activated.Raise(*live);
}

void CameraDirector::EnterService() {
    steering = The<Phases>().At(Phase::CameraRigs).Add(this, &CameraDirector::Steer);
    Steer();  // whoever is injected finds the view as it will be
}

void CameraDirector::Steer() {
    const Ref<Camera> camera = Object().Find<Camera>();
    if (camera && live) live->Steer(*camera);
}

}  // namespace platform
