#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

#include "platform/base/Vectors.h"

namespace platform {

constexpr float ToRadians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }
constexpr float ToDegrees(float radians) { return radians * 180 / std::numbers::pi_v<float>; }

// Differ by less than a millionth of the larger, or by next to nothing.
bool IsNear(float a, float b);

template <class T>
constexpr T Lerp(const T& a, const T& b, float t) {
    return a + (b - a) * t;
}

// Where `value` lies between a and b, 0 to 1; 0 for an empty range.
constexpr float InverseLerp(float a, float b, float value) {
    return a == b ? 0 : std::clamp((value - a) / (b - a), 0.0f, 1.0f);
}

// Linear, and not clamped.
constexpr float Remap(float value, float from1, float to1, float from2, float to2) {
    return from2 + (value - from1) / (to1 - from1) * (to2 - from2);
}

// Wraps into 0 … length.
inline float Repeat(float value, float length) { return value - std::floor(value / length) * length; }

// Halves go to the even neighbour.
inline float RoundHalfToEven(float value) { return std::nearbyint(value); }

// The shortest way round, -180 to 180.
inline float DeltaAngle(float from, float to) {
    const float delta = Repeat(to - from, 360);
    return delta > 180 ? delta - 360 : delta;
}

// At most `step` nearer, never past it.
float MoveTowards(float from, float to, float step);
Vector2 MoveTowards(Vector2 from, Vector2 to, float step);
Vector3 MoveTowards(Vector3 from, Vector3 to, float step);

// A critically damped spring: reaches `to` in about `smoothTime` seconds without swinging past. `velocity` is
// kept by the caller from step to step.
float SmoothDamp(float from, float to, float& velocity, float smoothTime, float seconds,
                 float maxSpeed = INFINITY);
Vector3 SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float seconds,
                   float maxSpeed = INFINITY);

// Between b and c, at t from 0 to 1.
Vector3 CatmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t);

// A value over time, drawn through keys.
struct Curve {
    struct Key {
        float time = 0;
        float value = 0;
        float inSlope = 0;
        float outSlope = 0;

        BOOST_DESCRIBE_CLASS(Key, (), (time, value, inSlope, outSlope), (), ())
    };

    std::vector<Key> keys;

    static Curve Linear(float startTime, float start, float endTime, float end);
    static Curve EaseInOut(float startTime, float start, float endTime, float end) {
        return {{{.time = startTime, .value = start}, {.time = endTime, .value = end}}};
    }

    float At(float time) const;  // holds its first and last value outside
    float Length() const { return keys.empty() ? 0 : keys.back().time; }

    BOOST_DESCRIBE_CLASS(Curve, (), (keys), (), ())
};

}  // namespace platform
