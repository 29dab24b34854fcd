/*
 * Brings up the backend side in a fixed order: links, data sender and session timer, progress
 * tracking, gaming services, and analytics last. The one data sender and the one session timer
 * made here are shared by the gaming services and the analytics, so both must exist before either
 * is initialized. Exceptions from the links or the gaming services are logged and the start goes
 * on; others leave Bootstrap.
 */
#include "backend/hub/Bootstrapper.h"

#include "backend/analytics/AnalyticsGlobalParamsQuery.h"
#include "backend/http/WebRequestDataSender.h"
#include "core/app/ApplicationFocusListener.h"
#include "platform/base/Log.h"
#include "presentation/links/WebPageFactory.h"
#include "presentation/utils/SessionTimeTracker.h"

namespace Fenn::BackendHub {

// The manager gets the member gamingServicesFactory, because the parameter has been moved from by
// then. That relies on the header declaring the member before the manager, as members are
// initialized in the order of their declaration.
Bootstrapper::Bootstrapper(Ref<GamingService::IGamingServicesFactory> gamingServices,
                           Ref<Analytic::IAnalyticServiceFactory> analyticServices,
                           Ref<GameData::IActivityProgressTracker> activityProgressTracker,
                           Ref<Foundation::Storage::IStorageManager> storageManager)
    : gamingServicesFactory(std::move(gamingServices)),
      analyticServiceFactory(std::move(analyticServices)),
      storageManager(std::move(storageManager)),
      activityProgressTrackerManager(std::make_shared<GameData::ActivityProgressTrackerManager>(
          gamingServicesFactory, std::move(activityProgressTracker))) {}

void Bootstrapper::UpdateLinks(const IProjectSettings& settings) {
    // Links are not worth stopping the start for: whatever is thrown while they are read ends
    // here, and Bootstrap carries on.
    try {
        UI::WebPageFactory::UpdateUrlLookupTable(
            *Present(settings.GetExternalUrlsSettings()), The<Facts>().systemLanguage,
            {{UI::UrlKey::RateApp, settings.RateAppURL()}, {UI::UrlKey::ContactUs, settings.ContactUsURL()}});
    } catch (...) {
        Log::CurrentException("The links outside of the app are not known");
    }
}

Task<> Bootstrapper::Bootstrap(Ref<IProjectSettings> projectSettings) {
    UpdateLinks(*projectSettings);

    const auto network = Present(projectSettings->GetNetworkSettings());
    // No factory is passed, so requests go through the app's HTTP client.
    dataSender = std::make_shared<Networking::WebRequestDataSender>(nullptr, network->InitialRetryDelay,
                                                                    network->MaxRetryDelay);
    sessionTimeTracker = std::make_shared<Utils::SessionTimeTracker>(projectSettings->SessionResetDuration());
    // The listener is registered with a plain pointer; the member sessionTimeTracker is what keeps
    // the object alive.
    Foundation::ApplicationFocusListener::OnFocusChanged().Add(
        sessionTimeTracker.get(), &Foundation::ISessionTimeTracker::HandleApplicationFocusChange);

    // Held as a task and awaited only at the end, so an exception from it comes out after the
    // analytics have been set up.
    const Task<> progress = StartProgress(projectSettings);

    // Whoever awaits the analytics needs them with or without a backend.
    try {
        // Awaited inside the try block, so that failures that come after a wait are caught as
        // well, not just those of the call itself.
        co_await StartBackendClient(projectSettings);
    } catch (...) {
        Log::CurrentException("The backend client did not start");
    }

    // Comes after the attempt to start the gaming services, whether that worked or not. The query
    // object gets the same gaming services factory that was initialized there.
    analyticServiceFactory->InternalInitialize(
        Present(projectSettings->GetAnalyticsSettings()), dataSender, sessionTimeTracker,
        std::make_shared<Analytic::AnalyticsGlobalParamsQuery>(gamingServicesFactory), storageManager);
    co_await analyticServiceFactory->GetService();
    co_await progress;
}

// Before the first request, so that a child's play counts from the start.
Task<> Bootstrapper::StartProgress(Ref<IProjectSettings> projectSettings) {
    activityProgressTrackerManager->InternalInitialize(projectSettings);
    co_return;
}

Task<> Bootstrapper::StartBackendClient(Ref<IProjectSettings> projectSettings) {
    // The signer is built for the analytics endpoint, although it is handed to the gaming
    // services. An exception while reading that setting ends up in the catch block of Bootstrap.
    const auto signer = std::make_shared<GamingService::UrlSigning::UrlSignerEndpointProvider>(
        Present(projectSettings->GetAnalyticsSettings())->endpointUrl);
    // Uses the data sender and session timer that Bootstrap has stored in the members, so it must
    // not run before them.
    co_await gamingServicesFactory->InternalInitialize(Present(projectSettings->GetGamingServiceSettings()),
                                                       dataSender, sessionTimeTracker, signer);
}

}  // namespace Fenn::BackendHub
