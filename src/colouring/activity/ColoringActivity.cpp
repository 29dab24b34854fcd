/*
 * Runs a colouring activity from its opening to its record. Init finds the window, wires its
 * buttons and starts loading the first page; the book stays hidden until that is done. A turn of
 * the page fades the outline out, loads through the sprites loader and fades it in again. Along
 * the way the handlers collect the colours used and the page shown, and OnDestroy sends them
 * before it takes the parts down. Loading is tied to the activity's lifetime, so a cancelled wait
 * does not go on to touch the book.
 */
#include "colouring/activity/ColoringActivity.h"

#include "app/catalogue/ThemeNames.h"
#include "app/splash/GlobalParamsUtils.h"
#include "backend/analytics/EndEvents.h"

PLATFORM_REGISTER(Activities::Coloring::ColoringActivity)
PLATFORM_REGISTER(Activities::Coloring::ColoringInstaller)
PLATFORM_REGISTER(Activities::Coloring::ColoringSheetButtons)

namespace Activities::Coloring {

using ::Coloring::AssetLoading::ColoringSpritesLoader;
using Olm_Core::EnvCore::Activities::ActivityFinishReason;
using Varrow::Tindle::Utils::ScreenDetector::IsTablet;
using Fade = ColoringBook::Fade;

void ColoringInstaller::InstallBindings(Container& container) {
    container.Bind<ColoringSoundsController>().Instance(_soundsController);
    container.Bind<ColoringBook>().Instance(_coloringBook);
}

void ColoringSheetButtons::Bind() {
    const Ref<ColoringWindow> window = _windowManager->TryGetFromCurrentWindows<ColoringWindow>();
    if (!window || !window->Content()) return;
    const Ref<Button> refresh = window->Content()->_refreshButton;
    Hear(refresh->Clicked(), [this] { _coloringBook->ClearPaint(); });
    // On a tablet the two handlers are attached here, elsewhere in SetUpWindow. Attached in both
    // places, they would run twice for one click.
    if (!IsTablet()) return;
    const Ref<ColoringActivity> activity = Object().Find<ColoringActivity>();
    refresh->Clicked().Add(activity.Get(), &ColoringActivity::OnRefreshButtonClickedHandler);
    window->Content()->_blankCanvasButton->Clicked().Add(activity.Get(),
                                                         &ColoringActivity::BlankCanvasEnabledHandler);
}

Task<> ColoringActivity::Process(CancellationToken cancellationToken) {
    co_await SafeExecute(_activityBootOperation, cancellationToken);
    // The condition is never true, so the wait ends only by cancellation. Without it the activity
    // would be over as soon as it had started up.
    co_await WaitUntil([] { return false; }, cancellationToken);
}

void ColoringActivity::Init() {
    _coloringWindow = _windowManager->TryGetFromCurrentWindows<ColoringWindow>();
    // The window is set up before its content is asked for in the next check.
    if (_coloringWindow) _coloringWindow->Init();
    if (!_coloringWindow || !_coloringWindow->Content()) {
        Log::Error("There is no window to colour in.");
        Finish(ActivityFinishReason::Exception);  // a child could not leave it
        return;
    }
    SetUpWindow();
    _coloringBook->Init(this, _coloringWindow);
    // Hidden until LoadAllAssets shows it, so no empty book is seen while the first page loads.
    _coloringBook->Object().SetActive(false);
    if (!_coloringImagesData) return Log::Error("The colouring book has no pages.");

    _currentSpritesAmount = int(_coloringImagesData->GetAssetReferences().size());
    _soundsController->Init();
    // Has to exist before LoadAllAssets starts, which loads through it at once. The count of pages
    // is set earlier for the same reason: it decides on the arrows.
    _spritesLoader = std::make_shared<ColoringSpritesLoader>(_coloringImagesData, _resourceAccessToken);
    Detach(LoadAllAssets());
    // Not waited for, so colouring does not depend on it. The service may still be missing at the
    // end, which is why the record checks for it.
    Ignore(FetchAnalyticService());
    if (_themeNameStorage && !_themeNameStorage->CurrentThemeName.empty())
        _currentThemeTag = _themeNameStorage->CurrentThemeName;
}

void ColoringActivity::SetUpWindow() {
    const Ref<ColoringContentBindingData>& content = _coloringWindow->Content();
    // The left button may be absent from a layout; the others are taken as given.
    if (content->_leftButton) Hear(content->_leftButton->Clicked(), &ColoringActivity::ShowPreviousImage);
    Hear(content->_rightButton->Clicked(), &ColoringActivity::ShowNextImage);
    if (IsTablet()) return;
    Hear(content->_blankCanvasButton->Clicked(), &ColoringActivity::BlankCanvasEnabledHandler);
    Hear(content->_refreshButton->Clicked(), &ColoringActivity::OnRefreshButtonClickedHandler);
}

Task<> ColoringActivity::FetchAnalyticService() {
    _analyticService = co_await _analyticServiceFactory->GetService();
}

// The book opens when its page is there and being named.
Task<> ColoringActivity::LoadAllAssets() {
    // Taken before the first wait and kept in the coroutine, so it can still be checked when the
    // activity has gone.
    const CancellationToken lifetime = Lifetime();
    _coloringWindow->SetLoadingAnimationState(true);
    // Begun before the page is loaded, so the child hears something while waiting.
    const Task<> introduction = WhenEnded(_soundsController->PlayPageInitClip());
    co_await LoadColoringSprite(_pageIndex);
    co_await introduction;
    // The activity may have ended during the introduction, and the lines below use its book and
    // window.
    lifetime.ThrowIfCancelled();
    _coloringBook->Object().SetActive(true);
    _coloringWindow->SetLoadingAnimationState(false);
}

void ColoringActivity::TurnPage(int step) {
    if (_currentSpritesAmount == 0) return;
    // The amount is added because % keeps the sign in C++. With 5 pages, a step of -1 from page 0
    // gives (0 - 1 + 5) % 5 = 4, and a step of 1 from page 4 gives 10 % 5 = 0.
    _pageIndex = (_pageIndex + step + _currentSpritesAmount) % _currentSpritesAmount;
    _blankCanvasActive = false;
    _coloringWindow->SetLoadingState(true);
    // The load waits for the fade, so the picture is not swapped in full view. It reads _pageIndex
    // at that moment, so a further turn made meanwhile counts.
    _coloringBook->SetFadeForOutline(Fade::Out, [this] { Detach(LoadAnotherPage()); });
}

Task<> ColoringActivity::LoadAnotherPage() {
    // A page that fails to load still gets here normally, so the outline fades in again. Only
    // cancellation skips the rest.
    co_await LoadColoringSprite(_pageIndex);
    _soundsController->PlayNextPageClip(_pageIndex);
    _coloringBook->SetFadeForOutline(Fade::In);
}

Task<std::shared_ptr<Sprite>> ColoringActivity::TryLoadSprite(int index) {
    const CancellationToken lifetime = Lifetime();
    std::shared_ptr<Sprite> sprite;
    try {
        sprite = co_await _spritesLoader->LoadAssetAsync(index, lifetime);
    } catch (const std::exception& error) {
        // A cancelled load can arrive here as an exception too; it is passed on as cancellation
        // instead of being logged as a failure.
        lifetime.ThrowIfCancelled();
        Log::Exception(error, "A page could not be loaded");
    }
    // The loader may also finish although the activity has ended, and its page must not reach the
    // book then.
    lifetime.ThrowIfCancelled();
    co_return sprite;
}

// The page that was there stays when no other one comes.
Task<> ColoringActivity::LoadColoringSprite(int index) {
    _coloringWindow->SetLoadingState(true);
    if (const std::shared_ptr<Sprite> sprite = co_await TryLoadSprite(index)) {
        _currentSprite = sprite;
        // Paint of the page before is removed first, or it would lie on the new picture.
        _coloringBook->CleanUp(ColoringBook::Clean::All);
        _coloringBook->Refresh(sprite);
    } else {
        Log::Error("LoadSprites failed. No sprites or null. ");
    }
    _coloringWindow->SetLoadingState(false);
    // With a single page there is nowhere to turn to.
    _coloringWindow->ShowArrows(_currentSpritesAmount > 1);
}

void ColoringActivity::BlankCanvasEnabledHandler() {
    _blankCanvasActive = true;
    _coloringBook->EnableBlankCanvas();
    // The exchange lets only the first of several taps unload the page. From here on the record
    // has an empty image name, until another page is loaded.
    if (std::exchange(_currentSprite, nullptr)) _spritesLoader->UnloadAsset();
}

void ColoringActivity::OnFingerDownHandler(bool isDown, ToolType tool) {
    if (isDown)
        _soundsController->PlayStrokeDrawSFX(tool);
    else
        _soundsController->StopStroke(ColoringSoundsController::Ending::OfStroke);
    const Colour& color = _coloringWindow->CurrentSelectedColor();
    // Runs when the finger goes down and when it lifts, but a colour is added once, so the size of
    // the list is the number of different colours.
    if (!std::ranges::count(_usedColors, color)) _usedColors.push_back(color);
}

void ColoringActivity::OnToolSelectedHandler(ToolType tool) {
    Detach(_soundsController->PlayToolSelectionSound(tool));
}

void ColoringActivity::SendRoundCompleteAnalyticEvent() {
    Fenn::Analytic::ColoringEndEvent record = {
        .Theme = Varrow::Tindle::Activities::GetAnalyticThemeNameFromTag(_currentThemeTag),
        .Image = _currentSprite ? _currentSprite->Name() : std::string(),
        .Colors = int(_usedColors.size()),
        .Refreshes = _refreshesCount};
    // Counted apart from the rest, so that a failure here costs only this number and the record is
    // still sent.
    Tell("the count of coloured regions",
         [&] { record.Fills = _coloringBook->GetPaintedSegmentsData().paintedSegments; });
    if (_analyticService) _analyticService->LogEvent(record);
}

// Each step is taken, also when one before it fails.
void ColoringActivity::OnDestroy() {
    // Comes first, as it reads the name of the page and the painted regions, which the steps below
    // give up.
    Tell("the record of the round", [this] { SendRoundCompleteAnalyticEvent(); });
    Tell("the count of rounds", [this] { _activityRoundsTracker->Increment(); });
    Tell("the unloading of pages", [this] {
        // There is no loader when Init stopped early for want of a window or of pages.
        if (_spritesLoader) _spritesLoader->FullUnload();
    });
    Tell("the end of the sounds", [this] { _soundsController->UnloadAll(); });
    Tell("the end of the book", [this] { _coloringBook->Dispose(); });
    // Comes last, because FullUnload returns the current page through this token.
    Tell("the return of what was loaded", [this] { _resourceAccessToken->Dispose(); });
}

}  // namespace Activities::Coloring
