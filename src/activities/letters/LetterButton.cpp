/*
 * Swaps the sprite of a button between its default, pressed and active looks. A tap only raises
 * letterTapped with the letter; the active look comes through SetActive, which the listener is
 * expected to call.
 */
#include "activities/letters/LetterButton.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::LetterButton)

namespace Varrow::Tindle::Tracing::Letter {

using Fenn::Input::Gestures::SwipeInput;

void LetterButton::OnWake() {
    BaseButton::OnWake();
    spriteRenderer = Object().Find<SpriteRenderer>();
    defaultSprite = spriteRenderer->GetSprite();
}

void LetterButton::SetActive(bool value) {
    isActive = value;
    ShowState();
    // Raised after the sprite has changed, and again on every call with true.
    if (isActive) lit.Raise();
}

void LetterButton::OnTouchStart(const SwipeInput&) { spriteRenderer->SetSprite(pressedSprite); }
void LetterButton::OnReleased(const SwipeInput&) { ShowState(); }
void LetterButton::OnColliderTap() { letterTapped.Raise(letter); }

}  // namespace Varrow::Tindle::Tracing::Letter
