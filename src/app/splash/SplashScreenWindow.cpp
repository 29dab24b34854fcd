/*
 * Plays the opening film, or shows a static logo when the film is not ready to play. PlayVideo
 * asks the player to prepare, polls it up to a time limit, and checks the picture before it
 * starts. Both waits on the film have a deadline on the unscaled clock, so a stalled player cannot
 * hold up the splash screen for good.
 */
#include "app/splash/SplashScreenWindow.h"

PLATFORM_REGISTER(Varrow::Tindle::Windows::SplashScreenWindow)

namespace Varrow::Tindle::Windows {

constexpr double logoSeconds = 3;
constexpr double longestPreparation = 5;  // seconds; then the logo has to do
constexpr double afterTheEnd = 0.5;       // seconds that a film may overrun its length
constexpr int narrowestPicture = 16;      // pixels; what is no wider is none

Task<> SplashScreenWindow::PlayStatic(CancellationToken ct) {
    // Switched off here because PlayVideo may arrive with a player that is still preparing or has
    // failed.
    videoPlayer->SetEnabled(false);
    _staticLogo->SetEnabled(true);
    co_await Delay(logoSeconds, ct);
}

Task<> SplashScreenWindow::PlayVideo(CancellationToken ct) {
    HearWhileEnabled(videoPlayer->EndReached(), &SplashScreenWindow::OnVideoFinished);
    videoPlayer->SetTarget(Camera::Main());
    videoPlayer->Prepare();
    Log::Info("[SplashScreenWindow] Prepare video");
    const double latest = The<Clock>().UnscaledNow() + longestPreparation;
    co_await WaitUntil(
        [=, player = videoPlayer] {
            // Failure and the deadline end the wait too, so readiness has to be checked again
            // afterwards.
            return player->IsPrepared() || player->HasFailed() || The<Clock>().UnscaledNow() > latest;
        },
        ct);
    Log::Info("[SplashScreenWindow] Prepare video finished");

    const auto& texture = videoPlayer->GetTexture();
    if (!videoPlayer->IsPrepared() || !texture || texture->Size().x <= narrowestPicture) {
        Log::Info("[SplashScreenWindow] Video texture is not ready, showing static logo instead.");
        co_return co_await PlayStatic(ct);
    }
    videoPlayer->Play();
    Log::Info("[SplashScreenWindow] Video started playing");
    // Bounds the wait in case the end is not reported: a film of 4 seconds gets 4.5 from here.
    const double end = The<Clock>().UnscaledNow() + videoPlayer->Length() + afterTheEnd;
    co_await WaitUntil([this, end] { return _isVideoFinished || The<Clock>().UnscaledNow() >= end; }, ct);
    Log::Info("[SplashScreenWindow] Video finished playing");
}

}  // namespace Varrow::Tindle::Windows
