/*
 * Works out which way round a sticker faces and which kinds it may be put on.
 */
#include "sticker_sandbox/stickers/StickerData.h"

#include "platform/runtime/Random.h"

PLATFORM_REGISTER(Fenn::Sandbox::StickerAnimationReference)
PLATFORM_REGISTER(Fenn::Sandbox::Stickers::StickerData)

namespace Fenn::Sandbox::Stickers {

// Draws anew on each call when randomizeDirection is set, so a caller must keep the result.
Vector2 StickerData::Size() const {
    const bool isMirrored = randomizeDirection && The<Random>().Decimal() >= 0.5f;
    return {isMirrored ? -size.x : size.x, size.y};
}

bool StickerData::CanStandOn(const StickerData* other) const {
    return other && std::ranges::any_of(stacksWith, [&](const auto& kind) { return kind == other; });
}

}  // namespace Fenn::Sandbox::Stickers
