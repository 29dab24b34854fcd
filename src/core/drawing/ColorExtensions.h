/*
 * Compares two colours channel by channel, alpha included, with a strict limit: a tolerance of 2
 * accepts whole-number differences of 0 and 1, and a tolerance of 0 rejects even equal colours.
 */
#pragma once

#include <cmath>
#include <cstdlib>

#include "platform/base/Colour.h"

namespace Olm_Core::EnvCore::Utils::ColorExtensions {

// Whether each channel differs by less than the tolerance.
inline bool NearlyEqual(const Colour& a, const Colour& b, float tolerance) {
    return std::abs(a.r - b.r) < tolerance && std::abs(a.g - b.g) < tolerance &&
           std::abs(a.b - b.b) < tolerance && std::abs(a.a - b.a) < tolerance;
}
inline bool NearlyEqual(Colour32 a, Colour32 b, int tolerance) {
    // The subtraction happens in int, so 3 - 5 is -2 and does not wrap.
    return std::abs(a.r - b.r) < tolerance && std::abs(a.g - b.g) < tolerance &&
           std::abs(a.b - b.b) < tolerance && std::abs(a.a - b.a) < tolerance;
}

}  // namespace Olm_Core::EnvCore::Utils::ColorExtensions

namespace Fenn::Foundation::ColorExtensions {

using namespace Olm_Core::EnvCore::Utils::ColorExtensions;

}  // namespace Fenn::Foundation::ColorExtensions
