#pragma once

#include "app/analytics/ScreenViewCounterService.h"
#include "menu/parents/ParentGateTabs.h"
#include "presentation/windows/WindowManager.h"

namespace Varrow::Tindle::Windows {

// The parents' area, which lies over the menu: a row of buttons, and the tab of the one pressed last.
class ParentGateWindow : public Olm_Core::UI::Window {
public:
    void Toggle(size_t tabIndex);
    void CloseWindow();

protected:
    void OnCreate() override;
    Task<> Closing(CancellationToken cancellation) override;
    Task<> Showing(CancellationToken cancellation) override;

private:
    void CountVisit(const std::string& screen, const std::string& trigger);

    uint32_t startingIndex = 0;
    std::vector<UI::ParentGate::ParentGateMapping> mappings;
    Ref<Button> _homeButton;
    Service<Olm_Core::UI::WindowManager> _windowManager;
    OptionalService<ScreenViewCounterService> _screenViewCounterService;
    size_t activeTabIndex = 0;

    BOOST_DESCRIBE_CLASS(ParentGateWindow, (Window), (), (),
                         (startingIndex, mappings, _homeButton, _windowManager, _screenViewCounterService))
};

}  // namespace Varrow::Tindle::Windows
