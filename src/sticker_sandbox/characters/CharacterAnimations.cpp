#include "sticker_sandbox/characters/CharacterAnimations.h"

PLATFORM_REGISTER(Fenn::Sandbox::Characters::CharacterAnimations)

namespace Fenn::Sandbox::Characters {

static constexpr AnimatorId HoldAnimatorParam = "Hold";

void CharacterAnimations::Init(Ref<Stickers::Sticker> sticker) {
    characterSticker = sticker;
    stickerAnimations = Object().Find<Stickers::Components::StickerAnimations>();
}

void CharacterAnimations::StickerInRange(const Stickers::StickerData& sticker) {
    characterSticker->ToggleEvents(false);
    UpdateHoldState(int(sticker.HoldState()));
}

void CharacterAnimations::StickerOutOfRange() {
    if (stickerAnimations) stickerAnimations->DeactivateAll();
    StickerLetGo();
}

void CharacterAnimations::UpdateHoldState(int holdState) {
    if (!stickerAnimations) return;
    stickerAnimations->SetHoldState(holdState);
    stickerAnimations->SetAnimation(HoldAnimatorParam);
}

void CharacterAnimations::PlayStickerHold(std::shared_ptr<AnimationClip> clip) {
    characterSticker->ToggleEvents(false);
    if (stickerAnimations) stickerAnimations->SetAction(std::move(clip));
}

}  // namespace Fenn::Sandbox::Characters
