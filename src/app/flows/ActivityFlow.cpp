/*
 * Takes one activity from the loading screen to the return to the menu. Process awaits Launch,
 * which shows the screen and fetches the content, and then Play, which starts the activity, hides
 * the screen and waits for the end. A failure in either is logged and leads to the menu as well.
 */
#include "app/flows/ActivityFlow.h"

#include "app/catalogue/ThemeNames.h"
#include "app/content/AssetKeyUtils.h"
#include "app/flows/MenuFlow.h"
#include "app/services/AudioAliases.h"

PLATFORM_REGISTER(Varrow::Tindle::Environment::ActivityFlow)

namespace Varrow::Tindle::Environment {

using Olm_Core::EnvCore::Activities::ActivityInfo;

constexpr double longestLaunch = 15;  // seconds

Task<> ActivityFlow::Process(ActivityFlowData data, CancellationToken ct) {
    // The loading time runs on this token until the screen is hidden: only a failed launch ends it.
    const CancellationSource launch({ct});
    // C++ allows no co_await inside a catch handler, so this flag carries the failure out to where
    // the screen can be hidden.
    bool hasFailed = false;
    try {
        co_await Launch(data.activityInfo, launch);
        co_await Play(data.activityInfo, ct);
    } catch (...) {
        // When the master cancels this flow, it is already off the stack. Going on to the switch
        // below would then end the whole stack, its successor included.
        if (ct.IsCancelled()) throw;
        Log::CurrentException("[ActivityFlow] " + data.activityInfo->Identificator());
        launch.Cancel();
        hasFailed = true;
    }
    if (hasFailed) co_await _loadingService->HideLoadingScreen(ct);
    FinishAndSwitchTo<MenuFlow>();
}

// Everything that the activity needs comes to this device.
Task<> ActivityFlow::Launch(ActivityInfo info, CancellationSource launch) {
    const std::string& id = info->Identificator();
    _crashDetector->SaveTrackedAction("loading_" + id);
    CancellationSource limit;
    // A source of its own, as `launch` lives on through Play. Screen and download share the 15
    // seconds: if the screen takes 2, the download has 13. After that `launch` is cancelled but
    // `ct` is not, so Process treats it as a failure.
    limit.CancelAfter(longestLaunch);
    const CancellationRegistration ending = limit.Token().Register([launch] { launch.Cancel(); });

    co_await _loadingService->ShowLoadingScreen(launch.Token());
    co_await _resourcesManager->DownloadActivityAsync(
        RemoteAssetDelivery::AssetKeyUtils::PrepareKeysForActivity(info->Reference(), id), launch.Token());
}

Task<> ActivityFlow::Play(ActivityInfo info, CancellationToken ct) {
    _crashDetector->SaveTrackedAction("start_" + info->Identificator());
    const auto activity = co_await _activityManager->StartActivity(info, ct);
    TellLoadComplete(info->Identificator());
    co_await _loadingService->HideLoadingScreen(ct);
    co_await activity->WaitForCompletion().OrCancelled(ct);
    if (_audioService) _audioService->PlayAudio(Audio::AudioAliases::Global_SFX::Audio_button_click);
}

void ActivityFlow::TellLoadComplete(const std::string& id) {
    if (!_loadCompleteAnalyticEvent) return;
    // "Farm_Puzzle_1" gives the tag "farm". Without an underscore the whole id is the tag, and an
    // id with no known theme is reported in place of one.
    const std::string theme = Activities::GetAnalyticThemeNameFromTag(LowerCase(id.substr(0, id.find('_'))));
    _loadCompleteAnalyticEvent->Fire(_loadingService->GetLastLoadingTimeSeconds(), LowerCase(id),
                                     theme.empty() ? id : theme);
}

}  // namespace Varrow::Tindle::Environment
