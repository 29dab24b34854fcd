#pragma once

#include "sticker_sandbox/zones/SandboxZone.h"

namespace Fenn::Sandbox::Zones::SpriteSwitch {

// Gives a sticker another look: muddy in the mud, clean in the pond.
class SpriteSwitchZone : public SandboxZone {
public:
    void OnStart() override;

protected:
    void ActivateOnSticker() override;

private:
    Routine ActivateAfterDropping(Stickers::StickerUse sticker);
    void DoSwitch(const Sticker& sticker) const;

    bool defaultSprite = false;  // its usual look
    std::string spriteTag;

    BOOST_DESCRIBE_CLASS(SpriteSwitchZone, (SandboxZone), (), (), (defaultSprite, spriteTag))
};

struct SpriteSwitchElement {
    std::string prefix;
    std::shared_ptr<Sprite> sprite;

    BOOST_DESCRIBE_CLASS(SpriteSwitchElement, (), (prefix, sprite), (), ())
};

struct SpriteSwitch {
    Ref<SpriteRenderer> spriteRenderer;
    std::shared_ptr<Sprite> defaultSprite;
    std::vector<SpriteSwitchElement> spritesToSwitch;

    BOOST_DESCRIBE_CLASS(SpriteSwitch, (), (spriteRenderer, defaultSprite, spritesToSwitch), (), ())
};

// Changes the pictures of a thing of the scene, by the name of a look.
class SpriteSwitchHandler : public Behaviour {
public:
    void Switch(const std::string& tag);
    void Reset();

private:
    std::vector<SpriteSwitch> spriteSwitches;
    std::string lastTag;

    BOOST_DESCRIBE_CLASS(SpriteSwitchHandler, (Behaviour), (Switch, Reset), (), (spriteSwitches))
};

}  // namespace Fenn::Sandbox::Zones::SpriteSwitch
