#include "sticker_sandbox/zones/StickersInteractionListener.h"

PLATFORM_REGISTER(Varrow::Tindle::Sandbox::Stickers::StickersInteractionListener)

namespace Varrow::Tindle::Sandbox::Stickers {

void StickersInteractionListener::OnWake() {
    if (!HasInteractableStickers())
        Log::Warning(Name() + " has no interactable stickers and will not do anything.");
}

void StickersInteractionListener::OnEnable() {
    if (!stickerInput) return;
    Pass(stickerInput->StickerInteracted(), onStickerInteracted);
    Pass(stickerInput->StickerReleased(), onStickerReleased);
    if (stickerManager) Pass(stickerManager->StickerDespawned(), onStickerDespawned);
}

void StickersInteractionListener::Pass(Listeners<Sticker&> from, Event& to) {
    HearWhileEnabled(from, [this, &to](Sticker& sticker) {
        if (CheckInteractable(sticker)) to.Raise(&sticker);
    });
}

bool StickersInteractionListener::CheckInteractable(const Sticker& sticker) const {
    return std::ranges::find(interactsWith, sticker.Data()) != interactsWith.end();
}

}  // namespace Varrow::Tindle::Sandbox::Stickers
