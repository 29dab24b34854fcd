#pragma once

#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox::Characters {

// How a character looks while it holds something, or is about to. Its animator may know the bool "Hold" and
// the integer "HoldState" for that. Meanwhile it does not hear the song.
class CharacterAnimations : public Behaviour {
public:
    void Init(Ref<Stickers::Sticker> sticker);

    void StickerInRange(const Stickers::StickerData& sticker);
    void StickerOutOfRange();
    void UpdateHoldState(int holdState);
    void PlayStickerHold(std::shared_ptr<AnimationClip> clip);
    void StickerDraggedOff() { StickerOutOfRange(); }
    void StickerLetGo() { characterSticker->ToggleEvents(true); }

private:
    Ref<Stickers::Components::StickerAnimations> stickerAnimations;
    Ref<Stickers::Sticker> characterSticker;

    BOOST_DESCRIBE_CLASS(CharacterAnimations, (Behaviour), (), (), ())
};

}  // namespace Fenn::Sandbox::Characters
