#pragma once

#include "platform/drawing/SpriteRenderer.h"
#include "presentation/input/BaseButton.h"

namespace Fenn::Sandbox::Interactables {

// A thing of the scene that does something at a tap. Switched off, it looks it and answers to nobody.
class LaunchButton : public Utils::BaseButton {
public:
    void Toggle();
    void UpdateSprite();

    void OnStart() override;

protected:
    void OnColliderTap() override { onButtonTap.Raise(); }
    void OnColliderDoubleTap() override {}  // one that comes twice means one

private:
    SceneEvent<> onButtonTap;
    Ref<SpriteRenderer> spriteRenderer;
    std::shared_ptr<Sprite> enabledSprite;
    std::shared_ptr<Sprite> disabledSprite;
    bool startDisabled = false;

    BOOST_DESCRIBE_CLASS(LaunchButton, (BaseButton), (Toggle), (),
                         (onButtonTap, spriteRenderer, enabledSprite, disabledSprite, startDisabled))
};

}  // namespace Fenn::Sandbox::Interactables
