#include "presentation/camera/CameraDragMovement.h"

#include "platform/base/Maths.h"
#include "platform/description/Register.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::CameraControl::CameraDragMovement)

namespace Olm_Core::EnvCore::CameraControl {

using Input::Gestures::SwipeInput;

void CameraDragMovement::Construct(Service<Input::InputReader> reader, Service<ICameraController> controller,
                                   Service<CameraBounds> bounds) {
    inputReader = reader;
    cameraController = controller;
    cameraBounds = bounds;
}

Task<> CameraDragMovement::Begin() {
    co_await NextFrame(Lifetime());
    if (!IsInService()) co_return;
    HearWhileEnabled(inputReader->Dragged(), &CameraDragMovement::OnDragged);
    HearWhileEnabled(inputReader->Released(), &CameraDragMovement::OnReleased);
}

void CameraDragMovement::OnDragged(const SwipeInput& swipe) {
    RefreshTarget();
    if (!canMoveCamera || std::abs(CameraX() - movementTarget) >= movementPadding) return;
    const Vector2 step = swipe.EndPosition - swipe.PreviousPosition;
    const float share = cameraController->Camera()->ScreenToViewport(step).x;
    Move(-share * dragSpeed, dragTimeToTarget, dragEasing);
}

void CameraDragMovement::OnReleased(const SwipeInput& swipe) {
    const float speed = swipe.AveragePositionChange.Length();
    if (speed < 1e-5f || speed < fastSwipeVelocity || !canMoveCamera) return;
    RefreshTarget();
    const float distance = speed * swipeVelocityScalar;
    Move(swipe.SwipeDirection.x > 0 ? -distance : distance, swipeTimeToTarget, swipeEasing);
}

// Others move the camera, too: while it is not on its way for us, we go on from where it is.
void CameraDragMovement::RefreshTarget() {
    if (!move.IsRunning()) movementTarget = CameraX();
}

void CameraDragMovement::Move(float distance, float time, Ease ease) {
    Vector3 target = cameraController->Camera()->Place().Position();
    target.x = movementTarget + distance;
    target = cameraBounds->GetBoundedPosition(target);
    movementTarget = target.x;
    if (IsNear(movementTarget, CameraX())) return;
    move = cameraController->MoveCamera(target, time, ease);
}

}  // namespace Olm_Core::EnvCore::CameraControl
