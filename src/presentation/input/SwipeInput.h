#pragma once

#include <cstdint>

#include "platform/base/Vectors.h"

namespace Fenn::Input::Gestures {

// A contact as it stands at the moment of an event. Places are pixels of the screen, ways and speeds those of
// one that is 800 high.
struct SwipeInput {
    int32_t InputId = 0;
    platform::Vector2 StartPosition;
    platform::Vector2 PreviousPosition;       // (0, 0) at the press
    platform::Vector2 EndPosition;            // where it is now
    platform::Vector2 SwipeDirection;         // from start to end, of length 1 or 0
    float SwipeVelocity = 0;                  // pixels a second, along the path
    float TravelDistance = 0;                 // along the path
    double SwipeDuration = 0;                 // seconds
    float SwipeSameness = 0;                  // 1 for a straight stroke, less for a bent one, even below 0
    platform::Vector2 AveragePositionChange;  // from one to the next of its last five places
    bool EmptyInput = false;                  // it tells of no pointer: everything else is 0
};

// A contact that ended close to where it began.
struct TapInput {
    platform::Vector2 PressPosition;
    platform::Vector2 ReleasePosition;
    double TapDuration = 0;  // seconds
    float TapDrift = 0;      // pixels, along the path
    double TimeStamp = 0;    // of the release: seconds of the real clock
    int32_t InputId = 0;
};

}  // namespace Fenn::Input::Gestures

namespace Olm_Core::EnvCore::Input::Gestures {

using Fenn::Input::Gestures::SwipeInput;
using Fenn::Input::Gestures::TapInput;

}  // namespace Olm_Core::EnvCore::Input::Gestures
