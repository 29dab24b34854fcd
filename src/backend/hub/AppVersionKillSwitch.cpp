/*
 * Compares the installed version with the two limits of one platform's rules and shows a popup
 * when it falls short. The platform is settled once, in the constructor; Validate then picks the
 * popup, and both popups take their texts from the same table. Only the lower limit makes Validate
 * return false.
 */
#include "backend/hub/AppVersionKillSwitch.h"

#include "platform/locales/Locales.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::BackendHub {

using Foundation::AppVersion::UpgradeConfigs;
using Foundation::AppVersion::Version;
using Foundation::Popup::Popup;

AppVersionKillSwitch::AppVersionKillSwitch(std::string_view platform,
                                           const std::optional<UpgradeConfigs>& upgradeConfigs,
                                           Ref<Foundation::Popup::IPopupViewController> popupViewController)
    : popupViewController(std::move(popupViewController)) {
    if (upgradeConfigs)
        upgradeConfig = platform == "Android" ? upgradeConfigs->androidConfig : upgradeConfigs->iOSConfig;
}

bool AppVersionKillSwitch::Validate(const Version& installedVersion, CloseAction onCloseBelowMinimum,
                                    CloseAction onCloseBelowRecommended) const {
    // Both limits are themselves good enough. With a minimum of 2.0 and a recommendation of 2.5,
    // version 1.9 gets the first popup and false, 2.0 gets the second popup and true, and 2.5 gets
    // no popup and true.
    if (installedVersion < upgradeConfig.GetMinVersion()) {
        ForceKill(std::move(onCloseBelowMinimum));
        return false;
    }
    // The minimum has to be tested first and return, or a version below both limits would bring up
    // two popups.
    if (installedVersion < upgradeConfig.GetRecommendedVersion())
        PromptRecommendVersion(std::move(onCloseBelowRecommended));
    return true;
}

static Popup PopupOf(const char* title, const char* body) {
    const Locales& locales = The<Locales>();
    constexpr const char* table = "TNDLocalisationStringTable";
    return {locales.Text(table, title), locales.Text(table, body)};
}

void AppVersionKillSwitch::ForceKill(CloseAction onClose) const {
    if (!onClose) onClose = [] { The<Notices>().Quit(); };
    popupViewController->Show(PopupOf("MinVersionPopupTitle", "MinVersionPopupBody"), std::move(onClose));
}

// Unlike ForceKill, this puts nothing in place of an empty action; it goes to the popup controller
// as it is.
void AppVersionKillSwitch::PromptRecommendVersion(CloseAction onClose) const {
    popupViewController->Show(PopupOf("RecommendVersionPopupTitle", "RecommendVersionPopupBody"),
                              std::move(onClose));
}

}  // namespace Fenn::BackendHub
