#pragma once

#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox::Zones {

// Beside a zone: what a sticker plays while it is in there, by its kind. Meanwhile it does not hear the song.
class ZoneAnimatorChanger : public Behaviour {
public:
    const StickerAnimationReference* FindStickerAnimation(const Stickers::StickerData* data) const;
    void UpdateAnimation(Stickers::Sticker& sticker);

    // False when it plays nothing of this zone.
    bool Release(Stickers::Sticker& sticker);

private:
    Routine SetActionAfterDragging(Stickers::StickerUse sticker, std::shared_ptr<AnimationClip> clip);

    std::vector<StickerAnimationReference> animations;
    Ref<Stickers::Sticker> appliedAnimationOn;

    BOOST_DESCRIBE_CLASS(ZoneAnimatorChanger, (Behaviour), (), (), (animations))
};

}  // namespace Fenn::Sandbox::Zones
