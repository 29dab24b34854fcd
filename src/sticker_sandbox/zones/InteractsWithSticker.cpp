#include "sticker_sandbox/zones/InteractsWithSticker.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::InteractsWithSticker)

namespace Fenn::Sandbox::Stickers {

void InteractsWithSticker::OnWake() {
    if (!objectCollider) objectCollider = Object().Find<Collider>();
    if (!HasInteractableStickers())
        Log::Warning(Name() + " has no interactable stickers and will not do anything.");
}

void InteractsWithSticker::OnEnable() {
    if (stickerInput)
        HearWhileEnabled(stickerInput->StickerInteracted(), &InteractsWithSticker::OnStickerInteracted);
}

bool InteractsWithSticker::IsInteractable(const Sticker& sticker) const {
    return std::ranges::find(interactsWith, sticker.Data()) != interactsWith.end();
}

bool InteractsWithSticker::IsLastInteracted(const Collider& other) const {
    return lastInteracted && lastInteracted->Collider().Get() == &other;
}

bool InteractsWithSticker::CanInteractWith(const Collider& other) const {
    return HasInteractableStickers() && IsLastInteracted(other);
}

}  // namespace Fenn::Sandbox::Stickers
