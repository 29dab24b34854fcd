#pragma once

#include <vector>

#include "presentation/camera/CameraBounds.h"
#include "presentation/input/InputReader.h"

namespace Olm_Core::EnvCore::CameraControl {

// Pans the camera sideways when a finger drags or flings the scene. It listens from its first frame on until
// it is disabled, and not again after that: `ActivateMovement` is what holds it for a while.
class CameraDragMovement : public platform::Behaviour {
public:
    void Construct(platform::Ref<Input::InputReader> reader, platform::Ref<ICameraController> controller,
                   platform::Ref<CameraBounds> bounds);

    void ActivateMovement(bool activateMovement) { canMoveCamera = activateMovement; }

    void OnWake() override { Detach(Begin()); }
    void OnDisable() override;

private:
    platform::Task<> Begin();
    void OnPressed(const Input::Gestures::SwipeInput& swipe);
    void OnDragged(const Input::Gestures::SwipeInput& swipe);
    void OnReleased(const Input::Gestures::SwipeInput& swipe);

    float CameraX() const { return cameraController->Camera()->Place().Position().x; }
    void RefreshTarget();
    void Move(float distance, float time, platform::Ease ease);

    float movementPadding = 0.1f;   // units; nearer than this to its target, the camera takes the next step
    float dragSpeed = 1;            // units for a drag across the whole screen
    float dragTimeToTarget = 0.5f;  // seconds
    platform::Ease dragEasing = platform::Ease::Unset;
    platform::Ease swipeEasing = platform::Ease::Unset;
    float fastSwipeVelocity = 0.5f;  // pixels a sample; slower releases are no flings
    float swipeVelocityScalar = 2;   // units for each pixel a sample
    float swipeTimeToTarget = 0.5f;  // seconds
    bool canMoveCamera = true;

    platform::Ref<Input::InputReader> inputReader;
    platform::Ref<ICameraController> cameraController;
    platform::Ref<CameraBounds> cameraBounds;

    bool inputHeld = false;
    float movementTarget = 0;  // the x that its own last move goes to
    platform::Tween move;
    std::vector<platform::Subscription> subscriptions;

    BOOST_DESCRIBE_CLASS(CameraDragMovement, (platform::Behaviour), (Construct, ActivateMovement), (),
                         (movementPadding, dragSpeed, dragTimeToTarget, dragEasing, swipeEasing,
                          fastSwipeVelocity, swipeVelocityScalar, swipeTimeToTarget, canMoveCamera))
    friend void Mark(platform::Marks<CameraDragMovement>& marks);
};

}  // namespace Olm_Core::EnvCore::CameraControl
