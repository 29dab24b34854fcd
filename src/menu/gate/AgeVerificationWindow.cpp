/*
 * Collects four digits from the keypad, shows them and hands the finished year to the callback
 * after a short wait. The strings, the labels and _index change together, through SetSlot and its
 * callers. A reset also cancels the wait, so a year that was cleared does not reach the callback.
 */
#include "menu/gate/AgeVerificationWindow.h"

#include "menu/gate/AgeVerificationService.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::Windows::AgeVerificationWindow)

namespace Varrow::Tindle::Windows {

void AgeVerificationWindow::Initialize(Ref<Services::AgeVerificationService> service,
                                       YearEntered yearEnteredCallback) {
    _ageVerificationService = service;
    _yearEnteredCallback = std::move(yearEnteredCallback);
    for (size_t digit = 0; digit < _keypadButtons.size(); ++digit)
        Hear(_keypadButtons[digit]->Clicked(), [this, digit] { Detach(EnterInput(int(digit))); });
    Hear(_cancelButton->Clicked(), [this] { Detach(_ageVerificationService->CancelAgeVerification()); });
    Hear(_deleteButton->Clicked(), &AgeVerificationWindow::DeleteInput);
}

Task<> AgeVerificationWindow::Showing(CancellationToken cancellation) {
    ResetTextInputs();
    EnableInteractions(true);
    return Window::Showing(std::move(cancellation));
}

void AgeVerificationWindow::SetSlot(int index, const std::string& text) {
    _yearInputs[size_t(index)] = text;
    _yearTextInputs[size_t(index)]->SetText(text);
}

void AgeVerificationWindow::ResetTextInputs() {
    _entry.Cancel();
    // The new source is tied to the window's lifetime, so a wait also ends with the window.
    _entry = CancellationSource({Lifetime()});
    for (int i = 0; i < MaxInputCharacters; ++i) SetSlot(i, "");
    _index = 0;
}

Task<> AgeVerificationWindow::EnterInput(int digit) {
    if (!IsInputIndexValid()) co_return;
    SetSlot(_index++, std::to_string(digit));
    // Digits 1, 9, 8, 5 move _index from 0 to 4; only the last gets past this line, and a fifth is
    // dropped above.
    if (!IsYearEntered()) co_return;

    std::string year;
    for (const std::string& input : _yearInputs) year += input;
    co_await DelayMilliseconds(_transitionDuration, _entry.Token());
    co_await _yearEnteredCallback(std::stoi(year));
}

void AgeVerificationWindow::DeleteInput() {
    // A full year is already on its way to the check, so it can't be changed any more.
    if (_index == 0 || IsYearEntered()) return;
    SetSlot(--_index, "");
}

}  // namespace Varrow::Tindle::Windows
