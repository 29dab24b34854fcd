/*
 * Fills the container at start with one copy of the slot template per list entry; only the list's
 * length counts here.
 */
#include "sticker_sandbox/managers/StickerSlotController.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::Managers::StickerSlotController)

namespace Fenn::Sandbox::Stickers::Managers {

void StickerSlotController::OnStart() {
    for (size_t i = 0; i < stickers.size(); ++i)
        The<World>().Copy(*traySlotTemplate, {.parent = slotContainer.Get()});
}

}  // namespace Fenn::Sandbox::Stickers::Managers
