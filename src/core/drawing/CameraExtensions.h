#pragma once

#include <tuple>
#include <utility>

#include "platform/drawing/Camera.h"

// What a camera shows, in world units, with and without what the screen's notches cover.

namespace Olm_Core::EnvCore::Utils::CameraExtensions {

inline platform::Vector2 Extents(const platform::Camera& camera) { return camera.Extents(); }
platform::Vector2 BoundsMin(const platform::Camera& camera);
platform::Vector2 BoundsMax(const platform::Camera& camera);

std::pair<float, float> XBounds(const platform::Camera& camera);  // left, right
std::pair<float, float> YBounds(const platform::Camera& camera);  // bottom, top
std::pair<float, float> XSafeBounds(const platform::Camera& camera);
std::pair<float, float> YSafeBounds(const platform::Camera& camera);

// left, right, bottom, top
std::tuple<float, float, float, float> GetCameraWorldBounds(const platform::Camera& camera);

}  // namespace Olm_Core::EnvCore::Utils::CameraExtensions

namespace Fenn::Foundation::Camera::CameraExtensions {

using namespace Olm_Core::EnvCore::Utils::CameraExtensions;

}  // namespace Fenn::Foundation::Camera::CameraExtensions
