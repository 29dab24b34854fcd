// What a finger does with a sticker.

#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox::Stickers {

using Then = Components::StickerAnimations::Then;

void Sticker::Selected(Vector2 selectPoint) {
    // Done even for a sticker that is already active, so a new grip moves the offset while the
    // rest happens once.
    UpdateOffset(selectPoint);
    if (active) return;
    // Running tweens would go on writing the position against the finger, so they end before the
    // sticker is taken.
    EndMoves();
    ToggleRigidBody(false);
    active = true;
    SetInteractionSorting();
    if (stacking) {
        stacking->Clear();
        stacking->StackSelected(true);
    }
    interacted.Raise(*this);
    picked.Raise(*this);
}

void Sticker::ExternalDrag(Vector2 selectPoint) {
    // Moved first, so that Selected works out the offset from the new place.
    SetPosition(selectPoint);
    Selected(selectPoint);
    // Keeps the next Dragged from raising dragBegan a second time.
    dragStarted = true;
    dragBegan.Raise(*this, selectPoint);
}

void Sticker::DraggedFromTray() {
    Selected(Place().Position().XY());
    inTray = true;
}

void Sticker::Dragged(Vector2 position) {
    if (!active) {
        active = true;
        ToggleCollisions(false);
    }
    if (IsFalling()) ToggleRigidBody(false);
    if (!dragStarted) dragBegan.Raise(*this, position);
    if (dragMovementBlocked) return SetIdleSorting();

    // Below minHeight a sticker is held at the edge unless it is still in the tray: with an edge
    // of -2, a y of -3 becomes -2.
    const Vector2 target = AboveFloorsEdge(position + dragOffset);
    if (std::exchange(dragStarted, true)) {
        stickerAnimations->UpdateDrag(target.x);
    } else {
        stickerAnimations->StartDrag();
        stickerAudio->StartDrag();
    }
    if (stacking) stacking->Unstack();
    // Fed before the early return below, because a finger at rest must also count as slow.
    stickerAudio->Drag(target);

    const Vector3 now = Place().Position();
    if (now.x == target.x && now.y == target.y && now.z == 0) return;
    dragged.Raise(*this);
    SetPosition(target);
    // Once over the edge the sticker has left the tray, and from the next call on it cannot go
    // back below.
    if (target.y >= minHeight) inTray = false;
    perspectiveScaling->UpdateScale();
}

Vector2 Sticker::AboveFloorsEdge(Vector2 position) const {
    return {position.x, inTray ? position.y : std::max(position.y, minHeight)};
}

void Sticker::Deselected() {
    active = dragStarted = false;
    stickerAnimations->FinishDrag(Then::CurrentEvent);
    if (IsDropping()) return;
    SetIdleSorting();
    if (stacking) stacking->StackSelected(false);
}

// Leaves the sticker active. As the animation's drag is over after this, a later Deselected does
// not bring the song's event back.
void Sticker::FinishDrag() {
    dragStarted = false;
    stickerAnimations->FinishDrag(Then::Nothing);
}

void Sticker::Tapped() {
    if (heldByZone) return;
    stickerAnimations->SetInteract(1);
    // Sounds like a placing, but StickerMoved::No keeps it out of the count of moves.
    stickerAudio->Placed(StickerMoved::No);
}

// Whatever it was doing by itself stops where it is.
void Sticker::EndMoves() {
    KillTweens(Place());
    if (droppingRoutine) droppingRoutine->Stop();
    // Clears the flags that the killed hops would have cleared when they landed.
    stickerAnimations->HopsEnded();
    blockPlacedEvents = false;
}

void Sticker::ToggleCollisions(bool enabled) {
    if (stickerCollider) stickerCollider->SetEnabled(enabled);
    ToggleRigidBody(enabled);
}

void Sticker::ToggleRigidBody(bool enabled) {
    rBody->SetType(enabled ? Body::Type::Dynamic : Body::Type::Kinematic);
    rBody->SetSpin(0);
    // Old speed is dropped both ways, so a released sticker starts its fall from rest.
    rBody->SetVelocity({});
    rBody->SetGravityScale(enabled ? 1 : 0);
    // One routine follows the fall; enabling the body again while it runs does not start another.
    if (enabled && !(fallingRoutine && fallingRoutine->IsRunning()))
        fallingRoutine = StartRoutine(ScaleWhileFalling());
}

}  // namespace Fenn::Sandbox::Stickers
