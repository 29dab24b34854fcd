/*
 * Converts vectors between two and three dimensions and to whole numbers, with one set of
 * functions offered under three namespaces. A round trip through two dimensions loses z, which
 * comes back as 0 unless it is passed in.
 */
#pragma once

#include "platform/base/Vectors.h"

namespace Olm_Core::EnvCore::Utils::VectorExtensions {

constexpr Vector2 ToVector2(Vector3 vector) { return vector.XY(); }
constexpr Vector3 ToVector3(Vector2 vector, float z = 0) { return {vector, z}; }

// Cut toward zero.
constexpr Vector2Int ToVector2Int(Vector2 vector) { return {int(vector.x), int(vector.y)}; }

}  // namespace Olm_Core::EnvCore::Utils::VectorExtensions

namespace Fenn::Foundation::VectorExtensions {

using namespace Olm_Core::EnvCore::Utils::VectorExtensions;

}  // namespace Fenn::Foundation::VectorExtensions

namespace Varrow::Tindle::Shared::VectorExtensions {

using namespace Olm_Core::EnvCore::Utils::VectorExtensions;

}  // namespace Varrow::Tindle::Shared::VectorExtensions
