/*
 * Turns the values set on the component into one tween of its own transform, and keeps the handle
 * so that playing again can finish the last one first.
 */
#include "platform/motion/TweenPlayer.h"

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"

PLATFORM_REGISTER(platform::TweenPlayer)

namespace platform {

void TweenPlayer::EnterService() {
    if (playsAtOnce && !tween.IsRunning()) Play();
}

void TweenPlayer::Play() {
    // Has to come before `Start`, which reads the current place: otherwise a second call halfway
    // would set out from there and miss the full distance. An endless tween is only stopped where
    // it stands.
    tween.Complete();
    tween = Start(
        {.seconds = seconds, .ease = ease, .delay = delay, .rounds = rounds, .backAndForth = backAndForth});
}

Tween TweenPlayer::Start(const TweenPlan& plan) const {
    Transform& place = Place();
    switch (does) {
        case Does::Move:
            return MoveTo(place, place.LocalPosition() + by, plan, Space::Local);
        case Does::Turn:
            return TurnTo(place, by, plan, Turning::AddedLocalAxes);
        case Does::Scale:
            return ScaleTo(place, place.LocalScale() * by, plan);
        case Does::Hop:
            break;
    }
    return JumpTo(place, place.Position() + Vector3{by.x, 0, by.z}, {.height = by.y}, plan);
}

}  // namespace platform
