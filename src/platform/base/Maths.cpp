/*
 * Numeric helpers for comparing, stepping, smoothing and interpolating. They hold no state: the
 * spring's velocity stays with the caller, and the scalar spring runs through the vector one.
 * Curves are read between neighbouring keys, which must stand in order of time.
 */
#include "platform/base/Maths.h"

#include <limits>

namespace platform {

bool IsNear(float a, float b) {
    const float larger = std::max(std::abs(a), std::abs(b));
    // The second bound lets two zeros count as near, since the comparison is strict and the first
    // bound is then 0.
    return std::abs(b - a) < std::max(1e-6f * larger, 8 * std::numeric_limits<float>::denorm_min());
}

float MoveTowards(float from, float to, float step) {
    return std::abs(to - from) <= step ? to : from + std::copysign(step, to - from);
}

template <class Vector>
static Vector MoveVectorTowards(Vector from, Vector to, float step) {
    const Vector way = to - from;
    const float length = way.Length();
    // The test for zero keeps a negative step from dividing by a length of 0.
    return length <= step || length == 0 ? to : from + way * (step / length);
}

Vector2 MoveTowards(Vector2 from, Vector2 to, float step) { return MoveVectorTowards(from, to, step); }
Vector3 MoveTowards(Vector3 from, Vector3 to, float step) { return MoveVectorTowards(from, to, step); }

// From 0 to 10 at rest, with smoothTime 0.5 and seconds 0.1, stiffness is 4, x is 0.4 and decay
// about 0.67. Then way is -10 and pull -4, so the result is 10 - 14 * 0.67, about 0.6, and the
// velocity about 10.7.
Vector3 SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float seconds,
                   float maxSpeed) {
    if (seconds <= 0) return from;
    smoothTime = std::max(0.0001f, smoothTime);
    const float stiffness = 2 / smoothTime;
    const float x = stiffness * seconds;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);  // exp(-x), near enough

    Vector3 way = from - to;
    const float longest = maxSpeed * smoothTime;
    // Shortening the distance that the spring sees limits its speed: at maxSpeed 4 and smoothTime
    // 0.5 it is pulled as if `to` were at most 2 away.
    if (way.Length() > longest) way = way.Normalised() * longest;
    const Vector3 target = from - way;

    const Vector3 pull = (velocity + way * stiffness) * seconds;
    velocity = (velocity - pull * stiffness) * decay;
    const Vector3 result = target + (way + pull) * decay;
    // A positive product means that the step went past the real `to`; it then stops there, at
    // rest.
    if (Dot(to - from, result - to) <= 0) return result;
    velocity = {};
    return to;
}

float SmoothDamp(float from, float to, float& velocity, float smoothTime, float seconds, float maxSpeed) {
    Vector3 speed(velocity, 0);
    const float result = SmoothDamp(Vector3(from, 0), Vector3(to, 0), speed, smoothTime, seconds, maxSpeed).x;
    velocity = speed.x;
    return result;
}

// Passes through b at t = 0 and c at t = 1; a and d only shape the slopes, which is (c - a) / 2 at
// b.
Vector3 CatmullRom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) {
    return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) +
                   (3 * b - a - 3 * c + d) * (t * t * t));
}

Curve Curve::Linear(float startTime, float start, float endTime, float end) {
    // Two keys at the same time would divide by zero, so they get a flat slope.
    const float slope = endTime == startTime ? 0 : (end - start) / (endTime - startTime);
    return {{{startTime, start, slope, slope}, {endTime, end, slope, slope}}};
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return next->value;
    const Key& a = *(next - 1);
    if (next == keys.end()) return a.value;
    const Key& b = *next;

    const float span = b.time - a.time;
    // upper_bound puts `time` at or after a and before b, so the span is above zero.
    const float t = (time - a.time) / span;
    const float t2 = t * t, t3 = t2 * t;
    // Cubic Hermite form. Slopes are per unit of time, so the span scales them to t: Linear(0, 0,
    // 2, 10) at time 1 gives 1.25 + 5 - 1.25 = 5.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.outSlope +
           (3 * t2 - 2 * t3) * b.value + (t3 - t2) * span * b.inSlope;
}

}  // namespace platform
