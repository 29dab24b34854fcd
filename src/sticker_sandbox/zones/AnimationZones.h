#pragma once

#include "sticker_sandbox/zones/SandboxZone.h"

namespace Fenn::Sandbox::Zones {

// Sets something in motion while a sticker that the child has put there lies in it: a trigger, a bool, or
// both. The trigger is also fired when the sticker leaves.
class AnimationZone : public SandboxZone {
public:
    void SetAnimationParameters(bool value);

    void OnWake() override;

protected:
    virtual void SetTrigger(AnimatorId trigger) = 0;
    virtual void SetBool(AnimatorId parameter, bool value) = 0;

    void OnStickerInteracted(Sticker& sticker) override;
    void OnStickerDespawned(Sticker& sticker) override;
    bool CheckInteractable() const override;
    void ProcessStickerEnter(Collider& other) override;
    void ProcessStickerStay(Collider& other) override;
    void ProcessStickerExit(Collider& other) override;
    void ActivateOnSticker() override;

    Ref<Sticker> zoneSticker;

private:
    bool LiesStill(const Sticker& sticker) const;
    void Leave();

    std::string _triggerParam;  // empty: none
    std::string _boolParam;
    bool isZoneBusy = false;

    BOOST_DESCRIBE_CLASS(AnimationZone, (SandboxZone), (), (), (_triggerParam, _boolParam))
};

}  // namespace Fenn::Sandbox::Zones

namespace Varrow::Tindle {

// Moves something of the scene: a tap runs while a cup stands below it.
class InvokeStickerAnimationZone : public Fenn::Sandbox::Zones::AnimationZone {
protected:
    void SetTrigger(AnimatorId trigger) override;
    void SetBool(AnimatorId parameter, bool value) override;

private:
    Ref<Animator> _animator;

    BOOST_DESCRIBE_CLASS(InvokeStickerAnimationZone, (AnimationZone), (), (), (_animator))
};

}  // namespace Varrow::Tindle

namespace Varrow::Tindle::Sandbox::Stickers {

// Moves the sticker itself: a boat rocks in the water.
class SwitchAnimationZone : public Fenn::Sandbox::Zones::AnimationZone {
protected:
    void SetTrigger(AnimatorId trigger) override;
    void SetBool(AnimatorId parameter, bool value) override;

private:
    BOOST_DESCRIBE_CLASS(SwitchAnimationZone, (AnimationZone), (), (), ())
};

}  // namespace Varrow::Tindle::Sandbox::Stickers
