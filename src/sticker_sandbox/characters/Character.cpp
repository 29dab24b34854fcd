#include "sticker_sandbox/characters/Character.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Fenn::Sandbox::Characters::Character)

namespace Fenn::Sandbox::Characters {

void Character::OnWake() {
    InteractsWithSticker::OnWake();
    characterSticker = Object().Find<Sticker>();
    characterAnimations = Object().Find<CharacterAnimations>();
    if (!handAttachPoint) handAttachPoint = &Place();
    if (characterSticker && characterAnimations)
        characterAnimations->Init(characterSticker);
    else
        Log::Error(Name() + " needs a Sticker and CharacterAnimations to hold anything.");
}

void Character::OnEnable() {
    if (!characterSticker || !characterAnimations) return;
    InteractsWithSticker::OnEnable();
    HearWhileEnabled(inputReader->Released(), &Character::OnReleased);
    HearWhileEnabled(characterSticker->OnDragStarted(), &Character::CharacterDragStarted);
    if (stickerManager) HearWhileEnabled(stickerManager->StickerDespawned(), &Character::OnStickerDespawned);
}

std::shared_ptr<AnimationClip> Character::TryGetAnimation(const StickerData& held) const {
    for (const StickerAnimationReference& animation : held.CharacterAnimations())
        if (animation.StickerData() == characterSticker->Data().get()) return animation.AnimationClip();
    return nullptr;
}

bool Character::CheckInteractable() const {
    if (!lastInteracted || !lastInteracted->Data() || lastInteracted == characterSticker) return false;
    return InteractsWithSticker::CheckInteractable() || TryGetAnimation(*lastInteracted->Data());
}

void Character::OnStickerInteracted(Sticker& sticker) {
    StopFollowing();
    if (heldSticker && heldSticker != &sticker) return;
    lastInteracted = &sticker;
    if (!CheckInteractable()) {
        lastInteracted = nullptr;
        return;
    }
    following = sticker.OnDrag().Add(this, &Character::OnInteractedDragged);
    sticker.ToggleHoldableParticle(true);
    characterSticker->ToggleHoldableParticle(true);
}

void Character::StopFollowing() {
    following.End();
    const Ref<Sticker> sticker = std::exchange(lastInteracted, nullptr);
    if (!sticker) return;
    sticker->ToggleHoldableParticle(false);
    characterSticker->ToggleHoldableParticle(false);
}

void Character::OnInteractedDragged(Sticker& sticker) {
    if (characterSticker->HeldByZone() || sticker.HeldByZone() || heldSticker) return;
    const float distance = (characterSticker->CentrePoint() - sticker.Place().Position()).SquaredLength();
    const float reach = heldDistance * heldDistance;
    if (stickerInRange && distance > reach) {
        SetOutOfRange();
    } else if (!stickerInRange && distance < reach) {
        stickerInRange = true;
        characterAnimations->StickerInRange(*sticker.Data());
    }
}

void Character::SetOutOfRange() {
    stickerInRange = false;
    characterAnimations->StickerOutOfRange();
}

void Character::OnReleased(const SwipeInput& swipe) {
    if (!lastInteracted || IsNear(swipe.TravelDistance, 0)) return;
    const Ref<Sticker> sticker = lastInteracted;
    OnInteractedDragged(*sticker);  // a drag tells only where the sticker was a step before
    StopFollowing();
    if (heldSticker || !stickerInRange) return;
    const bool goesBackToTray = sticker->InTray();
    if (sticker->HeldByZone() || goesBackToTray) return SetOutOfRange();
    Take(*sticker);
}

void Character::Take(Sticker& sticker) {
    heldSticker = &sticker;
    watchingHeld = sticker.OnDragStarted().Add(this, &Character::OnHeldDragged);
    sticker.SnapTo(handAttachPoint, {.sortingOrder = heldSortingOrder,
                                     .interruptInteract = true,
                                     .complete = [character = Ref<Character>(this), taken = heldSticker] {
                                         if (character && taken && character->heldSticker == taken)
                                             character->SnappedToHand();
                                     }});
}

void Character::SnappedToHand() {
    heldSticker->EnterCharacterHold();
    if (auto clip = TryGetAnimation(*heldSticker->Data()))
        ShowByClip(std::move(clip));
    else
        heldSticker->GivenToCharacter(handAttachPoint, characterSticker->Place().LocalScale());
}

void Character::ShowByClip(std::shared_ptr<AnimationClip> clip) {
    playsClip = true;
    heldSticker->PlayPickedUpParticle();
    characterSticker->FinishDrag();
    characterSticker->BlockDragMovement(true);
    characterSticker->EnteredZone(false, 0);
    characterAnimations->PlayStickerHold(std::move(clip));
    StartRoutine(DeactivateVisualNextFrame(heldSticker));
}

Routine Character::DeactivateVisualNextFrame(Ref<Sticker> sticker) {
    co_await NextFrame();
    if (sticker && heldSticker == sticker) sticker->StackParent()->Object().SetActive(false);
}

void Character::HoldNothing() {
    watchingHeld.End();
    heldSticker = nullptr;
    stickerInRange = false;
    if (std::exchange(playsClip, false)) StartRoutine(UnblockDragNextFrame());
}

// Not earlier: the drag that has pulled the sticker out would move the character as well.
Routine Character::UnblockDragNextFrame() {
    co_await NextFrame();
    characterSticker->BlockDragMovement(false);
    characterSticker->ExitZoneHold({.dropToFloor = false, .resetSorting = false});
}

void Character::OnHeldDragged(Sticker& sticker, Vector2) {
    HoldNothing();
    sticker.LetGoOf();
    characterAnimations->StickerDraggedOff();
}

void Character::CharacterDragStarted(Sticker&, Vector2) {
    if (!heldSticker) return;
    if (playsClip) return stickerInput->DragStarted(*heldSticker);
    if (dynamic_cast<const Stickers::ImmovableSticker*>(characterSticker.Get())) return;
    const Ref<Sticker> sticker = heldSticker;
    HoldNothing();
    sticker->LetGoOf();
    characterAnimations->StickerLetGo();
}

void Character::OnStickerDespawned(Sticker& sticker) {
    const bool wasHeld = heldSticker == &sticker;
    if (!wasHeld && lastInteracted != &sticker) return;
    if (lastInteracted == &sticker) StopFollowing();
    if (wasHeld) {
        HoldNothing();
        sticker.StackParent()->Object().SetActive(true);
    }
    SetOutOfRange();
}

}  // namespace Fenn::Sandbox::Characters
