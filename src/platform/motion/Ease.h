#pragma once

#include "platform/base/Describe.h"

namespace platform {

// How a value goes from its start to its end: In starts slowly, Out arrives slowly. What is unset is OutQuad,
// everywhere.
enum class Ease {
    Unset,
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
};
BOOST_DESCRIBE_ENUM(Ease, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic,
                    OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint,
                    InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InElastic, OutElastic,
                    InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce)

// How far an elastic ease swings past its end, and how long one swing takes.
struct Elasticity {
    float amplitude = 1;  // 1 or more
    float period = 0.3f;  // of the whole way
};

// 0 at t = 0 and 1 at t = 1; back and elastic ones go beyond both in between.
float Eased(Ease ease, float t, const Elasticity& elasticity = {});

}  // namespace platform
