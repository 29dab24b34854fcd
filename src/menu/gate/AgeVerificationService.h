#pragma once

#include <optional>

#include "menu/gate/AgeVerificationWindow.h"
#include "presentation/windows/WindowManager.h"

namespace Varrow::Tindle::Services {

// Keeps children out of what is for their parents: it asks for a year of birth.
class AgeVerificationService : public Living, public Disposable {
public:
    enum class Asking { Once, Always };  // once: not again after a pass, until somebody cancels

    explicit AgeVerificationService(Ref<Olm_Core::UI::WindowManager> windowManager)
        : _windowManager(windowManager) {}

    // Whether the gate was passed; false when it was cancelled, or when somebody else asks meanwhile.
    Task<bool> VerifyAge(Asking asking);
    Task<> CancelAgeVerification();
    Task<> ProcessYearVerification(int year);

    static bool IsYearValid(int year);
    bool AgeVerified() const { return _ageVerified; }  // in this run of the app
    void ResetAgeVerification() { _ageVerified = false; }

    void Dispose() override { EndVerification(false); }

private:
    static constexpr int MinAge = 18;
    static constexpr int MaxAge = 100;  // the first one that is not accepted any more

    void EndVerification(bool isPassed);

    Ref<Olm_Core::UI::WindowManager> _windowManager;
    Ref<Windows::AgeVerificationWindow> _ageVerificationWindow;
    std::optional<CompletionSource<bool>> _ageVerificationTcs;  // while somebody waits
    bool _ageVerified = false;
};

}  // namespace Varrow::Tindle::Services
