/*
 * With requiredMoveNumber at 6, five calls just count, and the sixth raises the event and starts
 * over.
 */
#include "sticker_sandbox/stickers/StickerMovedListener.h"

PLATFORM_REGISTER(Fenn::Sandbox::StickerMovedListener)

namespace Fenn::Sandbox {

void StickerMovedListener::OnStickerMoved() {
    if (++stickerMoveCount != requiredMoveNumber) return;
    onMovesReached.Raise();
    stickerMoveCount = 0;
}

}  // namespace Fenn::Sandbox
