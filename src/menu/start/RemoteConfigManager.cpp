/*
 * Updates the settings and checks the network side by side, then starts the older services with
 * the settings as they stand. UpdateSettings builds a short-lived chain of sender, client, tokens
 * and configs service for one ProjectSettingsManager. When patience runs out the start goes ahead,
 * but the update continues and can still change the settings afterwards.
 */
#include "menu/start/RemoteConfigManager.h"

#include "backend/auth/TokenManager.h"
#include "backend/http/ApiClient.h"
#include "backend/http/HttpErrors.h"
#include "backend/http/WebRequestDataSender.h"
#include "menu/settings/ProjectSettingsManager.h"
#include "platform/tasks/Waits.h"
#include "platform/web/HttpClient.h"

PLATFORM_REGISTER(Varrow::Tindle::Game::RemoteConfigManager)

namespace Varrow::Tindle::Game {

using Fenn::Foundation::AppVersion::UpgradeConfig;
using Fenn::Foundation::AppVersion::Version;
using Fenn::Networking::InternetConnectionStatus;

Task<> RemoteConfigManager::Initialize(CancellationToken patience) {
    const Task<> answers = WhenAll(LoadRemoteConfig(patience), WatchNetwork());
    // Only asks whether the answers are done and does not await them, so an exception from
    // WatchNetwork does not come out here and the bootstrapper still starts.
    co_await WaitUntil([=] { return answers.IsDone() || patience.IsCancelled(); });
    Detach(bootstrapper->Bootstrap(projectSettings));
}

Task<> RemoteConfigManager::LoadRemoteConfig(CancellationToken patience) {
    try {
        // The order matters: the links and the minimum version are both read from the settings
        // that this step may replace. If it throws, both later steps are skipped. A document
        // refused for its low version does not throw, so they then run with the local settings.
        co_await UpdateSettings(std::move(patience));
        bootstrapper->UpdateLinks(*projectSettings);
        ValidateMinimumSupportedVersion();
    } catch (const Fenn::Networking::ConnectionError&) {
        // The settings that came with the app will do.
    } catch (...) {
        Log::CurrentException("The settings were not updated");
    }
}

// Through a client of its own, as the one of the app is made by these settings.
Task<> RemoteConfigManager::UpdateSettings(CancellationToken patience) {
    using namespace Fenn::GamingService;
    const auto network = projectSettings->GetNetworkSettings();
    const auto gamingService = projectSettings->GetGamingServiceSettings();
    const auto sender = std::make_shared<Fenn::Networking::WebRequestDataSender>(
        nullptr, network->InitialRetryDelay, network->MaxRetryDelay);
    const auto client = std::make_shared<Fenn::Networking::ApiClient>(sender);
    const auto tokens = std::make_shared<TokenManager>(*gamingService, storageManager);
    const auto configs = std::make_shared<ConfigsService>(gamingService, client, tokens);
    const auto manager = std::make_shared<Settings::ProjectSettingsManager>(projectSettings, storageManager,
                                                                            configs, quietMoment);
    // If patience ends during the fetch, the stored document is applied at once, in time for the
    // bootstrapper. The fetch is not cancelled, and its newer document can still follow at a quiet
    // moment. The registration is a local, meant for this wait only, and the callback shares
    // ownership of the manager.
    const CancellationRegistration meanwhile = patience.Register([manager] { manager->TakeLastDocument(); });
    co_await manager->InitializeAsync();
}

Task<> RemoteConfigManager::WatchNetwork() {
    // The first status is awaited before the manager is initialised, so that it starts with a real
    // result; it gets the check as well, to repeat it.
    const InternetConnectionStatus status = co_await CheckOnlineStatus();
    const auto check = [self = Ref<RemoteConfigManager>(this)] { return self->CheckOnlineStatus(); };
    connectionStatusManager->InternalInitialize(status, check, *projectSettings->GetNetworkSettings());
}

Task<InternetConnectionStatus> RemoteConfigManager::CheckOnlineStatus() {
    const std::string& address = projectSettings->GetAnalyticsSettings()->endpointUrl;
    if (address.empty()) co_return InternetConnectionStatus::Online;
    // HEAD asks for no body, since only whether an answer comes is of interest.
    const HttpResponse answer = co_await The<HttpClient>().Send({.method = "HEAD", .address = address});
    // Only a connection error counts as offline; an answer such as 404 still shows that the
    // network works.
    co_return answer.outcome == HttpResponse::Outcome::ConnectionError ? InternetConnectionStatus::Offline
                                                                       : InternetConnectionStatus::Online;
}

bool RemoteConfigManager::ValidateMinimumSupportedVersion() {
    const auto& configs = projectSettings->upgradeConfigs;
    // Every platform other than Android uses the iOS limits.
    const UpgradeConfig& config =
        The<Facts>().platform == "Android" ? configs.androidConfig : configs.iOSConfig;
    const std::optional<Version> installed = Version::Parse(The<Facts>().appVersion);
    // During the start LoadRemoteConfig catches and logs this; a direct caller has to handle it.
    if (!installed) throw FormatError("The app's own version cannot be read.");
    return versionValidationService->Validate(*installed, config.GetMinVersion(),
                                              config.GetRecommendedVersion());
}

}  // namespace Varrow::Tindle::Game
