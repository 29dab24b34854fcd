/*
 * Ties a balloon to the thing its sticker is snapped to, and lets it loose when the sticker is
 * selected again. OnStart finds the sticker and listens to it and to the snap zones. A snap of
 * this very sticker leads to AttachToObject, which starts the idle swing, the movement and the
 * sound, while OnLateUpdate draws the rope. Detach undoes this and also sets the state at the
 * start.
 */
#include "sticker_sandbox/balloons/Balloon.h"

#include "platform/motion/Sequence.h"
#include "platform/sound/AudioSource.h"
#include "sticker_sandbox/balloons/SnapZonesHolder.h"

PLATFORM_REGISTER(Varrow::Tindle::Balloon::IdleAnimation)
PLATFORM_REGISTER(Varrow::Tindle::Balloon::MovementBehavior)
PLATFORM_REGISTER(Varrow::Tindle::Balloon)

namespace Varrow::Tindle {

void Balloon::OnStart() {
    _sticker = Object().FindAbove<Sticker>();
    // Nothing is subscribed without a sticker, and the handlers that use it are never reached.
    if (!_sticker) return Log::Warning(Name() + " is a balloon on no sticker, and stays where it is.");
    initialParent = _sticker->Object().Parent();
    SetupLineRenderer();
    Hear(_sticker->OnSelected(), &Balloon::Selected);
    Hear(_sticker->OnSortingUpdated(), &Balloon::UpdateSorting);
    Detach();
    ResubscribeToEvents();
}

void Balloon::SetupLineRenderer() {
    lineRenderer = Object().Find<LineRenderer>();
    if (!lineRenderer) return;
    lineRenderer->SetWidths(ropeWidth, ropeWidth);
    lineRenderer->SetColours(ropeColor, ropeColor);
}

void Balloon::ResubscribeToEvents() {
    const Ref<SnapZonesHolder> holder = SnapZonesHolder::Instance();
    if (!holder) return;
    for (const auto& zone : holder->GetZones()) {
        if (!zone) continue;
        // Removed before it is added, because this runs at every selection, and a zone known
        // already would otherwise call twice for one snap.
        zone->OnStickerSnapped().Remove(this, &Balloon::OnStickerSnapped);
        zone->OnStickerSnapped().Add(this, &Balloon::OnStickerSnapped);
    }
}

void Balloon::Selected(Sticker&) {
    Detach();
    ResubscribeToEvents();  // there may be new zones
}

void Balloon::OnStickerSnapped(const Fenn::Sandbox::Zones::ZoneSlot& slot) {
    // A zone reports any sticker that fills it, so the slot is compared with the balloon's own.
    if (_sticker && slot.FilledBy() == _sticker && Object().IsActive()) AttachToObject(slot.SlotPosition());
}

void Balloon::AttachToObject(Ref<Transform> target) {
    // A second snap while attached changes nothing. Only Detach makes way for a new target.
    if (std::exchange(isAttached, true)) return;
    attachPoint = target;
    idleAnimation.Init(Object().Find<Animator>());
    movement.Init(target->Object().FindAbove<Sticker>(), *this);
    PlaySound();
}

// Needs _sticker, which it uses unchecked; that is why OnDisable asks first. attachPoint keeps its
// old value, and isAttached alone tells whether it counts.
void Balloon::Detach() {
    isAttached = false;
    targetPosition = {};
    if (lineRenderer) lineRenderer->SetEnabled(false);
    KillTweens(_sticker->Place());
    idleAnimation.Stop();
    movement.Dispose();
}

void Balloon::OnDisable() {
    if (_sticker) Detach();
}

void Balloon::OnLateUpdate() {
    if (!isAttached || !attachPoint || !lineRenderer) return;
    // Without a connect point of its own, the rope starts at the balloon itself.
    const Transform& top = ropeConnectPoint ? *ropeConnectPoint : Place();
    lineRenderer->SetPoints({top.Position(), attachPoint->Position()});
    // Only after the points are set, so that a rope just attached doesn't show its old line first.
    lineRenderer->SetEnabled(true);
}

// Past the sticker, or it would tell of its new order, and rise for ever.
void Balloon::UpdateSorting(Sticker& sticker) {
    const Ref<SortingGroup> group = sticker.Object().Find<SortingGroup>();
    // An order of 10 becomes 12, and only while attached.
    if (isAttached && group) group->SetSortingOrder(group->SortingOrder() + 2);
}

void Balloon::PlaySound() {
    const Ref<AudioSource> source = Object().Find<AudioSource>();
    if (source && source->Clip()) source->PlayOnce(source->Clip());
}

void Balloon::IdleAnimation::Init(Ref<Animator> animator) {
    if (!animator) return;
    _animator = animator;
    // The animator is off while the sequence runs, as both might turn the same transform. Stop
    // switches it on again.
    _animator->SetEnabled(false);
    _sequence.Kill();

    Transform& target = _animator->Place();
    const auto& children = _animator->Object().Children();
    // Parent, target and first child are all set straight, so that a pose left by the animator
    // doesn't tilt the swing.
    if (Transform* const parent = target.Parent()) parent->SetLocalRotation({});
    target.SetLocalRotation({});
    if (!children.empty()) children.front()->Place().SetLocalRotation({});

    const TweenPlan swing = {.seconds = duration, .ease = ease};
    // Goes to rotationMin, on to rotationMax and the same way back, until Stop kills it.
    _sequence = Sequence(target, {.rounds = endless, .backAndForth = true})
                    .Append(TurnTo(target, rotationMin, swing, Turning::Shortest, Space::Local))
                    .Append(TurnTo(target, rotationMax, swing, Turning::Shortest, Space::Local));
}

void Balloon::IdleAnimation::Stop() {
    _sequence.Kill();
    // Detach calls this from OnStart, before any Init, when there is no animator yet.
    if (_animator) _animator->SetEnabled(true);
}

}  // namespace Varrow::Tindle
