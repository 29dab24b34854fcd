#pragma once

#include "platform/motion/SpriteLibrary.h"
#include "sticker_sandbox/managers/StickerManager.h"

namespace Fenn::Sandbox::Interactables {

using Stickers::Sticker;

// Takes the place of a sticker.
class IStickerSwitchable {
public:
    virtual ~IStickerSwitchable() = default;
    virtual void Init(const Sticker& sticker) = 0;
};

// Turns the sticker that a zone holds into something else, and sends it home.
class StickerSwitcher : public Behaviour {
public:
    void GiveSticker(Ref<Sticker> sticker) { currentSticker = sticker; }
    void RemoveSticker(Ref<Sticker> sticker);
    void SwitchSticker();

private:
    std::shared_ptr<Template> switchedObject;
    Ref<Transform> spawnPoint;
    Service<Stickers::Managers::StickerManager> stickerManager;
    Ref<Sticker> currentSticker;

    BOOST_DESCRIBE_CLASS(StickerSwitcher, (Behaviour), (GiveSticker, RemoveSticker, SwitchSticker), (),
                         (switchedObject, spawnPoint, stickerManager))
};

// A rocket that looks like the sticker it was: its sprite library has a label for the name of each sticker's
// first sprite.
class LaunchRocket : public Behaviour, public IStickerSwitchable {
public:
    void Init(const Sticker& sticker) override;
    void ActivateJetStream();

    void OnWake() override { spriteCategory = spriteResolver->Category(); }

private:
    Ref<SpriteResolver> spriteResolver;
    std::shared_ptr<Template> jetStream;
    std::string spriteCategory;

    BOOST_DESCRIBE_CLASS(LaunchRocket, (Behaviour), (ActivateJetStream), (), (spriteResolver, jetStream))
};

}  // namespace Fenn::Sandbox::Interactables
