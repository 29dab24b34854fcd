/*
 * Asks for a year of birth in a window and gives the answer to whoever awaits VerifyAge. The
 * window calls back with a year or a cancel, and a valid year or the cancel settles the one
 * pending completion through EndVerification.
 */
#include "menu/gate/AgeVerificationService.h"

namespace Varrow::Tindle::Services {

using Windows::AgeVerificationWindow;

Task<bool> AgeVerificationService::VerifyAge(Asking asking) {
    if (_ageVerified && asking == Asking::Once) co_return true;
    EndVerification(false);
    const Task<bool> verification = _ageVerificationTcs.emplace().Result();

    const Ref<AgeVerificationWindow> window = co_await _windowManager->OpenAsync<AgeVerificationWindow>();
    // A window that was set up before already has its handlers; a second Initialize would enter
    // each digit twice.
    if (window != _ageVerificationWindow)
        window->Initialize(this, [this](int year) { return ProcessYearVerification(year); });
    _ageVerificationWindow = window;
    try {
        co_await window->Show();
    } catch (const OperationCancelled&) {
        // When the answer is already there, the cancelled window does not matter and the answer is
        // returned below.
        if (!verification.IsDone()) throw;
    }
    co_return co_await verification;
}

void AgeVerificationService::EndVerification(bool isPassed) {
    // The member is emptied before the waiter is told, so a second call finds nothing to complete.
    if (const auto waiting = std::exchange(_ageVerificationTcs, std::nullopt)) waiting->Complete(isPassed);
}

Task<> AgeVerificationService::CancelAgeVerification() {
    _ageVerified = false;
    EndVerification(false);
    if (!_ageVerificationWindow || !_ageVerificationWindow->IsOpen()) co_return;
    _ageVerificationWindow->ResetTextInputs();
    co_await _ageVerificationWindow->Close();
}

Task<> AgeVerificationService::ProcessYearVerification(int year) {
    _ageVerificationWindow->EnableInteractions(false);
    if (!IsYearValid(year)) {
        _ageVerificationWindow->ResetTextInputs();
        _ageVerificationWindow->EnableInteractions(true);
        co_return;
    }
    _ageVerified = true;
    co_await _ageVerificationWindow->Close();
    EndVerification(true);
}

// A clock that says less has lost its battery.
static const int buildYear = std::atoi(&__DATE__[7]);

bool AgeVerificationService::IsYearValid(int year) {
    // In 2025, a birth year of 2007 gives 18 and passes, 2008 gives 17 and fails, and 1925 gives
    // 100 and fails.
    const int age = std::max(The<Clock>().LocalNow().Split().year, buildYear) - year;
    return year >= 1 && age >= MinAge && age < MaxAge;
}

}  // namespace Varrow::Tindle::Services
