#pragma once

#include "core/Words.h"
#include "platform/base/Vectors.h"

namespace Smearcore {

// What a hit tells all tools, wherever it lies.
struct Stroke {
    bool preview = false;  // nothing of it stays
    int priority = 0;      // which paint lies above which
    float pressure = 1;    // how firmly the finger presses, 0 to 1
    Quaternion rotation = {};
    bool longPressed = false;
    bool clip = false;  // where it meets the hit before, it paints only once
    int seed = 0;       // of every choice by chance; each hit gets its own
};

}  // namespace Smearcore
