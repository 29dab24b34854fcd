#include "sticker_sandbox/managers/StickerLimits.h"

namespace Fenn::Sandbox::Stickers {

StickerLimits::StickerLimits(int maxStickers, int startingStickers, Managers::StickerPoolManager& pool)
    : pool(&pool), maxStickers(maxStickers), currentStickers(startingStickers) {
    if (startingStickers >= maxStickers)
        Log::Error("Starting stickers exceeds max stickers, no more will be able to be spawned");
}

void StickerLimits::StickerAdded(Sticker& sticker) {
    ++currentStickers;
    if (!sticker.Data()->IgnoreStickerLimits()) stickers.emplace_back(sticker);
    if (currentStickers > maxStickers) SendOldestHome();
}

void StickerLimits::StickerReleased(const Sticker& sticker) {
    --currentStickers;
    std::erase_if(stickers, [&](const StickerUse& placed) { return placed && &*placed == &sticker; });
}

// One that went back over the tray's strip has left its place here: only the count is to be corrected.
void StickerLimits::SendOldestHome() {
    for (size_t left = stickers.size(); left > 0; --left) {
        const StickerUse oldest = stickers.front();
        stickers.pop_front();
        if (oldest && (oldest->HeldByCharacter() || oldest->IsActive())) {
            stickers.push_back(oldest);
            continue;
        }
        if (oldest) pool->Release(&*oldest);
        --currentStickers;
        return;
    }
}

}  // namespace Fenn::Sandbox::Stickers
