// What a sticker does when the child lets it go and nobody has taken it.

#include "platform/physics/Physics.h"
#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox::Stickers {

using Then = Components::StickerAnimations::Then;

// The outcomes are tried in order: a zone's hold leaves the sticker where it is, then a pile, then
// a drop below a neighbour, and last the floor. DoStack() has to come first because it also
// forgets the candidates gathered during the drag.
void Sticker::Released(std::function<void(Sticker&)> callback) {
    dragStarted = inTray = false;
    stickerAnimations->FinishDrag(Then::CurrentEvent);
    stickerAudio->FinishDrag();
    if (!heldByZone) {
        Ref<Sticker> neighbour;
        if (stacking && stacking->DoStack()) {
            ToggleRigidBody(false);
            stickerAnimations->Stack(stacking->StackPoint(), [this] { StackFinished(); });
        } else if ((neighbour = FindIntersecting()) && !FarFromBottom(*neighbour)) {
            ToggleRigidBody(true);
            droppingRoutine = StartRoutine(DropBelow(neighbour));
        } else {
            CheckInFloor();
        }
    }
    released.Raise(*this);
    if (callback) callback(*this);
    // Cleared after the listeners and the callback, so the flag is still true while they run, and
    // the trigger handlers go on treating the sticker as dragged until then.
    active = false;
    if (stacking) stacking->StackSelected(false);
}

// Collisions come back in either case. Off the floor nothing else happens here, and the fall is
// ended later by the trigger handlers or by ScaleWhileFalling().
void Sticker::CheckInFloor() {
    constexpr float reach = 0.1f;
    const bool isOnFloor = !The<Physics>().HitsInCircle(Place().Position().XY(), reach, floorLayer).empty();
    ToggleCollisions(true);
    if (!isOnFloor) return;
    ToggleRigidBody(false);
    Land();
}

// The floor's trigger ends a fall. Where there is none, the height of its front does.
Routine Sticker::ScaleWhileFalling() {
    co_await NextFrame();
    for (; IsFalling(); co_await NextFrame()) {
        perspectiveScaling->LerpScale();
        const Vector3 place = Place().Position();
        // The continue still waits for the next frame, since the wait is the loop's own step.
        if (inTray || IsDropping() || place.y > minHeight) continue;
        // A sticker that touches no floor is lifted to the limit: with minHeight at -3, one found
        // at -3.4 is put at -3. One that touches the floor keeps its height.
        if (!stickerCollider || !stickerCollider->Touches(floorLayer)) SetPosition({place.x, minHeight});
        EnteredFloor();
    }
}

bool Sticker::MeetsFloor(const platform::Collider& other) const {
    return floorLayer.Has(other.Object().Layer()) && !moveTween.IsRunning() && !IsDropping();
}

void Sticker::OnTriggerEnter(platform::Collider& other) {
    // Asked before the early return because CanStack() also remembers the candidate. During a drag
    // the method goes no further than that, and DoStack() later lives on what was gathered here.
    const bool isCandidate = stacking && stacking->CanStack(other);
    if (heldByZone || active || isCandidate || blockPlacedEvents) return;
    if (!(stacking && stacking->StickerBelow()) && MeetsFloor(other)) EnteredFloor();
}

void Sticker::OnTriggerStay(platform::Collider& other) {
    if (!IsFalling()) return;
    if (!inTray && Place().Position().y <= minHeight) {
        // Otherwise the old drop would run on to a Land() of its own.
        if (droppingRoutine) droppingRoutine->Stop();
        EnteredFloor();
    } else if (!heldByZone && !active && MeetsFloor(other)) {
        EnteredFloor();
    }
}

void Sticker::OnTriggerExit(platform::Collider& other) {
    // Matters only during a drag, as letting go empties the list in DoStack().
    if (active && !heldByZone && stacking) stacking->CancelStack(other);
}

// Can be reached from several places for one fall. While blockPlacedEvents is set the body is
// still stopped and the scale adjusted, but the landing is not announced again.
void Sticker::EnteredFloor() {
    const Ref<Sticker> neighbour = FindIntersecting();
    if (neighbour && !FarFromBottom(*neighbour)) {
        droppingRoutine = StartRoutine(DropBelow(neighbour));
        return;
    }
    ToggleRigidBody(false);
    perspectiveScaling->LerpScale();
    if (!blockPlacedEvents) Land();
}

// The sticker over whose foot it stands: the lowest of those around, or the bottom of its pile.
Ref<Sticker> Sticker::FindIntersecting() {
    // At most ten hits are looked at, and the sticker's own collider may be one of them.
    std::array<Hit, 10> hits;
    const Box own = Bounds();
    const size_t count = The<Physics>().HitsInBox(own.centre.XY(), own.Size().XY(), 0,
                                                  LayerMask::Only(Object().Layer()), hits);
    const platform::Collider* lowest = nullptr;
    float foot = INFINITY;
    for (const Hit& hit : std::span(hits.data(), count)) {
        if (hit.collider == stickerCollider.Get()) continue;
        const Ref<Sticker> sticker = StickerOf(*hit.collider);
        const float bottom = hit.collider->Bounds().Min().y;
        // On equal feet the one found first stays: of 1.0, 0.4 and 0.4 the second is kept.
        if ((sticker && sticker->HeldByZone()) || bottom >= foot) continue;
        lowest = hit.collider.Get();
        foot = bottom;
    }
    const Ref<Sticker> found = lowest ? StickerOf(*lowest) : nullptr;
    // In the air there is no neighbour, so a sticker let go above another simply falls.
    if (!found || !stickerCollider->Touches(floorLayer)) return {};
    Components::StickerStacking* const pile = found->Stacking();
    Sticker& bottom = pile ? pile->StackBottom() : *found;
    // The pile found may rest on this very sticker, which must not drop below itself.
    return &bottom == this ? nullptr : Ref<Sticker>(&bottom);
}

bool Sticker::FarFromBottom(const Sticker& other) const {
    constexpr float rounding = 1e-4f;
    return Bounds().Min().y - other.Bounds().Min().y > dropBelowHeight + rounding;
}

Routine Sticker::DropBelow(Ref<Sticker> other) {
    // Read once before the first wait, so the goal stays put if the neighbour moves. A foot at 0.6
    // and an offset of 0.1 give 0.5, and the fall lasts until the own foot is under that.
    const float end = other->Bounds().Min().y - dropBelowOffset;
    while (Bounds().Min().y >= end) {
        co_await NextFrame();
        perspectiveScaling->LerpScale();
    }
    ToggleRigidBody(false);
    perspectiveScaling->UpdateScale();
    Land();
}

void Sticker::Land() {
    Placed([this] { PlacedFinished(); });
    if (particles) particles->Placed();
    // Holds back further landings until a frame after PlacedFinished().
    blockPlacedEvents = true;
}

void Sticker::PlacedFinished() {
    if (!Object().IsActive()) return;
    SetIdleSorting();
    StartRoutine(EnablePlacedEvents());
}

void Sticker::StackFinished() {
    stickerAudio->Placed(StickerMoved::Yes);
    SetIdleSorting();
}

Routine Sticker::EnablePlacedEvents() {
    co_await NextFrame();
    blockPlacedEvents = false;
}

}  // namespace Fenn::Sandbox::Stickers
