#pragma once

#include "sticker_sandbox/managers/StickerManager.h"

namespace Varrow::Tindle::Sandbox::Stickers {

// Tells the scene what happens to stickers of certain kinds, wherever they are.
class StickersInteractionListener : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override;

private:
    using Sticker = Fenn::Sandbox::Stickers::Sticker;
    using Event = SceneEvent<Ref<Sticker>>;

    bool HasInteractableStickers() const { return !interactsWith.empty(); }
    bool CheckInteractable(const Sticker& sticker) const;
    void Pass(Listeners<Sticker&> from, Event& to);

    Fenn::Sandbox::Stickers::StickerKinds interactsWith;
    Event onStickerInteracted;  // picked up
    Event onStickerReleased;
    Event onStickerDespawned;
    OptionalService<Fenn::Sandbox::Stickers::Managers::StickerInput> stickerInput;
    OptionalService<Fenn::Sandbox::Stickers::Managers::StickerManager> stickerManager;

    BOOST_DESCRIBE_CLASS(StickersInteractionListener, (Behaviour), (), (),
                         (interactsWith, onStickerInteracted, onStickerReleased, onStickerDespawned,
                          stickerInput, stickerManager))
};

}  // namespace Varrow::Tindle::Sandbox::Stickers
