#pragma once

#include "sticker_sandbox/zones/SandboxZone.h"

namespace Fenn::Sandbox::Zones {

// Packs stickers into itself, as a heap in which all can be seen, and carries them along.
class Basket : public SandboxZone {
public:
    void OnWake() override;

protected:
    void ActivateOnSticker() override;
    void OnStickerInteracted(Sticker& sticker) override;
    void OnStickerDespawned(Sticker& sticker) override;

private:
    Vector3 FootOf(const Box& sticker) const;
    void Settle();
    Routine SetSortingNextFrame();
    void CheckReleased();

    Ref<Transform> snapPoint;  // none: its own place
    int startingSortingOrder = 0;
    Ref<SpriteRenderer> rearBasketSprite;  // lies behind all that is in it
    float maxWidth = 2.8f;                 // units; what is narrower lies a little to the side
    float minOffset = -0.15f;
    float maxOffset = 0.15f;
    Ref<SceneObject> parentObject;       // what carries it all
    std::vector<Ref<Sticker>> inBasket;  // from the back to the front

    BOOST_DESCRIBE_CLASS(Basket, (SandboxZone), (), (),
                         (snapPoint, startingSortingOrder, rearBasketSprite, maxWidth, minOffset, maxOffset,
                          parentObject))
};

}  // namespace Fenn::Sandbox::Zones
