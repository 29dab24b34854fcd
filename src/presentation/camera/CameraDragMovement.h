#pragma once

#include "presentation/camera/CameraBounds.h"
#include "presentation/input/InputReader.h"

namespace Olm_Core::EnvCore::CameraControl {

// Pans the camera sideways when a finger drags or flings the scene. It listens from its first frame on until
// it is disabled, and not again after that: `ActivateMovement` is what holds it for a while.
class CameraDragMovement : public Behaviour {
public:
    void Construct(Service<Input::InputReader> reader, Service<ICameraController> controller,
                   Service<CameraBounds> bounds);

    void ActivateMovement(bool activateMovement) { canMoveCamera = activateMovement; }

    void OnWake() override { Detach(Begin()); }

private:
    Task<> Begin();
    void OnDragged(const Input::Gestures::SwipeInput& swipe);
    void OnReleased(const Input::Gestures::SwipeInput& swipe);

    float CameraX() const { return cameraController->Camera()->Place().Position().x; }
    void RefreshTarget();
    void Move(float distance, float time, Ease ease);

    float movementPadding = 0.1f;   // units; nearer than this to its target, the camera takes the next step
    float dragSpeed = 1;            // units for a drag across the whole screen
    float dragTimeToTarget = 0.5f;  // seconds
    Ease dragEasing = Ease::Unset;
    Ease swipeEasing = Ease::Unset;
    float fastSwipeVelocity = 0.5f;  // pixels a sample; slower releases are no flings
    float swipeVelocityScalar = 2;   // units for each pixel a sample
    float swipeTimeToTarget = 0.5f;  // seconds
    bool canMoveCamera = true;

    Ref<Input::InputReader> inputReader;
    Ref<ICameraController> cameraController;
    Ref<CameraBounds> cameraBounds;

    float movementTarget = 0;  // the x that its own last move goes to
    Tween move;

    BOOST_DESCRIBE_CLASS(CameraDragMovement, (Behaviour), (Construct, ActivateMovement), (),
                         (movementPadding, dragSpeed, dragTimeToTarget, dragEasing, swipeEasing,
                          fastSwipeVelocity, swipeVelocityScalar, swipeTimeToTarget, canMoveCamera))
};

}  // namespace Olm_Core::EnvCore::CameraControl
