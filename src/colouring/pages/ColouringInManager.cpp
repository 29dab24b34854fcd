#include "colouring/pages/ColouringInManager.h"

#include "backend/analytics/EndEvents.h"
#include "core/app/ActivityRoundCompletedSignal.h"

PLATFORM_REGISTER(Varrow::Tindle::Colouring::ColouringInManager)

namespace Varrow::Tindle::Colouring {

void ColouringInManager::OnWake() {
    if (!mainCamera) mainCamera = Camera::Main();
    inputController = Object().Find<ColouringInputController>();
    _pageIndex = startingPageIndex;
}

void ColouringInManager::OnEnable() {
    HearWhileEnabled(inputController->Dragged(), &ColouringInManager::OnDragged);
    HearWhileEnabled(inputController->Released(), &ColouringInManager::OnReleased);
    HearWhileEnabled(regionFiller->OnRegionFilled.Raised(), &ColouringInManager::OnRegionFilled);
    HearWhileEnabled(inputController->PressedAndHold(), &ColouringInManager::OnPressedAndHold);
}

Task<> ColouringInManager::Begin() {
    const CancellationToken lifetime = Lifetime();
    ShowLoading(true);
    regionFiller->PreloadShader();
    co_await audioManager->Initialize();
    lifetime.ThrowIfCancelled();
    colouringGameData->Init();
    co_await DisplayColouringImage(_pageIndex);
    analyticService = co_await analyticServiceFactory->GetService().OrCancelled(lifetime);
    lifetime.ThrowIfCancelled();
    loadingScreen->Hide();
}

void ColouringInManager::ShowLoading(bool isShown) {
    if (_loadingAnimObject) _loadingAnimObject->SetActive(isShown);
}

Task<> ColouringInManager::DisplayColouringImage(int pageIndex) {
    wishedPage = pageIndex;
    if (std::exchange(isLoading, true)) co_return;
    ShowLoading(true);
    while (wishedPage) {
        const int page = *std::exchange(wishedPage, {});
        co_await colouringGameData->LoadSpecificPage(page, Lifetime());
        if (!wishedPage) ShowPage(page);
    }
    ShowLoading(false);
    isLoading = false;
}

// A page that could not be loaded leaves the one before.
void ColouringInManager::ShowPage(int pageIndex) {
    cachedDrawStrokePoints.clear();
    if (const auto& page = colouringGameData->LoadedPage()) {
        regionFiller->AssignColouringPage(page);
        audioManager->PlayPageInitClip(pageIndex);
    }
    audioManager->Reset();
}

void ColouringInManager::OnPressedAndHold(const SwipeInput& input) {
    if (regionFiller->TryFill(mainCamera->ScreenToWorld(input.EndPosition)))
        audioManager->PlayPaintFillClip();
}

// Many points may come in a frame. They are drawn once in each, and the last one begins the next batch.
void ColouringInManager::OnDragged(const SwipeInput& input) {
    const auto point = regionFiller->GetStrokeUV(mainCamera->ScreenToWorld(input.EndPosition));
    if (point.isOutOfBounds && cachedDrawStrokePoints.empty()) return;
    const bool isNewFrame = lastFrameCount != The<Clock>().Frame();
    if (!cachedDrawStrokePoints.empty() && (point.isOutOfBounds || isNewFrame)) {
        cachedDrawStrokePoints.push_back(point.place);
        DrawCachedStrokePoints();
    }
    if (point.isOutOfBounds) return;
    lastFrameCount = The<Clock>().Frame();
    cachedDrawStrokePoints.push_back(point.place);
}

void ColouringInManager::OnReleased(const SwipeInput&) {
    if (!cachedDrawStrokePoints.empty()) DrawCachedStrokePoints();
}

void ColouringInManager::DrawCachedStrokePoints() {
    regionFiller->DrawStrokes(std::exchange(cachedDrawStrokePoints, {}), strokeRadius);
    if (!strokeSoundEnd) audioManager->PlayStrokeDraw();
    strokeSoundEnd = The<Clock>().Now() + strokeDrawingAudioStopDelay;
}

void ColouringInManager::OnUpdate() {
    if (!strokeSoundEnd || The<Clock>().Now() < *strokeSoundEnd) return;
    strokeSoundEnd.reset();
    audioManager->StopStrokeDraw();
}

void ColouringInManager::OnRegionFilled() {
    audioManager->OnColourFilled();
    audioManager->IncreaseColourFillCount();
    ++fills;
    usedColors.insert(FillColour().ToText());
}

void ColouringInManager::SetFillColour(const Colour& colour) {
    regionFiller->SetFillColor(colour);
    audioManager->PlayColourSelectClip();
    const auto place = std::ranges::find(colours, colour);
    if (place != colours.end()) audioManager->PlayColourClip(int(place - colours.begin()));
    audioManager->OnColourSelected();
}

void ColouringInManager::ShowNextImage() {
    RoundCompleted();
    if (++_pageIndex >= colouringGameData->TotalPagesCount()) _pageIndex = 0;
    Detach(DisplayColouringImage(_pageIndex));
}

void ColouringInManager::ClearFilledColors() {
    fills = 0;
    ++refreshes;
    usedColors.clear();
    regionFiller->Clear();
}

void ColouringInManager::RoundCompleted() {
    const auto& page = colouringGameData->LoadedPage();
    Fenn::Analytic::ColoringEndEvent record = {.Theme = Fenn::Analytic::ThemeViewEventExtension::Value(theme),
                                               .Fills = std::exchange(fills, 0),
                                               .Colors = int(std::exchange(usedColors, {}).size()),
                                               .Refreshes = std::exchange(refreshes, 0)};
    if (page && page->ColouringImage()) record.Image = page->ColouringImage()->Name();
    if (analyticService) analyticService->LogEvent(record);
    signalBus->Fire<Fenn::Foundation::Signals::ActivityRoundCompletedSignal>();
}

void ColouringInManager::OnDestroy() {
    RoundCompleted();
    colouringGameData->Release();
}

}  // namespace Varrow::Tindle::Colouring
