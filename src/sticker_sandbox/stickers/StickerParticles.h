#pragma once

#include "platform/drawing/ParticleSystem.h"
#include "sticker_sandbox/stickers/StickerData.h"

namespace Fenn::Sandbox::Stickers::Components {

// The sparks of one sticker. Those that it keeps go with it.
class StickerParticles {
public:
    StickerParticles(std::shared_ptr<StickerData> stickerData, Component& sticker)
        : stickerData(std::move(stickerData)), sticker(&sticker) {}
    StickerParticles(const StickerParticles&) = delete;
    ~StickerParticles();

    void Placed();
    void ToggleHoldableParticle(bool active);  // "somebody can take me"
    void PlayPickedUpParticle();

private:
    std::shared_ptr<StickerData> stickerData;
    Ref<Component> sticker;
    Ref<SceneObject> holdableParticle;
    Ref<SceneObject> pickedUpParticle;
};

}  // namespace Fenn::Sandbox::Stickers::Components
