#include "presentation/input/ActiveGesture.h"

#include <algorithm>

#include "platform/drawing/Screen.h"

namespace Fenn::Input::Gestures {

using platform::Vector2;

static constexpr size_t mostLastPoints = 5;

static Vector2 DirectionFrom(Vector2 from, Vector2 to) {
    return from == to ? Vector2() : (to - from).Normalised();
}

// In pixels of a screen 800 high: a sharper one forgives as much.
static Vector2 Way(Vector2 from, Vector2 to) {
    return (to - from) / platform::The<platform::Screen>().Scale();
}

ActiveGesture::ActiveGesture(int32_t inputId, Vector2 position, double time)
    : inputId(inputId), startTime(time), endTime(time), startPosition(position), endPosition(position) {
    lastPoints.reserve(mostLastPoints + 1);
}

void ActiveGesture::SubmitPoint(Vector2 position, double time) {
    endTime = time;
    if (position == endPosition) return;

    ++samples;
    accumulatedNormalized += DirectionFrom(endPosition, position);
    travelDistance += Way(endPosition, position).Length();
    reach = std::max(reach, Way(startPosition, position).Length());
    previousPosition = endPosition;
    endPosition = position;
    sameness = Dot(DirectionFrom(startPosition, position), accumulatedNormalized / float(samples - 1));

    lastPoints.push_back(position);
    if (lastPoints.size() > mostLastPoints) lastPoints.erase(lastPoints.begin());
}

Vector2 ActiveGesture::AveragePositionChange() const {
    if (lastPoints.size() < 2) return {};
    return Way(lastPoints.front(), lastPoints.back()) / float(lastPoints.size() - 1);
}

SwipeInput ActiveGesture::AsSwipe() const {
    return {.InputId = inputId,
            .StartPosition = startPosition,
            .PreviousPosition = previousPosition,
            .EndPosition = endPosition,
            .SwipeDirection = DirectionFrom(startPosition, endPosition),
            .SwipeVelocity = Duration() > 0 ? float(travelDistance / Duration()) : 0,
            .TravelDistance = travelDistance,
            .SwipeDuration = Duration(),
            .SwipeSameness = sameness,
            .AveragePositionChange = AveragePositionChange()};
}

TapInput ActiveGesture::AsTap() const {
    return {.PressPosition = startPosition,
            .ReleasePosition = endPosition,
            .TapDuration = Duration(),
            .TapDrift = travelDistance,
            .TimeStamp = endTime,
            .InputId = inputId};
}

}  // namespace Fenn::Input::Gestures
