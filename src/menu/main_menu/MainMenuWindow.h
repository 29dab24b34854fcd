#pragma once

#include "app/analytics/ScreenViewCounterService.h"
#include "app/flows/ActivityMenuWindow.h"
#include "menu/gate/AgeVerificationService.h"
#include "menu/main_menu/MainMenuAudioController.h"
#include "menu/main_menu/MainMenuCategoryScroll.h"
#include "menu/main_menu/MainMenuScroll.h"
#include "menu/main_menu/ThemeNameStorageService.h"

namespace Varrow::Tindle::Windows {

// The picture menu: a strip of categories, and the activities of the open one below.
class MainMenuWindow : public ActivityMenuWindow {
public:
    void OpenCategory(const std::string& categoryTag);
    void OpenCategorySilently(const std::string& categoryTag);

    void StartActivity(const ActivityInfo& activity);
    void UpdateNewActivitiesStatus() { _mainMenuCategoryScroll->UpdateNewActivitiesStatus(); }
    Task<> TryOpenParentGate();
    Task<> Completion(CancellationToken cancellation) override;

protected:
    void OnCreate() override;
    void OnOpen() override;
    void OnClosed() override;
    Task<> Showing(CancellationToken cancellation) override;

private:
    void Setup();
    Task<> ShowForTheFirstTime();

    Ref<CanvasGroup> _canvasGroup;
    Ref<Button> _settingsButton;
    Ref<UI::MainMenu::MainMenuAudioController> _mainMenuAudioController;
    std::shared_ptr<UI::MainMenu::MainMenuConfig> _mainMenuConfig;
    Ref<UI::MainMenu::MainMenuScroll> _mainMenuScroll;
    Ref<UI::MainMenu::MainMenuCategoryScroll> _mainMenuCategoryScroll;
    Service<Olm_Core::UI::WindowManager> _windowManager;
    Service<Activities::RecentlyPlayedActivityTracker> _recentlyPlayedActivityTracker;
    Service<Services::AgeVerificationService> _ageVerificationService;
    OptionalService<Services::ThemeNameStorageService> _themeNameStorageService;
    OptionalService<ScreenViewCounterService> _screenViewCounterService;
    std::string _openedCategoryTag;
    bool _isFirstOpen = true;

    BOOST_DESCRIBE_CLASS(MainMenuWindow, (ActivityMenuWindow), (), (),
                         (_canvasGroup, _settingsButton, _mainMenuAudioController, _mainMenuConfig,
                          _mainMenuScroll, _mainMenuCategoryScroll, _windowManager,
                          _recentlyPlayedActivityTracker, _ageVerificationService, _themeNameStorageService,
                          _screenViewCounterService))
};

}  // namespace Varrow::Tindle::Windows
