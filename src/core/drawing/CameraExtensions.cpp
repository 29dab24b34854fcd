/*
 * Works out the edges of a camera's view in world units. The full bounds are its position minus
 * and plus its extents, and the pair and tuple forms build on these. The safe bounds instead
 * convert the edges of the screen's safe area through the camera.
 */
#include "core/drawing/CameraExtensions.h"

#include "platform/objects/Transform.h"
#include "platform/runtime/Runtime.h"

namespace Olm_Core::EnvCore::Utils::CameraExtensions {

// At (3, 1) with extents (5, 2), the view runs from (-2, -1) to (8, 3).
Vector2 BoundsMin(const Camera& camera) { return camera.Place().Position().XY() - camera.Extents(); }
Vector2 BoundsMax(const Camera& camera) { return camera.Place().Position().XY() + camera.Extents(); }

std::pair<float, float> XBounds(const Camera& camera) { return {BoundsMin(camera).x, BoundsMax(camera).x}; }
std::pair<float, float> YBounds(const Camera& camera) { return {BoundsMin(camera).y, BoundsMax(camera).y}; }

std::pair<float, float> XSafeBounds(const Camera& camera) {
    const Rect safe = The<Facts>().SafeArea();
    // Only x is kept, so the 0 for y is a filler.
    return {camera.ScreenToWorld({safe.Min().x, 0}).x, camera.ScreenToWorld({safe.Max().x, 0}).x};
}
std::pair<float, float> YSafeBounds(const Camera& camera) {
    const Rect safe = The<Facts>().SafeArea();
    return {camera.ScreenToWorld({0, safe.Min().y}).y, camera.ScreenToWorld({0, safe.Max().y}).y};
}

std::tuple<float, float, float, float> GetCameraWorldBounds(const Camera& camera) {
    return std::tuple_cat(XBounds(camera), YBounds(camera));
}

}  // namespace Olm_Core::EnvCore::Utils::CameraExtensions
