/*
 * Declares a button that carries a letter and has separate signals for being tapped and being lit,
 * so that choosing a letter and showing the choice stay two steps.
 */
#pragma once

#include "platform/drawing/SpriteRenderer.h"
#include "presentation/input/BaseButton.h"

namespace Varrow::Tindle::Tracing::Letter {

// Chooses a letter, and shines as long as that is traced.
class LetterButton : public Fenn::Utils::BaseButton {
public:
    void OnWake() override;

    // Call it after OnWake, which finds the renderer that ShowState draws with.
    void SetActive(bool value);
    const std::string& Letter() const { return letter; }
    Listeners<const std::string&> OnLetterTapped() { return Listeners(letterTapped); }
    Listeners<> OnLit() { return Listeners(lit); }

protected:
    void OnTouchStart(const Fenn::Input::Gestures::SwipeInput& swipe) override;
    void OnReleased(const Fenn::Input::Gestures::SwipeInput& swipe) override;
    void OnColliderTap() override;

private:
    // Also ends the pressed look on release, going back to whichever state holds by then.
    void ShowState() { spriteRenderer->SetSprite(isActive ? activeSprite : defaultSprite); }

    std::shared_ptr<Sprite> pressedSprite;
    std::shared_ptr<Sprite> activeSprite;
    std::string letter;

    Ref<SpriteRenderer> spriteRenderer;
    // What the renderer showed in OnWake, so the sprite set in the scene is the unlit look.
    std::shared_ptr<Sprite> defaultSprite;
    bool isActive = false;
    Signal<const std::string&> letterTapped;
    Signal<> lit;

    BOOST_DESCRIBE_CLASS(LetterButton, (BaseButton), (SetActive), (), (pressedSprite, activeSprite, letter))
};

}  // namespace Varrow::Tindle::Tracing::Letter
