#pragma once

#include <functional>
#include <optional>

#include "core/app/UpgradeConfig.h"
#include "presentation/windows/WindowManager.h"

namespace Varrow::Tindle::Services {

// Tells the grown-ups when this version of the app is too old, or no longer the best one.
class VersionValidationService : public Living {
public:
    using Version = Fenn::Foundation::AppVersion::Version;
    using CloseAction = std::function<void()>;

    explicit VersionValidationService(Ref<Olm_Core::UI::WindowManager> windowManager)
        : windowManager(std::move(windowManager)) {}

    // False below the minimum; closing the popup then quits the app, unless somebody has other plans.
    bool Validate(const Version& installedVersion, const std::optional<Version>& minVersion,
                  const std::optional<Version>& recommendedVersion,
                  CloseAction onCloseCallbackLowerThanMinVersion = nullptr,
                  CloseAction onCloseCallbackLowerThanRecommendVersion = nullptr);

    void ForceKill(CloseAction onCloseCallback);
    void PromptRecommendVersion(CloseAction onCloseCallback);
    static void Quit();

private:
    template <class Popup>
    Task<> Show(CloseAction onClose);

    Ref<Olm_Core::UI::WindowManager> windowManager;
};

}  // namespace Varrow::Tindle::Services
