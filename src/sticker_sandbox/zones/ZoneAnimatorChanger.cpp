#include "sticker_sandbox/zones/ZoneAnimatorChanger.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::ZoneAnimatorChanger)

namespace Fenn::Sandbox::Zones {

using Stickers::Sticker;

const StickerAnimationReference* ZoneAnimatorChanger::FindStickerAnimation(
    const Stickers::StickerData* data) const {
    for (const StickerAnimationReference& animation : animations)
        if (animation.StickerData() == data) return &animation;
    return nullptr;
}

void ZoneAnimatorChanger::UpdateAnimation(Sticker& sticker) {
    if (const auto* const animation = FindStickerAnimation(sticker.Data().get()))
        StartRoutine(SetActionAfterDragging(Stickers::StickerUse(sticker), animation->AnimationClip()));
}

Routine ZoneAnimatorChanger::SetActionAfterDragging(Stickers::StickerUse sticker,
                                                    std::shared_ptr<AnimationClip> clip) {
    while (sticker && sticker->Animations().IsDragging()) co_await NextFrame();
    if (!sticker) co_return;
    sticker->ToggleEvents(false);
    sticker->Animations().SetAction(clip);
    appliedAnimationOn = &*sticker;
}

bool ZoneAnimatorChanger::Release(Sticker& sticker) {
    if (appliedAnimationOn != &sticker) return false;
    sticker.ToggleEvents(true);
    appliedAnimationOn = nullptr;
    return true;
}

}  // namespace Fenn::Sandbox::Zones
