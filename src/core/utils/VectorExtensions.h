/*
 * Converts vectors between two and three dimensions and to whole numbers, under two namespaces
 * with one implementation. Dropping to two dimensions loses z.
 */
#pragma once

#include "platform/base/Vectors.h"

namespace Olm_Core::EnvCore::Utils::VectorExtensions {

constexpr platform::Vector2 ToVector2(platform::Vector3 vector) { return vector.XY(); }
constexpr platform::Vector3 ToVector3(platform::Vector2 vector, float z = 0) { return {vector, z}; }

// Cut toward zero.
constexpr platform::Vector2Int ToVector2Int(platform::Vector2 vector) {
    // (1.7, -1.7) becomes (1, -1), not (1, -2).
    return {int(vector.x), int(vector.y)};
}

}  // namespace Olm_Core::EnvCore::Utils::VectorExtensions

namespace Fenn::Foundation::VectorExtensions {

using namespace Olm_Core::EnvCore::Utils::VectorExtensions;

}  // namespace Fenn::Foundation::VectorExtensions
