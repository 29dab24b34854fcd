#include "sticker_sandbox/zones/SandboxZone.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::SandboxZone)

namespace Fenn::Sandbox::Zones {

void SandboxZone::OnWake() {
    if (!objectCollider) objectCollider = Object().Find<Collider>();
    if (objectCollider) objectCollider->SetTrigger(true);
    animatorChanger = Object().Find<ZoneAnimatorChanger>();
}

void SandboxZone::OnEnable() {
    InteractsWithSticker::OnEnable();
    if (stickerInput) HearWhileEnabled(stickerInput->StickerReleased(), &SandboxZone::OnStickerReleased);
    if (inputReader)
        HearWhileEnabled(inputReader->Released(), [this](const auto&) { recentlyReleased = true; });
    if (stickerManager)
        HearWhileEnabled(stickerManager->StickerDespawned(), &SandboxZone::OnStickerDespawned);
}

void SandboxZone::OnUpdate() {
    if (onlyActivateOnRelease || !insideZone || hasActivated || recentlyReleased) return;
    activateCount -= The<Clock>().Delta();
    if (activateCount <= 0) ActivateOnSticker();
}

bool SandboxZone::HasInteractableStickers() const {
    return interactWithEverything || InteractsWithSticker::HasInteractableStickers();
}

bool SandboxZone::CheckInteractable() const {
    return interactWithEverything || InteractsWithSticker::CheckInteractable();
}

bool SandboxZone::WasReleased() const {
    return recentlyReleased && !(stickerInput && stickerInput->Holds(lastInteracted));
}

bool SandboxZone::LetIn(Collider& other) {
    if (!CanInteractWith(other)) return false;
    insideZone = CheckInteractable() ? lastInteracted : nullptr;
    if (!insideZone) return false;
    activateCount = activateTime;
    return true;
}

void SandboxZone::ProcessStickerEnter(Collider& other) {
    if (LetIn(other) && WasReleased()) ActivateOnSticker();
}

void SandboxZone::ProcessStickerStay(Collider& other) {
    if (!insideZone) ProcessStickerEnter(other);
}

void SandboxZone::ProcessStickerExit(Collider& other) {
    if (!insideZone || insideZone->Collider().Get() != &other) return;
    insideZone = nullptr;
    hasActivated = false;
}

void SandboxZone::OnStickerReleased(Sticker& sticker) {
    recentlyReleased = true;
    if (insideZone == &sticker) ActivateOnSticker();
}

void SandboxZone::ActivateOnSticker() {
    if (!lastInteracted || std::exchange(hasActivated, true) || FarFromZone()) return;
    onZoneActivated.Raise(lastInteracted);
    if (onlyActivateOnRelease && animatorChanger && insideZone) animatorChanger->UpdateAnimation(*insideZone);
}

bool SandboxZone::FarFromZone(const Sticker& sticker) const {
    if (maxInteractDistance <= 0 || !objectCollider) return false;
    const Vector2 probe = (distanceFromBottom ? sticker.Place().Position() : sticker.CentrePoint()).XY();
    return maxInteractDistance < Distance(objectCollider->ClosestPoint(probe), probe);
}

void SandboxZone::OnStickerInteracted(Sticker& sticker) {
    const SceneObject& picked = sticker.Object();
    const bool isCarrier = &picked == &Object() || &picked == Object().Parent();
    if (isCarrier && lastInteracted && animatorChanger && animatorChanger->Release(*lastInteracted))
        StartRoutine(CheckShouldDrop(lastInteracted));

    InteractsWithSticker::OnStickerInteracted(sticker);
    hasActivated = recentlyReleased = false;
    if (animatorChanger) animatorChanger->Release(sticker);
    if ((!insideZone && !_ignoreInsideZoneCondition) || insideZone == &sticker) return;
    insideZone = nullptr;
    onStickerRemoved.Raise(&sticker);
}

void SandboxZone::OnStickerDespawned(Sticker& sticker) {
    if (lastInteracted == &sticker) lastInteracted = nullptr;
    if (insideZone == &sticker) insideZone = nullptr;
}

Routine SandboxZone::CheckShouldDrop(Ref<Sticker> sticker) {
    co_await NextFrame();
    if (sticker && !sticker->Animations().IsDragging()) sticker->DropToFloor();
}

std::vector<Ref<Sticker>> SandboxZone::StickersInside() const {
    std::vector<Ref<Sticker>> inside;
    if (!objectCollider) return inside;
    const Box area = objectCollider->Bounds();
    for (const Hit& hit : The<Physics>().HitsInBox(area.centre.XY(), area.Size().XY(), 0))
        if (const Ref<Sticker> sticker = Stickers::StickerOf(*hit.collider)) inside.push_back(sticker);
    return inside;
}

}  // namespace Fenn::Sandbox::Zones
