#pragma once

#include "app/services/LocalizationService.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"

namespace Varrow::Tindle::UI {

// Picks a language, and shows whether it is the one that is spoken. It knows nothing of its neighbours: who
// picks another language tells it.
class LanguageButton : public Behaviour {
public:
    void LanguageButtonSelected();
    void LanguageButtonUnselected() { SetButtonFillAndText(false); }

    void OnEnable() override;

private:
    void SetButtonFillAndText(bool selected);

    std::string locale;  // its code: "de"
    Ref<Image> buttonFill;
    Ref<Label> text;
    Colour selectedFillColor;
    Colour unselectedFillColor;
    Service<Services::LocalizationService> _localizationService;

    BOOST_DESCRIBE_CLASS(LanguageButton, (Behaviour), (LanguageButtonSelected, LanguageButtonUnselected), (),
                         (locale, buttonFill, text, selectedFillColor, unselectedFillColor,
                          _localizationService))
};

}  // namespace Varrow::Tindle::UI
