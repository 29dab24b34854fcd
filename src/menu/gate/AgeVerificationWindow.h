#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Label.h"
#include "presentation/windows/Window.h"

namespace Varrow::Tindle::Services {
class AgeVerificationService;
}

namespace Varrow::Tindle::Windows {

// The keypad in front of the parents' area: four digits make a year.
class AgeVerificationWindow : public Olm_Core::UI::Window {
public:
    using YearEntered = std::function<Task<>(int year)>;

    void Initialize(Ref<Services::AgeVerificationService> service, YearEntered yearEnteredCallback);

    Task<> EnterInput(int digit);
    void DeleteInput();
    void ResetTextInputs();  // what was entered is not checked any more, either
    void EnableInteractions(bool on) { _canvasGroup->SetInteractable(on); }

    bool IsInputIndexValid() const { return _index < MaxInputCharacters; }
    bool IsYearEntered() const { return _index == MaxInputCharacters; }

protected:
    Task<> Showing(CancellationToken cancellation) override;

private:
    static constexpr int MaxInputCharacters = 4;

    void SetSlot(int index, const std::string& text);

    Ref<CanvasGroup> _canvasGroup;
    int _transitionDuration = 0;  // milliseconds for which the full year is seen before it is checked
    Ref<Button> _deleteButton;
    Ref<Button> _cancelButton;
    std::vector<Ref<Label>> _yearTextInputs;  // from left to right
    std::vector<Ref<Button>> _keypadButtons;  // in the order of their digits, from 0
    Ref<Services::AgeVerificationService> _ageVerificationService;
    int _index = 0;  // of the next digit
    std::vector<std::string> _yearInputs = std::vector<std::string>(MaxInputCharacters);
    YearEntered _yearEnteredCallback;
    CancellationSource _entry;

    BOOST_DESCRIBE_CLASS(AgeVerificationWindow, (Olm_Core::UI::Window), (), (),
                         (_canvasGroup, _transitionDuration, _deleteButton, _cancelButton, _yearTextInputs,
                          _keypadButtons))
};

}  // namespace Varrow::Tindle::Windows
