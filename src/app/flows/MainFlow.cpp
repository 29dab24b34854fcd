#include "app/flows/MainFlow.h"

#include "app/flows/MenuFlow.h"
#include "app/splash/GlobalParamsUtils.h"

PLATFORM_REGISTER(Varrow::Tindle::Environment::MainFlow)

namespace Varrow::Tindle::Environment {

// Runs a step of the start that the app can do without.
static Task<> Try(std::string name, Task<> step, CancellationToken ct) {
    try {
        co_await std::move(step);
    } catch (...) {
        ct.ThrowIfCancelled();
        Log::CurrentException("[MainFlow] " + name);
    }
}

Task<> MainFlow::Process(Olm_Core::Flows::VoidFlowData, CancellationToken ct) {
    co_await Try("The built-in configuration", _embeddedConfigLoader->Fetch(ct), ct);
    Detach(Try("The configuration", Configure(), {}));

    const CancellationSource film({ct});
    const Task<> splash = Try("The splash", Splash(ct), ct);
    const Task<> initialization = Try("The initialization", Initialize(film.Token()), ct);
    co_await splash;
    film.Cancel();
    // The menu takes this screen over, and hides it.
    co_await Try("The loading screen", _loadingService->ShowLoadingScreen(), ct);
    co_await initialization;
    Log::Info("[MainFlow] All initializations complete");

    TellSessionStart();
    if (_splash) co_await Try("The end of the splash", _splash->Close(ct), ct);
    FinishAndSwitchTo<MenuFlow>();
}

Task<> MainFlow::Splash(CancellationToken ct) {
    _splash = co_await _windowManager->OpenAsync<Window>({.caching = false}, ct);
    co_await _splash->Show(ct);
    if (Utils::GlobalParamsUtils::IsSupportingVideo())
        co_await _splash->PlayVideo(ct);
    else
        co_await _splash->PlayStatic(ct);
}

// What the server sends counts from the next menu on, however late it comes. Where to ask for it stands in
// the built-in configuration: the last one that came may say nothing of it.
Task<> MainFlow::Configure() {
    const Task<> answer = _remoteConfigLoader->Fetch();
    if (answer.Status() != TaskStatus::Completed) _remoteConfigLoader->Recall();
    co_await answer;
}

Task<> MainFlow::Initialize(CancellationToken patience) {
    co_await _gameBootstrapper->Initialize(std::move(patience));
    Log::Info("[MainFlow] Initialization complete");
}

void MainFlow::TellSessionStart() {
    const Facts& facts = The<Facts>();
    try {
        _sessionStartEvent->Fire({.splitGroup = "1",
                                  .executionStartTime = The<Clock>().UtcNow(),
                                  .deviceModel = facts.deviceModel,
                                  .deviceType = Utils::GlobalParamsUtils::GetDeviceTypeName(),
                                  .deviceMemory = facts.memoryMegabytes,
                                  .screen = facts.screenSize,
                                  .operatingSystem = facts.operatingSystem,
                                  .timeZone = float(Clock::ZoneOffset() / 3600),
                                  .store = Utils::GlobalParamsUtils::GetStoreName(),
                                  .language = facts.systemLanguage});
    } catch (...) {
        Log::CurrentException("[MainFlow] The start of the session");
    }
}

}  // namespace Varrow::Tindle::Environment
