#pragma once

#include "platform/motion/Tween.h"
#include "presentation/input/InputReader.h"
#include "sticker_sandbox/camera/CameraBounds.h"

namespace Fenn::Sandbox::Camera {

// Moves a scene's view sideways: after a finger that drags or flings the scene, by steps, after a sticker,
// and on and on while one is held at the screen's edge. All of them change one target, to which the camera
// glides.
//
// It stands on the camera's own object.
class CameraController : public Behaviour {
public:
    CameraBounds& GetBounds() { return bounds; }
    float SlowEdgeDragPercentage() const { return slowEdgeDragPercentage; }
    float FastEdgeDragPercentage() const { return fastEdgeDragPercentage; }
    float TargetDistance() const { return std::abs(CameraX() - movementTarget); }

    // Of the world.
    float LeftEdge() const { return bounds.Left() - bounds.CameraWidth() / 2; }
    float RightEdge() const { return bounds.Right() + bounds.CameraWidth() / 2; }

    Vector2 ScreenToWorld(Vector2 screenPosition) const;

    // By some of the segments into which its way is divided; -1 to the left, 1 to the right. Ignored while it
    // is still under way.
    void MoveCamera(int direction, int segments = 1);
    void FollowTarget(Ref<Transform> target, float movementTime);

    void ToggleMovement(bool active) { canMove = active; }  // off: nothing moves it

    // On while a sticker is held: the finger then scrolls at the edges only.
    void ToggleEdgeDragging(bool enable);

    void OnWake() override;
    void OnEnable() override;
    void OnStart() override;
    void OnUpdate() override;

protected:
    void OnDataLoaded() override;

private:
    using SwipeInput = Input::Gestures::SwipeInput;
    void OnDrag(const SwipeInput& swipe);
    void OnRelease(const SwipeInput& swipe);
    void EdgeDrag(const SwipeInput& swipe);

    float CameraX() const { return targetCamera->Place().Position().x; }
    void DoMove(float distance, float timeToTarget, Ease ease);
    void GlideTo(float x, float time, Ease ease);

    Ref<platform::Camera> targetCamera;  // none: the main one
    float movementPadding = 0.1f;        // units from its target, under which it takes the next order
    Ease dragEasing = Ease::Unset;
    float segments = 1;
    float segmentTimeToTarget = 0.5f;  // seconds, as all times
    float dragSpeed = 1;               // units for a drag across the whole screen
    float dragTimeToTarget = 0.5f;
    float fastSwipeVelocity = 0.5f;  // pixels a sample; slower releases are no flings
    Ease swipeEasing = Ease::Unset;
    float swipeTimeToTarget = 0.5f;
    float swipeVelocityScalar = 2;  // units for each pixel a sample
    float slowEdgeDragSpeed = 1;    // units a frame
    float fastEdgeDragSpeed = 1;
    float edgeDragTimeToTarget = 0.5f;
    float slowEdgeDragPercentage = 0.8f;  // 0, the middle of the screen, to 1, its edge
    float fastEdgeDragPercentage = 0.9f;
    Ease edgeDragEasing = Ease::Unset;
    CameraBounds bounds;
    Service<Input::InputReader> inputReader;

    float segmentAmount = 0;  // units
    float movementTarget = 0;
    Tween cameraMove;
    bool canMove = true;
    bool edgeDragging = false;
    std::optional<SwipeInput> lastSwipeInput;  // while the finger is down

    BOOST_DESCRIBE_CLASS(CameraController, (Behaviour), (ToggleMovement), (),
                         (targetCamera, movementPadding, dragEasing, segments, segmentTimeToTarget, dragSpeed,
                          dragTimeToTarget, fastSwipeVelocity, swipeEasing, swipeTimeToTarget,
                          swipeVelocityScalar, slowEdgeDragSpeed, fastEdgeDragSpeed, edgeDragTimeToTarget,
                          slowEdgeDragPercentage, fastEdgeDragPercentage, edgeDragEasing, bounds,
                          inputReader))
};

}  // namespace Fenn::Sandbox::Camera
