/*
 * Converts points between screen pixels, viewport fractions and the world for a camera without
 * perspective. The ways between screen and world lead through the viewport, and both directions
 * rest on Extents, so they stay each other's reverse on the plane z = 0 for a camera that looks
 * straight at it. A camera joins the shared Cameras in EnterService and leaves it in LeaveService;
 * the static lookups ask there.
 */
#include "platform/drawing/Camera.h"

#include "platform/description/Register.h"
#include "platform/drawing/Cameras.h"
#include "platform/drawing/Screen.h"
#include "platform/objects/SceneObject.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Camera)

namespace platform {

Ref<Camera> Camera::Main() { return The<Cameras>().Main(); }
Ref<Camera> Camera::Front() { return The<Cameras>().Front(); }
Ref<Camera> Camera::Drawing() { return The<Cameras>().Drawing(); }
Listeners<Camera&> Camera::AboutToDraw() { return The<Cameras>().AboutToDraw(); }

void Camera::EnterService() { The<Cameras>().Add(*this); }
void Camera::LeaveService() { The<Cameras>().Remove(*this); }

float Camera::Aspect() const { return The<Screen>().Aspect(); }
// An orthographicSize of 5 and an aspect of 1.6 give {8, 5}.
Vector2 Camera::Extents() const { return {orthographicSize * Aspect(), orthographicSize}; }

Vector3 Camera::ScreenToViewport(Vector3 screen) const {
    const Vector2Int size = The<Screen>().Size();
    return {screen.x / float(size.x), screen.y / float(size.y), screen.z};
}

Vector3 Camera::ViewportToScreen(Vector3 viewport) const {
    const Vector2Int size = The<Screen>().Size();
    return {viewport.x * float(size.x), viewport.y * float(size.y), viewport.z};
}

// The point of the camera's own plane that is seen there.
static Vector3 OnPlane(const Camera& camera, Vector3 viewport) {
    // Stretches 0 to 1 into -1 to 1 around the centre: with a half width of 8, a viewport x of
    // 0.75 lies 4 units to the right. The viewport's z is not used.
    const Vector2 across = Vector2{viewport.x * 2 - 1, viewport.y * 2 - 1} * camera.Extents();
    return camera.Place().Position() + camera.Place().Rotation() * Vector3(across);
}

Vector3 Camera::ViewportToWorld(Vector3 viewport) const { return OnPlane(*this, viewport).XY(); }

Vector3 Camera::WorldToViewport(Vector3 world) const {
    // Undoes the camera's position first and its rotation second, the reverse order of OnPlane. An
    // x of 4 with a half width of 8 gives 0.75 again.
    const Vector3 seen = Place().Rotation().Inverse() * (world - Place().Position());
    const Vector2 extents = Extents();
    return {(seen.x / extents.x + 1) / 2, (seen.y / extents.y + 1) / 2, seen.z};
}

Vector3 Camera::ScreenToWorld(Vector3 screen) const { return ViewportToWorld(ScreenToViewport(screen)); }
Vector3 Camera::WorldToScreen(Vector3 world) const { return ViewportToScreen(WorldToViewport(world)); }

Ray Camera::ScreenToRay(Vector2 screen) const {
    const Vector3 forward = Place().Forward();
    // The direction is the same for the whole screen; only the origin moves with the point.
    return {OnPlane(*this, ScreenToViewport(screen)) + forward * nearDistance, forward};
}

Matrix Camera::WorldToClip() const {
    const Vector2 extents = Extents();
    // Works from right to left: move the camera to the origin, undo its rotation, then divide by
    // the extents so that the edges land on -1 and 1. Scaling z by 0 flattens the depth.
    return Matrix::Scaling({1 / extents.x, 1 / extents.y, 0}) *
           Matrix::Placing({}, Place().Rotation().Inverse(), {1, 1, 1}) *
           Matrix::Translation(-Place().Position());
}

}  // namespace platform
