/*
 * Turns a share of time, 0 to 1, into a share of the way. Eased settles the ends and the plain
 * cases, then finds the family and form of the ease by arithmetic on the enum. In holds one
 * formula per family, and the Out and InOut forms are mirrored or halved from it.
 */
#include "platform/motion/Ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace platform {

constexpr float pi = std::numbers::pi_v<float>;

// From the first ease of a family: its In form. Out is the same way seen from the end, InOut half of each.
static float In(Ease family, float t, const Elasticity& elasticity) {
    switch (family) {
        case Ease::InSine:
            return 1 - std::cos(t * pi / 2);
        case Ease::InQuad:
            return t * t;
        case Ease::InCubic:
            return t * t * t;
        case Ease::InQuart:
            return t * t * t * t;
        case Ease::InQuint:
            return t * t * t * t * t;
        case Ease::InExpo:
            return std::exp2(10 * (t - 1));
        case Ease::InCirc:
            return 1 - std::sqrt(std::max(0.0f, 1 - t * t));
        case Ease::InElastic: {
            // The asin below needs 1 / amplitude to be at most 1. Its angle makes the sine come to
            // 1 / amplitude at t = 1, so the whole ends at exactly 1.
            const float amplitude = std::max(1.0f, elasticity.amplitude);
            const float turn = 2 * pi / (elasticity.period > 0 ? elasticity.period : Elasticity().period);
            return amplitude * std::exp2(10 * (t - 1)) * std::sin((1 - t) * turn + std::asin(1 / amplitude));
        }
        case Ease::InBack: {
            // The value dips to about -0.1 near t = 0.42 and crosses 0 again near t = 0.63.
            constexpr float overshoot = 1.70158f;  // a tenth of the way
            return t * t * ((overshoot + 1) * t - overshoot);
        }
        case Ease::InBounce: {
            // Runs backwards from the end: x is 0 at t = 1 and 2.75 at t = 0. Each hop is a
            // parabola that touches 0 where the next one begins, at x = 1, 2 and 2.5.
            const float x = 2.75f * (1 - t);
            const auto hop = [x](float middle, float height) {
                return 1 - height - (x - middle) * (x - middle);
            };
            if (x < 1) return hop(0, 0);
            if (x < 2) return hop(1.5f, 0.75f);
            if (x < 2.5f) return hop(2.25f, 0.9375f);
            return hop(2.625f, 0.984375f);
        }
        default:
            return t;
    }
}

float Eased(Ease ease, float t, const Elasticity& elasticity) {
    // Also makes the ends exact where a formula is not: InExpo would give 2 to the power of -10 at
    // t = 0.
    if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
    if (ease == Ease::Unset || ease == Ease::OutQuad) return t * (2 - t);
    if (ease == Ease::Linear) return t;
    // Relies on the enum listing In, Out and InOut of each family in this order from InSine on.
    // InOutCubic is 8 places behind InSine; 8 % 3 is 2, so it is an InOut, and two steps back lies
    // InCubic.
    const int place = int(ease) - int(Ease::InSine);
    const Ease family = Ease(int(ease) - place % 3);
    switch (place % 3) {
        case 0:
            return In(family, t, elasticity);
        case 1:
            return 1 - In(family, 1 - t, elasticity);
        default:
            return t < 0.5f ? In(family, 2 * t, elasticity) / 2 : 1 - In(family, 2 - 2 * t, elasticity) / 2;
    }
}

}  // namespace platform
