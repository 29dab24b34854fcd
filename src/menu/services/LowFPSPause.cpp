/*
 * Each update feeds the unscaled frame time into a smoothed average, and an unbroken run of slow
 * results opens the popup and sets the time scale to 0. The close button sets it back to 1 and
 * starts a grace period, during which updates only count the timer down.
 */
#include "menu/services/LowFPSPause.h"

#include "platform/ui/Button.h"

PLATFORM_REGISTER(Varrow::Tindle::LowFPSPause)

namespace Varrow::Tindle {

void LowFPSPause::OnEnable() {
    if (const Ref<Button> button = closeButton ? closeButton->Find<Button>() : nullptr)
        HearWhileEnabled(button->Clicked(), &LowFPSPause::OnCloseButtonClicked);
}

void LowFPSPause::OnDisable() {
    // Disabling during a pause resumes as the button would; otherwise the time scale would stay at
    // 0 with no popup handler left to restore it.
    if (isPaused) OnCloseButtonClicked();
}

void LowFPSPause::OnUpdate() {
    if (isPaused || !popupPanel || !closeButton) return;
    const float seconds = The<Clock>().UnscaledDelta();
    if (graceTimer > 0)
        graceTimer -= seconds;
    else
        Measure(seconds);
}

void LowFPSPause::Measure(float seconds) {
    constexpr float smoothing = 0.1f;
    // The average starts at 0 and moves a tenth of the way each time. With steady frames of 0.1 s
    // and a threshold of 15, it first passes 1/15 s at the 11th measurement, so five in a row are
    // reached at the 15th.
    deltaTime += (seconds - deltaTime) * smoothing;
    if (deltaTime * fpsThreshold <= 1) {
        lowFPSCount = 0;
        totalLowFPS = 0;
        return;
    }
    ++lowFPSCount;
    totalLowFPS += 1 / deltaTime;
    if (lowFPSCount < consecutiveFramesThreshold) return;
    Report();
    PauseGame();
}

void LowFPSPause::Report() {
    const std::string message =
        fmt::format("Low FPS Detected for {} consecutive frames. Average FPS: {}. Pausing the game.",
                    consecutiveFramesThreshold, totalLowFPS / float(lowFPSCount));
    Log::Warning(message);
    popupPanel->SetActive(true);
    if (body) body->SetText(message);
}

void LowFPSPause::PauseGame() {
    The<Clock>().SetTimeScale(0);
    isPaused = true;
    Log::Info("Game Paused due to continuous low FPS");
}

void LowFPSPause::OnCloseButtonClicked() {
    if (popupPanel) popupPanel->SetActive(false);
    ResumeGame();
}

void LowFPSPause::ResumeGame() {
    The<Clock>().SetTimeScale(1);
    lowFPSCount = 0;
    totalLowFPS = 0;
    isPaused = false;
    graceTimer = gracePeriod;
    Log::Info("Game Resumed, entering grace period");
}

}  // namespace Varrow::Tindle
