// How zones and characters take a sticker and give it back.

#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox::Stickers {

void Sticker::EnteredZone(bool updateSorting, int sortingOrder) {
    heldByZone = true;
    inTray = false;
    // Ends earlier moves before SnapTo starts its own; afterwards it would kill the new one.
    EndMoves();
    if (updateSorting) {
        idleSortingOrder = sortingOrder;
        SetIdleSorting();
    }
    ToggleRigidBody(false);
}

void Sticker::ExitZoneHold(ZoneExit exit) {
    // A sticker that no zone holds is left as it is, including its parent, so callers that need
    // more must do it themselves.
    if (!heldByZone) return;
    heldByZone = heldByCharacter = false;
    if (exit.resetSorting) idleSortingOrder = 0;
    if (exit.dropToFloor) ToggleRigidBody(true);
    ReturnToStickerParent();
}

void Sticker::ReturnToStickerParent() {
    if (!stickerParent || stickerParent == Object().Parent()) return;
    Object().SetParent(stickerParent.Get());
    Place().SetLocalRotation({});
}

void Sticker::CarrierGone() {
    ExitZoneHold();
    if (stacking) stacking->Unstack();
    // Repeated because ExitZoneHold returns early when no zone held the sticker.
    ReturnToStickerParent();
    EndMoves();
    SetIdleSorting();
    DropToFloor();
}

void Sticker::SnapTo(const Snap& snap) {
    EnteredZone(snap.updateSorting, snap.sortingOrder);
    // A sticker that is already there, or is to jump, completes within this call. Otherwise
    // MoveToPoint takes over and the callback waits for the end of the tween.
    if (snap.position != Place().Position()) {
        if (!snap.instant) return MoveToPoint(snap.position, snap);
        SetPosition(snap.position.XY());
    }
    if (snap.updateSorting) SetIdleSorting();
    if (snap.complete) snap.complete();
    if (particleOnZoneHold) particleOnZoneHold->EnteredZone();
}

void Sticker::SnapTo(Ref<Transform> target, const Snap& snap) {
    EnteredZone(true, snap.sortingOrder);
    if (target->Position() != Place().Position() && !snap.instant) return MoveToTarget(target, snap);
    SetPosition(target->Position().XY());
    SetIdleSorting();
    if (snap.complete) snap.complete();
}

void Sticker::MoveToPoint(Vector3 position, const Snap& snap) {
    if (stacking) stacking->Unstack();
    Vector3 target = AboveFloorsEdge(position.XY());
    const bool isLocal = snap.preserveWorldPosition && Object().Parent();
    // The edge is a world height, so the target is clamped before it becomes local. A local tween
    // then goes along with a parent that moves.
    if (isLocal) target = Object().Parent()->Place().PointToLocal(target);
    moveTween = MoveTo(Place(), target,
                       {.seconds = moveToTime,
                        .ease = moveToEase,
                        .onUpdate = [this] { perspectiveScaling->UpdateScale(); },
                        .onEnd =
                            [this, snap] {
                                MoveComplete(snap);
                                if (particleOnZoneHold) particleOnZoneHold->EnteredZone();
                            }},
                       isLocal ? Space::Local : Space::World);
}

void Sticker::MoveToTarget(Ref<Transform> target, const Snap& snap) {
    if (stacking) stacking->Unstack();
    const Vector2 start = Place().Position().XY();
    // The target is read anew at each step, so a moving hand is still met at the end. From x 0 to
    // a hand at 4, half way is 2; if the hand has gone on to 6, it is 3. When the target is gone
    // the sticker stays where it is.
    const auto follow = [this, target, start](float t) {
        if (!target) return;
        SetPosition(Lerp(start, target->Position().XY(), t));
        perspectiveScaling->UpdateScale();
    };
    moveTween = TweenValue(
        Place(), 0.0f, 1.0f, follow,
        {.seconds = moveToTime, .ease = moveToEase, .onEnd = [this, snap] { MoveComplete(snap); }});
}

void Sticker::MoveComplete(const Snap& snap) {
    // Emptied before the callback, so a move that the callback starts is not wiped out here.
    moveTween = {};
    perspectiveScaling->UpdateScale();
    if (snap.complete) snap.complete();
    // Follows the callback, so it also takes back an interact trigger set there.
    if (snap.interruptInteract) stickerAnimations->InterruptInteract();
    SetIdleSorting();
}

void Sticker::GivenToCharacter(Ref<Transform> handAttachPoint, Vector3 characterScale) {
    const float most = perspectiveScaling->MaxScaleIncrease();
    // Just x is compared with the limit: with a limit of 1.5, a character scale of 2 gives 1.5 on
    // all axes.
    Place().SetLocalScale(characterScale.x > most ? Vector3(most, most, most) : characterScale);
    const Vector3 scale = Place().Scale(), hand = handAttachPoint->Scale();
    Object().SetParent(&handAttachPoint->Object());
    // Divides by the hand's scale so that the sticker keeps its size under the new parent: 1.5 in
    // a hand of 0.5 becomes 3 locally. The hand's x and y scale must not be zero.
    Place().SetLocalScale({scale.x / hand.x, scale.y / hand.y, 1});
    Place().SetLocalPosition({0, Place().LocalPosition().y});
    Place().SetLocalRotation({});
}

void Sticker::LetGoOf() {
    StackParent()->Object().SetActive(true);  // a character may have hidden it
    ToggleCollisions(true);
    ExitZoneHold({.dropToFloor = true});
    // Comes after the return to the old parent, as the scale set until now was meant for the hand.
    perspectiveScaling->UpdateScale();
    // ExitZoneHold clears this too, but not when no zone held the sticker.
    heldByCharacter = false;
}

void Sticker::Placed(Components::StickerAnimations::AnimationComplete placeComplete) {
    stickerAnimations->Placed(std::move(placeComplete));
    stickerAudio->Placed(StickerMoved::Yes);
}

}  // namespace Fenn::Sandbox::Stickers
