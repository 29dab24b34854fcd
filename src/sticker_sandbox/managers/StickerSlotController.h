#pragma once

#include "presentation/widgets/TraySlot.h"
#include "sticker_sandbox/stickers/StickerData.h"

namespace Fenn::Sandbox::Stickers::Managers {

// Makes a slot for each sticker of a list.
class StickerSlotController : public Behaviour {
public:
    void OnStart() override;

private:
    Ref<Tray::TraySlot> traySlotTemplate;
    Ref<SceneObject> slotContainer;
    StickerKinds stickers;

    BOOST_DESCRIBE_CLASS(StickerSlotController, (Behaviour), (), (),
                         (traySlotTemplate, slotContainer, stickers))
};

}  // namespace Fenn::Sandbox::Stickers::Managers
