#pragma once

#include <tuple>
#include <utility>

#include "platform/drawing/Camera.h"

// What a camera shows, in world units, with and without what the screen's notches cover.

namespace Olm_Core::EnvCore::Utils::CameraExtensions {

inline Vector2 Extents(const Camera& camera) { return camera.Extents(); }
Vector2 BoundsMin(const Camera& camera);
Vector2 BoundsMax(const Camera& camera);

std::pair<float, float> XBounds(const Camera& camera);  // left, right
std::pair<float, float> YBounds(const Camera& camera);  // bottom, top
std::pair<float, float> XSafeBounds(const Camera& camera);
std::pair<float, float> YSafeBounds(const Camera& camera);

// left, right, bottom, top
std::tuple<float, float, float, float> GetCameraWorldBounds(const Camera& camera);

}  // namespace Olm_Core::EnvCore::Utils::CameraExtensions

namespace Fenn::Foundation::Camera::CameraExtensions {

using namespace Olm_Core::EnvCore::Utils::CameraExtensions;

}  // namespace Fenn::Foundation::Camera::CameraExtensions
