/*
 * Swaps the sticker held in a zone for a copy of a template, and lets that copy take on the
 * sticker's look. The switcher only remembers the sticker it was last given; the rocket picks its
 * sprite by the names of the sticker's sprites.
 */
#include "sticker_sandbox/props/RocketPad.h"

#include "sticker_sandbox/stickers/Stage.h"

PLATFORM_REGISTER(Fenn::Sandbox::Interactables::StickerSwitcher)
PLATFORM_REGISTER(Fenn::Sandbox::Interactables::LaunchRocket)

namespace Fenn::Sandbox::Interactables {

void StickerSwitcher::RemoveSticker(Ref<Sticker> sticker) {
    // If B was given before A leaves, the call for A must not clear B.
    if (currentSticker == sticker) currentSticker = nullptr;
}

void StickerSwitcher::SwitchSticker() {
    const Ref<Sticker> sticker = currentSticker;
    if (!sticker) return;
    if (!switchedObject) return Log::Error(Name() + " has nothing to turn a sticker into.");
    const auto made = Stickers::PutOnStage(*switchedObject, spawnPoint->Position(), *this);
    // Runs before the release, while the sticker still has the children and pictures that Init
    // reads.
    if (const auto switched = made->Find<IStickerSwitchable>()) switched->Init(*sticker);
    stickerManager->ReleaseSticker(sticker);
    currentSticker = nullptr;
}

void LaunchRocket::Init(const Sticker& sticker) {
    for (const auto& child : sticker.Object().Children()) {
        const Ref<SpriteRenderer> picture = child->FindBelow<SpriteRenderer>();
        if (!picture) continue;
        const std::string label = picture->GetSprite() ? picture->GetSprite()->Name() : "";
        if (!spriteResolver->Choose(spriteCategory, label))
            Log::Error(fmt::format("Failed to set sprite category {} and label {} on {}", spriteCategory,
                                   label, Name()));
    }
}

void LaunchRocket::ActivateJetStream() {
    if (jetStream) Stickers::PutOnStage(*jetStream, Place().Position(), *this);
}

}  // namespace Fenn::Sandbox::Interactables
