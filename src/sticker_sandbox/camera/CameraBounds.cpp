#include "sticker_sandbox/camera/CameraBounds.h"

PLATFORM_REGISTER(Fenn::Sandbox::Camera::Bounds)
PLATFORM_REGISTER(Fenn::Sandbox::Camera::CameraBounds)

namespace Fenn::Sandbox::Camera {

void Bounds::Edge::Set(bool isReachedNow) {
    if (std::exchange(isReached, isReachedNow) != isReachedNow) changed.Raise(isReachedNow);
}

// A view that is wider than the world stays in its middle.
static float Within(float low, float value, float high) {
    return low > high ? (low + high) / 2 : std::clamp(value, low, high);
}

Vector2 Bounds::CheckExtent(Vector2 position) {
    CheckExtentEvents(position);
    return {Within(Left(), position.x, Right()), Within(Bottom(), position.y, Top())};
}

void Bounds::CheckExtentEvents(Vector2 position) {
    rightEdge.Set(position.x >= right);
    leftEdge.Set(position.x <= left);
    topEdge.Set(position.y >= top);
    bottomEdge.Set(position.y <= bottom);
}

void CameraBounds::CheckExtentEvents(Vector2 position) {
    const Vector2 half = camera->Extents();
    Bounds::CheckExtentEvents(
        {position.x + (position.x > 0 ? half.x : -half.x), position.y + (position.y > 0 ? half.y : -half.y)});
}

}  // namespace Fenn::Sandbox::Camera
