/*
 * Lets a developer sign in by hand, read the app's version, play a random clip or reload the
 * scene. The sign-in passes through several calls: OnWake builds a private backend and begins to
 * initialise it, OpenAuthPageAsync opens the login page and sets isWaiting, and the link that
 * comes back delivers two tokens to SignIn, which shows the identity. The other classes are
 * independent of it and of each other.
 */
#include "activities/samples/Workshop.h"

#include "backend/configs/DeploymentSettings.h"
#include "backend/http/Url.h"
#include "backend/http/WebRequestDataSender.h"
#include "core/app/DataAssetExtensions.h"
#include "core/storage/SharedGUIDManager.h"
#include "core/storage/StorageManager.h"
#include "platform/device/AppLinks.h"
#include "platform/device/Keychain.h"
#include "platform/device/Opener.h"
#include "platform/loading/KeyedAssets.h"
#include "presentation/utils/SessionTimeTracker.h"

PLATFORM_REGISTER(AuthController)
PLATFORM_REGISTER(Fenn::AppVersionHelper::AppVersionDisplay)
PLATFORM_REGISTER(Fenn::AppVersionHelper::AppVersionInstaller)
PLATFORM_REGISTER(Fenn::RateManager::DebugRateManager)
PLATFORM_REGISTER(Fenn::PuzzleManager::DebugAudioBark)
PLATFORM_REGISTER(Fenn::PuzzleManager::DebugRestart)

using namespace Fenn;
using namespace Fenn::Foundation::Storage;

// Its stored values have a prefix of their own, so that they meet nobody else's.
struct AuthController::Backend {
    // Members are initialised in the order of declaration: storage is built from prefix and
    // identifiers, and services from storage. Moving one below its user would hand on a pointer
    // that is not yet initialised.
    std::shared_ptr<ConstantEnvironmentPrefixProvider> prefix =
        std::make_shared<ConstantEnvironmentPrefixProvider>("test");
    std::shared_ptr<Foundation::DefaultSharedGUIDManager> identifiers =
        std::make_shared<Foundation::DefaultSharedGUIDManager>();
    std::shared_ptr<StorageManager> storage = std::make_shared<StorageManager>(prefix, identifiers);
    std::shared_ptr<Networking::WebRequestDataSender> sender =
        std::make_shared<Networking::WebRequestDataSender>(nullptr, 2, 32);
    std::shared_ptr<Utils::SessionTimeTracker> tracker = std::make_shared<Utils::SessionTimeTracker>(3600);
    std::shared_ptr<GamingService::GamingServicesFactory> services =
        std::make_shared<GamingService::GamingServicesFactory>(storage);
};

// Defined here, where Backend is complete: the unique_ptr to it cannot be destroyed where the type
// is only declared.
AuthController::AuthController() = default;
AuthController::~AuthController() = default;

// The addresses that the scene's settings leave empty are those of the place where the app is tried.
static std::shared_ptr<GameService::GamingServiceSettings> Complete(
    const std::shared_ptr<GameService::GamingServiceSettings>& given) {
    const auto& deployment = The<Varrow::Tindle::Configs::DeploymentSettings>();
    // Works on a clone, so that the filled-in addresses do not end up in the settings asset
    // itself.
    const auto settings = Foundation::DataAssetExtensions::Clone(given);
    // Each address is judged alone: settings with only an apiUrl keep it and take just the
    // loginUrl from the deployment.
    if (settings->apiUrl.empty()) settings->apiUrl = deployment.ApiUrl;
    if (settings->loginUrl.empty()) settings->loginUrl = deployment.LoginUrl;
    return settings;
}

void AuthController::OnWake() {
    backend = std::make_unique<Backend>();
    // Detached, so waking does not wait for the initialisation; the later steps get the auth
    // service by awaiting it.
    Detach(backend->services->InternalInitialize(Complete(settings), backend->sender, backend->tracker,
                                                 nullptr));
    Hear(The<AppLinks>().Received(), &AuthController::OnActivatedFromDeepLink);
}

Task<> AuthController::OpenAuthPageAsync() {
    const auto auth = co_await backend->services->GetAuthService();
    // Set before the browser opens, so the link that leads back cannot arrive ahead of the flag.
    // Links that come earlier are ignored.
    isWaiting = true;
    The<Opener>().Open(auth->GetLoginUrl());
}

// Anybody can send a link: only the first complete one behind the opened page counts.
void AuthController::OnActivatedFromDeepLink(const std::string& url) {
    // A name that occurs twice keeps its last value, and a link without a question mark leaves the
    // map empty.
    std::map<std::string, std::string> values;
    if (const size_t mark = url.find('?'); mark != url.npos)
        for (const auto& [name, value] : Networking::DecodeQuery(url.substr(mark + 1))) values[name] = value;
    // Indexing yields an empty string for an absent name, so absent and empty tokens are treated
    // alike. A link with only id_token=a is ignored and the wait goes on.
    if (!isWaiting || values["id_token"].empty() || values["refresh_token"].empty()) return;
    // Cleared before the sign-in starts, so a second link cannot begin another one while the first
    // is still under way.
    isWaiting = false;
    Detach(SignIn(values["id_token"], values["refresh_token"]));
}

// Takes the tokens by value because the coroutine can outlive its caller, whose map is gone once
// the handler returns.
Task<> AuthController::SignIn(std::string idToken, std::string refreshToken) {
    const auto auth = co_await backend->services->GetAuthService();
    The<Keychain>().Set("refresh_token", refreshToken);
    label->SetText("Request Auth/refresh API");
    // If the exchange or the reading of the identity throws, the error is logged and the label
    // keeps the request text.
    try {
        co_await auth->GetAccessToken(refreshToken);
        const auto identity = GamingService::Auth::AuthIdentity::FromIdToken(idToken);
        label->SetText(fmt::format("Name:{}\nEmail:{}\nEmail Verified:{}", identity.Name.value_or(""),
                                   identity.Email.value_or(""), identity.EmailVerified));
    } catch (const std::exception& error) {
        Log::Exception(error, "GetAccessToken");
    }
}

void AppVersionHelper::AppVersionDisplay::OnWake() {
    // Version 1.2 with build 34 reads "1.2_34".
    appVersionText->SetText(appVersionHelper->AppVersion() + "_" + appVersionHelper->BuildNumber());
}

// AppVersionDisplay asks for both interfaces, so each needs its binding here.
void AppVersionHelper::AppVersionInstaller::InstallBindings(Container& container) {
    container.Bind<AndroidAppVersionHelper, IAppVersionHelper>();
    container.Bind<BuildCommitHashData>();
    container.Bind<BuildCommitHashHelper, IBuildHashCommitConfigurable>();
}

void PuzzleManager::DebugAudioBark::PlayRandom() {
    // The upper bound is exclusive: three clips give index 0, 1 or 2. Without clips there would be
    // no index to draw.
    if (!clips.empty()) audioSource->PlayOnce(clips[The<Random>().Whole(0, int(clips.size()))]);
}

Task<> PuzzleManager::DebugRestart::Reload() {
    // Real time keeps the wait equally long when game time is slowed or stopped. A delay of 0 or
    // less skips it.
    if (delayInS > 0) co_await Delay(delayInS, Lifetime(), TimeKind::Real);
    // The name is read after the delay, so the scene active at that moment is the one loaded.
    co_await The<KeyedAssets>().LoadScene(The<World>().ActiveScene()->Name());
}
