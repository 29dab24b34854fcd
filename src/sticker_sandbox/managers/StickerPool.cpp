/*
 * Hands out stickers up to a limit, signalling when the last free one goes; the reset signal comes
 * before a sticker is actually back.
 */
#include "sticker_sandbox/managers/StickerPool.h"

namespace Fenn::Sandbox::Stickers::Managers {

Ref<Sticker> StickerPool::Get() {
    if (AtInstanceLimit()) return {};
    const Ref<Sticker> sticker = SceneObjectPool::Get();
    if (AtInstanceLimit()) limitReached.Raise(data);
    return sticker;
}

void StickerPool::Release(Ref<Sticker> sticker) {
    if (AtInstanceLimit()) limitReset.Raise(data);
    SceneObjectPool::Release(sticker);
}

}  // namespace Fenn::Sandbox::Stickers::Managers
