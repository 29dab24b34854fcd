#include "menu/parents/AntiClickButtons.h"

PLATFORM_REGISTER(Varrow::Tindle::UIButtonAnticlickBase)
PLATFORM_REGISTER(Varrow::Tindle::UIButtonAntiClickSingle)
PLATFORM_REGISTER(Varrow::Tindle::UIButtonAntiClickMultiple)

namespace Varrow::Tindle {

void UIButtonAnticlickBase::Init() {
    _button = Object().Find<Button>();
    SetUpAntiClick();
}

void UIButtonAnticlickBase::SetUpAntiClick() {
    if (!_button) return;
    Hear(_button->Clicked(), [this] { HandleButtonClick(); });
    Hear(_timer.Ticked(), [this] { _whenOver(); });
}

void UIButtonAnticlickBase::SetInteractableState(bool state) {
    if (_button) _button->SetInteractable(state);
}

void UIButtonAnticlickBase::CoolDown(std::function<void()> whenOver) {
    _whenOver = std::move(whenOver);
    _timer.Start(_coolDown, Timer::Repeat::Once);
}

void UIButtonAntiClickSingle::HandleButtonClick() {
    SetInteractableState(false);
    CoolDown([this] { SetInteractableState(true); });
}

void UIButtonAntiClickMultiple::Init() {
    UIButtonAnticlickBase::Init();
    for (const auto& button : _modifiableAnticlickButtons)
        if (const auto modifiable = button.As<IButtonAntiClickStateModifiable>())
            _modifiables.push_back(modifiable);
}

void UIButtonAntiClickMultiple::HandleButtonClick() {
    ModifyAll(false);
    CoolDown([this] { ModifyAll(true); });
}

void UIButtonAntiClickMultiple::ModifyAll(bool state) {
    SetInteractableState(state);
    for (const auto& modifiable : _modifiables)
        if (modifiable) modifiable->Modify(state);
}

}  // namespace Varrow::Tindle
