/*
 * Moves a hand along a curve once, in a routine that `Play` starts and `Stop` ends. `Initialise`
 * stops a running routine before it swaps the curve, since `Follow` reads `curvePath` in each
 * frame.
 */
#include "engines/tracing/HandTutorial.h"

namespace Tindle::Tracing {

constexpr float rest = 0.3f;  // seconds at both ends of the way
constexpr float restOnPoint = 0.8f;

void HandTutorial::Initialise(Ref<CurvePath> curve) {
    Stop();
    curvePath = std::move(curve);
}

void HandTutorial::Play() {
    Stop();
    if (curvePath) anim = StartRoutine(Follow());
}

void HandTutorial::Stop() {
    handSprite->Object().SetActive(false);
    if (anim) anim->Stop();
    anim = nullptr;
}

Routine HandTutorial::Follow() {
    float distanceTravelled = 0;
    Place().SetPosition(curvePath->PointAt(0));
    co_await Delay(rest);
    handSprite->Object().SetActive(true);
    if (IsPoint(*curvePath)) {
        co_await Delay(restOnPoint);
        handSprite->Object().SetActive(false);
        co_return;
    }
    // `speed` must be above 0 for this to end. A curve of 4 units at speed 2 takes about 2
    // seconds, plus the rests.
    while (distanceTravelled < curvePath->Length()) {
        Place().SetPosition(curvePath->PointAt(distanceTravelled));
        distanceTravelled += speed * The<Clock>().Delta();
        co_await NextFrame();
    }
    co_await Delay(rest);
    handSprite->Object().SetActive(false);
}

}  // namespace Tindle::Tracing
