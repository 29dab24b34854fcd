/*
 * Tells the app's container which services there are and how each comes into being: built from its
 * type, given as a ready instance, copied from a template or put on a new object. InstallBindings
 * is the single entry. It goes from serializer, storage and configs to network, windows and
 * trackers, and hands the activity and network groups to two static helpers. Where a service is
 * bound together with an interface, other code can ask for the interface and stay unaware of the
 * concrete type.
 */
#include "app/installers/ProjectInstaller.h"

#include "app/activities/ActivityManager.h"
#include "app/analytics/ActivityEventsDispatcher.h"
#include "app/analytics/AnalyticsService.h"
#include "app/analytics/ScreenViewCounterService.h"
#include "app/analytics/SessionCrashDetector.h"
#include "app/catalogue/ActivityCatalogueProvider.h"
#include "app/catalogue/FeaturedActivityCatalogueProvider.h"
#include "app/catalogue/PlayedNewActivitiesTracker.h"
#include "app/catalogue/RecentlyPlayedActivityTracker.h"
#include "app/flows/Flow.h"
#include "app/loading/LoadingService.h"
#include "app/popups/InternetConnectionCheckService.h"
#include "app/popups/WebViewService.h"
#include "app/rating/FirstActivityRateAppTracker.h"
#include "app/services/LocalizationService.h"
#include "app/services/QuietMoment.h"
#include "assets/scenes/AssetSceneManager.h"
#include "backend/olm_core/AccountService.h"
#include "backend/olm_core/ApiService.h"
#include "backend/olm_core/AuthMethods.h"
#include "backend/olm_core/TokenService.h"
#include "backend/olm_core/WebRequestFactory.h"
#include "backend/olm_core/WebRequestSender.h"
#include "backend/remote_configs/ConfigInstaller.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "platform/ui/EventSystem.h"

PLATFORM_REGISTER(Varrow::Tindle::Installers::ProjectInstaller)

namespace Varrow::Tindle::Installers {

using namespace Olm_Core::EnvCore;

// These are bound under their concrete types with no interface, so replacing one means changing
// the code that asks for it as well.
static void BindActivities(Container& container) {
    container.Bind<Activities::ActivityCatalogueProvider>();
    container.Bind<Activities::RecentlyPlayedActivityTracker>();
    container.Bind<Activities::PlayedNewActivitiesTracker>();
    container.Bind<Activities::FeaturedActivityCatalogueProvider>();
}

static void BindNetwork(Container& container) {
    // The anonymous sign-up is the one method that is bound as IAuthMethod here.
    container.Bind<Auth::Methods::AnonymousSignUpMethod, Auth::IAuthMethod>();
    container.Bind<Olm_Core::EnvCore::WebView::WebViewService, Olm_Core::EnvCore::WebView::IWebViewService>();
    container
        .Bind<Olm_Core::Networking::Senders::WebRequestFactory, Olm_Core::Networking::IWebRequestFactory>();
    container.Bind<Olm_Core::Networking::WebRequestSender, Olm_Core::Networking::IWebRequestSender>();
    container.Bind<Olm_Core::EnvCore::Networking::ApiService, Olm_Core::EnvCore::Networking::IApiService>();
    container.Bind<Token::TokenService, Token::ITokenService>();
    container.Bind<Account::AccountService, Account::IAccountService>();
}

void ProjectInstaller::InstallBindings(Container& container) {
    // Unlike the bindings below, the serializer is made right here, while the bindings are being
    // installed, and is handed over as a finished object.
    container.Bind<Olm_Core::Converter::DefaultJsonSerializer, Olm_Core::Converter::IDataSerializer>()
        .Instance(std::make_shared<Olm_Core::Converter::DefaultJsonSerializer>());
    container.Bind<Olm_Core::LocalStorage::PreferencesStorageService,
                   Olm_Core::LocalStorage::ILocalStorageService>();
    // Its constructor takes the WindowManager, which is bound only further down, so it cannot be
    // built at this point of the method.
    container.Bind<Services::InternetConnectionCheckService>();
    BindActivities(container);
    // The prod defaults are the ones handed to the configs.
    Configs::ConfigInstaller::Install(container, _prodDefaultConfigsAsset, "1.0.0");
    Olm_Core::EnvCore::Analytics::AnalyticsEventsInstaller::Install(container);
    BindNetwork(container);

    container.Bind<Olm_Core::SceneManagement::AssetSceneManager, Olm_Core::SceneManagement::ISceneManager>();
    container.Bind<Analytics::ActivityEventsDispatcher>().Eager();
    // The flow master gets a reference to this very container, not one of its own.
    container.Bind<Olm_Core::Flows::FlowMaster>().With(Ref<Container>(&container));
    container.Bind<Olm_Core::EnvCore::Activities::TemplateActivityManager,
                   Olm_Core::EnvCore::Activities::IActivityManager>();
    container.Bind<Services::LocalizationService>().Eager();
    // Both templates are dereferenced without a check, here and for the event system, so they have
    // to be set before InstallBindings runs.
    container.Bind<Olm_Core::UI::WindowManager>().OnCopyOf(_windowManager->Root()).Eager();
    container.Bind<EventSystem>().OnCopyOf(_eventSystem->Root()).Eager();
    container.Bind<Loading::LoadingService>();
    container.Bind<Services::QuietMoment>();
    container.Bind<Analytics::SessionCrashDetector>().OnNewObject("SessionCrashDetector").Eager();
    container.Bind<ScreenViewCounterService>().OnNewObject("ScreenViewCounter").Eager();
    container.Bind<Activities::FirstActivityRateAppTracker>().Eager();
}

}  // namespace Varrow::Tindle::Installers
