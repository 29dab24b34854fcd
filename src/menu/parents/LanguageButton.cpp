#include "menu/parents/LanguageButton.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::LanguageButton)

namespace Varrow::Tindle::UI {

void LanguageButton::OnEnable() {
    const Ref<Locale> spoken = The<Locales>().Selected();
    SetButtonFillAndText(spoken && spoken->Code() == locale);
}

void LanguageButton::LanguageButtonSelected() {
    _localizationService->SetLocale(The<Locales>().Find(locale));
    SetButtonFillAndText(true);
}

void LanguageButton::SetButtonFillAndText(bool selected) {
    buttonFill->SetColour(selected ? selectedFillColor : unselectedFillColor);
    text->SetColour(selected ? unselectedFillColor : selectedFillColor);
}

}  // namespace Varrow::Tindle::UI
