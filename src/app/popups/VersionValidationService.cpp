/*
 * Compares the installed version with two optional limits and opens at most one popup, with the
 * minimum checked first. Both popups go through Show, which opens the window, attaches the close
 * callback and then shows it. They run detached, so Validate does not wait for the user's answer.
 */
#include "app/popups/VersionValidationService.h"

#include "app/popups/PopupWindows.h"

namespace Varrow::Tindle::Services {

bool VersionValidationService::Validate(const Version& installedVersion,
                                        const std::optional<Version>& minVersion,
                                        const std::optional<Version>& recommendedVersion,
                                        CloseAction onCloseCallbackLowerThanMinVersion,
                                        CloseAction onCloseCallbackLowerThanRecommendVersion) {
    // A version equal to the limit passes, and a missing limit skips the test.
    if (minVersion && installedVersion < *minVersion) {
        ForceKill(std::move(onCloseCallbackLowerThanMinVersion));
        return false;
    }
    // This one is only advice, so the result stays true.
    if (recommendedVersion && installedVersion < *recommendedVersion)
        PromptRecommendVersion(std::move(onCloseCallbackLowerThanRecommendVersion));
    return true;
}

void VersionValidationService::ForceKill(CloseAction onCloseCallback) {
    // Only the forced popup gets a default; for the recommended one an empty callback stays empty
    // and Show adds nothing.
    if (!onCloseCallback) onCloseCallback = &VersionValidationService::Quit;
    Detach(Show<Windows::MinimumVersionPopupWindow>(std::move(onCloseCallback)));
}

void VersionValidationService::PromptRecommendVersion(CloseAction onCloseCallback) {
    Detach(Show<Windows::RecommendVersionPopupWindow>(std::move(onCloseCallback)));
}

void VersionValidationService::Quit() { The<Notices>().Quit(); }

template <class Popup>
Task<> VersionValidationService::Show(CloseAction onClose) {
    const Ref<Popup> popup = co_await windowManager->OpenAsync<Popup>();
    if (onClose) popup->Closed().Add(std::move(onClose));
    co_await popup->Show();
}

}  // namespace Varrow::Tindle::Services
