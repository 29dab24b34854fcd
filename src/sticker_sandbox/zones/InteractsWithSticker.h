#pragma once

#include "sticker_sandbox/managers/StickerInput.h"

namespace Fenn::Sandbox::Stickers {

// Something with an area that cares about the sticker in the child's hand: a zone, or a character.
class InteractsWithSticker : public Behaviour, public TriggerListener {
public:
    void SetInteractableStickers(StickerKinds stickers) { interactsWith = std::move(stickers); }

    void OnWake() override;
    void OnEnable() override;
    void OnTriggerEnter(Collider& other) override { ProcessStickerEnter(other); }
    void OnTriggerStay(Collider& other) override { ProcessStickerStay(other); }
    void OnTriggerExit(Collider& other) override { ProcessStickerExit(other); }

protected:
    virtual void OnStickerInteracted(Sticker& sticker) { lastInteracted = &sticker; }  // a drag begins
    virtual bool HasInteractableStickers() const { return !interactsWith.empty(); }
    virtual bool CheckInteractable() const { return lastInteracted && IsInteractable(*lastInteracted); }
    virtual void ProcessStickerEnter(Collider&) {}
    virtual void ProcessStickerStay(Collider&) {}  // at every physics step
    virtual void ProcessStickerExit(Collider&) {}

    bool IsInteractable(const Sticker& sticker) const;  // by its kind
    bool IsLastInteracted(const Collider& other) const;
    bool CanInteractWith(const Collider& other) const;

    Ref<Collider> objectCollider;  // that of its own object, unless the data names another
    StickerKinds interactsWith;
    OptionalService<Managers::StickerInput> stickerInput;
    Ref<Sticker> lastInteracted;  // dragged last, whatever its kind

private:
    BOOST_DESCRIBE_CLASS(InteractsWithSticker, (Behaviour), (), (objectCollider, interactsWith, stickerInput),
                         ())
};

}  // namespace Fenn::Sandbox::Stickers
