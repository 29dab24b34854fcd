#pragma once

#include "sticker_sandbox/scene/SpriteLibrarySwitcher.h"
#include "sticker_sandbox/zones/SandboxZone.h"

namespace Fenn::Sandbox::Zones {

// Dresses somebody anew as soon as the child carries a certain sticker into it, once for each time.
class CharacterStateZone : public SandboxZone {
public:
    void OnStart() override;

protected:
    virtual void DoSwitch() = 0;
    bool HasTag() const { return spriteTag.find_first_not_of(" \t\n\r") != std::string::npos; }

    void ProcessStickerEnter(Collider& other) override;
    void ActivateOnSticker() override;

    std::string spriteTag;
    Ref<_2D::Sprites::SpriteLibrarySwitcher> spriteLibrarySwitcher;

private:
    Routine SwitchStickersInside();

    BOOST_DESCRIBE_CLASS(CharacterStateZone, (SandboxZone), (), (spriteTag, spriteLibrarySwitcher), ())
};

}  // namespace Fenn::Sandbox::Zones

namespace Varrow::Tindle::Sandbox::Stickers {

class CharacterSpritesStateZone : public Fenn::Sandbox::Zones::CharacterStateZone {
protected:
    void DoSwitch() override;

private:
    BOOST_DESCRIBE_CLASS(CharacterSpritesStateZone, (CharacterStateZone), (), (), ())
};

// Only out of one certain look; without a tag, back to the usual one.
class CharacterStateSwitcherWithCondition : public Fenn::Sandbox::Zones::CharacterStateZone {
protected:
    void DoSwitch() override;

private:
    std::string switchIfCurrentSpriteLibrary;  // empty: the usual look

    BOOST_DESCRIBE_CLASS(CharacterStateSwitcherWithCondition, (CharacterStateZone), (), (),
                         (switchIfCurrentSpriteLibrary))
};

}  // namespace Varrow::Tindle::Sandbox::Stickers
