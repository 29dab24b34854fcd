#pragma once

#include <deque>

#include "sticker_sandbox/managers/StickerPoolManager.h"

namespace Fenn::Sandbox::Stickers {

// Keeps a scene from filling up: over the limit, each new sticker sends the oldest one home. Those in
// somebody's hand stay.
class StickerLimits {
public:
    StickerLimits(int maxStickers, int startingStickers, Managers::StickerPoolManager& pool);

    void StickerAdded(Sticker& sticker);
    void StickerReleased(const Sticker& sticker);

private:
    void SendOldestHome();

    Ref<Managers::StickerPoolManager> pool;
    int maxStickers;
    int currentStickers;
    std::deque<StickerUse> stickers;  // the oldest first
};

}  // namespace Fenn::Sandbox::Stickers
