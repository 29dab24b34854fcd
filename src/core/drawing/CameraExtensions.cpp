#include "core/drawing/CameraExtensions.h"

#include "platform/objects/Transform.h"
#include "platform/runtime/Runtime.h"

namespace Olm_Core::EnvCore::Utils::CameraExtensions {

platform::Vector2 BoundsMin(const platform::Camera& camera) {
    return camera.Place().Position().XY() - camera.Extents();
}
platform::Vector2 BoundsMax(const platform::Camera& camera) {
    return camera.Place().Position().XY() + camera.Extents();
}

std::pair<float, float> XBounds(const platform::Camera& camera) {
    return {BoundsMin(camera).x, BoundsMax(camera).x};
}
std::pair<float, float> YBounds(const platform::Camera& camera) {
    return {BoundsMin(camera).y, BoundsMax(camera).y};
}

std::pair<float, float> XSafeBounds(const platform::Camera& camera) {
    const platform::Rect safe = platform::Runtime::Running().facts.SafeArea();
    return {camera.ScreenToWorld({safe.Min().x, 0}).x, camera.ScreenToWorld({safe.Max().x, 0}).x};
}
std::pair<float, float> YSafeBounds(const platform::Camera& camera) {
    const platform::Rect safe = platform::Runtime::Running().facts.SafeArea();
    return {camera.ScreenToWorld({0, safe.Min().y}).y, camera.ScreenToWorld({0, safe.Max().y}).y};
}

std::tuple<float, float, float, float> GetCameraWorldBounds(const platform::Camera& camera) {
    return std::tuple_cat(XBounds(camera), YBounds(camera));
}

}  // namespace Olm_Core::EnvCore::Utils::CameraExtensions
