#include "menu/main_menu/MainMenuWindow.h"

PLATFORM_REGISTER(Varrow::Tindle::Windows::MainMenuWindow)

namespace Varrow::Tindle::Windows {

// The menu takes no touches while this exists, and does again on every way out.
class Deaf {
public:
    using Switch = void (CanvasGroup::*)(bool);

    Deaf(Ref<CanvasGroup> group, Switch touches, bool before = true)
        : group(group), touches(touches), before(before) {
        (group.Get()->*touches)(false);
    }
    Deaf(const Deaf&) = delete;
    ~Deaf() {
        if (CanvasGroup* const alive = group.Get()) (alive->*touches)(before);
    }

private:
    Ref<CanvasGroup> group;
    Switch touches;
    bool before;
};

void MainMenuWindow::OnCreate() {
    ActivityMenuWindow::OnCreate();
    Hear(_settingsButton->Clicked(), [this] { Detach(TryOpenParentGate()); });
    Setup();
}

void MainMenuWindow::Setup() {
    _mainMenuScroll->Setup(this);
    _mainMenuCategoryScroll->Setup(this);
}

void MainMenuWindow::OnOpen() {
    ActivityMenuWindow::OnOpen();
    if (!_recentlyPlayedActivityTracker->RecentlyPlayedActivitiesIds().empty()) {
        _mainMenuScroll->SetupRecentlyPlayedCategory();
        _mainMenuCategoryScroll->UpdateRecentlyPlayedCategory();
    }
    _mainMenuCategoryScroll->RefreshStatus();
}

Task<> MainMenuWindow::Completion(CancellationToken cancellation) {
    constexpr double longestWait = 1;  // seconds
    const double latest = The<Clock>().UnscaledNow() + longestWait;
    co_await WaitUntil(
        [=, this] { return _mainMenuCategoryScroll->HasPictures() || The<Clock>().UnscaledNow() > latest; },
        std::move(cancellation));
}

Task<> MainMenuWindow::Showing(CancellationToken cancellation) {
    const Deaf untilShown(_canvasGroup, &CanvasGroup::SetInteractable);
    const Task<> appearing = std::exchange(_isFirstOpen, false) ? ShowForTheFirstTime() : Task<>();
    _mainMenuAudioController->PlayMusic();
    co_await ActivityMenuWindow::Showing(cancellation);
    co_await appearing.OrCancelled(cancellation);
}

Task<> MainMenuWindow::ShowForTheFirstTime() {
    _mainMenuAudioController->PlayRandomOpeningAudio();
    const Task<> appearing = _mainMenuScroll->ShowAppearingAnimation();
    OpenCategorySilently(_mainMenuConfig->FeaturedCategoryViewData().categoryTag);
    return appearing;
}

void MainMenuWindow::OnClosed() {
    _mainMenuAudioController->StopAllAudio();
    ActivityMenuWindow::OnClosed();
}

void MainMenuWindow::OpenCategory(const std::string& categoryTag) {
    const std::string openedBefore = _openedCategoryTag;
    OpenCategorySilently(categoryTag);
    _mainMenuAudioController->PlayCategoryAudio(categoryTag, openedBefore);
}

void MainMenuWindow::OpenCategorySilently(const std::string& categoryTag) {
    _mainMenuCategoryScroll->OpenCategory(categoryTag);
    _mainMenuScroll->OnOpenCategory(categoryTag);
    _openedCategoryTag = categoryTag;
}

void MainMenuWindow::StartActivity(const ActivityInfo& activity) {
    _mainMenuAudioController->PlayButtonClickSfx();
    _mainMenuAudioController->StopSpeaking();
    _recentlyPlayedActivityTracker->TrackActivity(*activity);
    if (_themeNameStorageService)
        _themeNameStorageService->SetCurrentActivityThemeName(activity->Identificator());
    Select(activity);
}

Task<> MainMenuWindow::TryOpenParentGate() {
    _mainMenuAudioController->PlayButtonClickSfx();
    const Deaf meanwhile(_canvasGroup, &CanvasGroup::SetBlocksPointer, _canvasGroup->BlocksPointer());
    using Asking = Services::AgeVerificationService::Asking;
    if (!co_await _ageVerificationService->VerifyAge(Asking::Always)) co_return;

    const Ref<Window> parentGate =
        co_await _windowManager->OpenAsync<Window>({.keyOverride = "ParentGateWindow"});
    co_await parentGate->Show();
    if (_screenViewCounterService && _settingsButton)
        _screenViewCounterService->ScreenVisited("parent_gate", _settingsButton->Name());
}

}  // namespace Varrow::Tindle::Windows
