#include "platform/base/Maths.h"
#include "sticker_sandbox/balloons/Balloon.h"

namespace Varrow::Tindle {

void Balloon::MovementBehavior::Init(Ref<Sticker> parent, Balloon& balloon) {
    Unsubscribe();
    _balloon = &balloon;
    _parent = parent;
    _isDragged = false;
    _prevPosition = Anchor();
    Subscribe();
    SceneObject& sticker = balloon._sticker->Object();
    sticker.SetParent(balloon.initialParent.Get());
    sticker.MoveFirst();
    GoToRest(attachDuration);
    balloon.ready.Raise(balloon);
}

void Balloon::MovementBehavior::Dispose() {
    Unsubscribe();
    _rotationTween.Kill();
    _balloon = nullptr;
}

void Balloon::MovementBehavior::Subscribe() {
    if (!_parent) return;
    Balloon* const owner = _balloon.Get();
    hearing = {_parent->OnDragStarted().Add(owner, [this](Sticker&, Vector2) { OnParentDragStarted(); }),
               _parent->OnDrag().Add(owner, [this](Sticker&) { OnParentDragged(); }),
               _parent->OnRelease().Add(owner, [this](Sticker&) { OnParentReleased(); })};
}

void Balloon::MovementBehavior::Unsubscribe() {
    for (Subscription& each : hearing) each.End();
}

Vector3 Balloon::MovementBehavior::Anchor() const {
    return (_balloon->attachPoint ? _balloon->attachPoint->Position() : _prevPosition - offset) + offset;
}

Vector3 Balloon::MovementBehavior::RestPosition() const {
    const Vector3 wanted = _balloon->targetPosition;
    return wanted != Vector3() ? wanted : Anchor() + Vector3(0, _balloon->ropeLength, 0);
}

void Balloon::MovementBehavior::UpdatePosition(Vector3 position, Reposition reposition) {
    if (!_balloon) return;
    _balloon->targetPosition = position;
    if (reposition == Reposition::Now && !_isDragged) GoToRest(idleTransitionTime);
}

void Balloon::MovementBehavior::GoToRest(float seconds) {
    _rotationTween.Kill();
    Transform& place = _balloon->_sticker->Place();
    KillTweens(place);
    MoveTo(place, RestPosition(), {.seconds = seconds, .ease = Ease::OutBack});
}

void Balloon::MovementBehavior::OnParentDragStarted() {
    KillTweens(_balloon->_sticker->Place());
    _balloon->idleAnimation.Stop();
}

void Balloon::MovementBehavior::OnParentReleased() {
    _isDragged = false;
    GoToRest(idleTransitionTime);
    _balloon->idleAnimation.Start();
}

void Balloon::MovementBehavior::OnParentDragged() {
    _isDragged = true;
    const float fraction = std::clamp(dragPower * The<Clock>().Delta(), 0.0f, 1.0f);
    const Vector3 rest = RestPosition(), anchor = Anchor();
    Transform& place = _balloon->_sticker->Place();
    place.SetPosition(MoveTowards(rest, Lerp(place.Position(), rest, fraction), _balloon->ropeLength));
    Tilt(anchor - std::exchange(_prevPosition, anchor), fraction);
}

void Balloon::MovementBehavior::Tilt(Vector3 delta, float fraction) {
    const Ref<Animator>& animator = _balloon->idleAnimation.GetAnimator();
    if (!animator) return;
    animator->SetEnabled(false);
    Transform& place = animator->Place();
    if (delta == Vector3()) {
        _rotationTween.Kill();
        const Vector3 now = place.LocalEulerAngles();
        const auto upright = [&](float angle) { return DeltaAngle(0, angle) * (1 - fraction); };
        return place.SetLocalEulerAngles({upright(now.x), upright(now.y), upright(now.z)});
    }
    const bool isMovingRight = delta.x > 0;
    const bool hasTurned = std::exchange(_isMovingRight, isMovingRight) != isMovingRight;
    if (_rotationTween.IsRunning() && !hasTurned) return;
    _rotationTween.Kill();
    _rotationTween = TurnTo(place, delta.x < 0 ? dragRotationMin : dragRotationMax, {.seconds = 1},
                            Turning::Shortest, Space::Local);
}

}  // namespace Varrow::Tindle
