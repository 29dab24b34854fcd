#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "core/app/UpgradeConfig.h"
#include "core/popups/PopupViewController.h"

namespace Fenn::BackendHub {

// Tells the player that the app is too old, or could be newer. The texts are those of the app's own table.
class AppVersionKillSwitch {
public:
    using CloseAction = std::function<void()>;

    // Every platform but "Android" goes by the rules for iOS. Without rules every version will do.
    AppVersionKillSwitch(std::string_view platform,
                         const std::optional<Foundation::AppVersion::UpgradeConfigs>& upgradeConfigs,
                         Ref<Foundation::Popup::IPopupViewController> popupViewController);

    // Whether the app may go on. Shows what there is to say.
    bool Validate(const Foundation::AppVersion::Version& installedVersion,
                  CloseAction onCloseBelowMinimum = nullptr,
                  CloseAction onCloseBelowRecommended = nullptr) const;

    void ForceKill(CloseAction onClose = nullptr) const;  // quits the app when the caller wants nothing else
    void PromptRecommendVersion(CloseAction onClose = nullptr) const;

private:
    Foundation::AppVersion::UpgradeConfig upgradeConfig;
    Ref<Foundation::Popup::IPopupViewController> popupViewController;
};

}  // namespace Fenn::BackendHub
