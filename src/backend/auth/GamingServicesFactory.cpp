#include "backend/auth/GamingServicesFactory.h"

#include <map>

#include <fmt/format.h>

#include "backend/http/Url.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"
#include "presentation/utils/ISessionTimeTracker.h"

namespace Fenn::GamingService {

GamingServicesFactory::Services::Services(std::shared_ptr<const GameService::GamingServiceSettings> given,
                                          Ref<Networking::IDataSender> sender,
                                          Ref<Foundation::Storage::IStorageManager> storage,
                                          Ref<UrlSigning::IUrlSignerEndpointProvider> signerEndpoint)
    : settings(std::move(given)),
      tokens(std::make_shared<TokenManager>(*settings, storage)),
      client(std::make_shared<Networking::ApiClient>(sender)),
      auth(std::make_shared<GameService::AuthService>(settings, client, tokens)),
      header(std::make_shared<GameService::AuthorizationHeaderService>(auth, tokens)),
      account(std::make_shared<AccountService>(*settings, client, tokens)),
      configs(std::make_shared<ConfigsService>(settings, client, tokens)),
      users(std::make_shared<UsersService>(*settings, client, tokens)),
      sessions(std::make_shared<SessionsService>(settings, client, tokens)),
      saves(std::make_shared<GameSavesService>(*settings, client, tokens, storage)),
      games(std::make_shared<GamesService>(*settings, client, tokens)),
      signer(std::make_shared<UrlSigning::UrlSigningService>(signerEndpoint, client)) {}

// Whatever raises this has written its line to the log.
GamingServicesFactory::GamingServicesFactory(Ref<Foundation::Storage::IStorageManager> storage)
    : storageManager(std::move(storage)),
      sessionManager(std::make_shared<Runtime::GameSessionManager>(this, storageManager)) {
    The<Notices>().Uncaught().Add(this,
                                  [this](const std::exception& error) { unhandledException.Raise(error); });
}

Task<> GamingServicesFactory::InternalInitialize(
    std::shared_ptr<const GameService::GamingServiceSettings> settings,
    Ref<Networking::IDataSender> dataSender, Ref<Foundation::ISessionTimeTracker> sessionTimeTracker,
    Ref<UrlSigning::IUrlSignerEndpointProvider> signUrlEndpointProvider) {
    services.emplace(std::move(settings), dataSender, storageManager, std::move(signUrlEndpointProvider));
    dataSender->SetAuthorizationHeaderService(services->header);
    sessionTimeTracker->OnSessionReset().Add(this, &GamingServicesFactory::Bootstrap);
    return Bootstrap();
}

Task<> GamingServicesFactory::Bootstrap() {
    if (signingIn.IsDone()) signingIn = SignInOrStayOffline();
    return signingIn;
}

Task<> GamingServicesFactory::SignInOrStayOffline() {
    try {
        accountIdUpdated.Raise({.AccountId = AccountId(), .UserId = UserId()});
        const bool isKnown = !services->tokens->RefreshToken().empty();
        co_await (isKnown ? BootstrapWithStoredCredentials() : SignUpAnonymousUser());
        co_return;
    } catch (const std::exception& error) {
        Log::Warning(
            fmt::format("This device is not signed in: {}: {}", TypeName(typeid(error)), error.what()));
    }
    if (AccountId() >= 1)
        accountIdUpdated.Raise({.AccountId = AccountId(), .UserId = UserId()});
    else
        Log::Warning("Offline and there's no stored account, dead end");
}

Task<> GamingServicesFactory::BootstrapWithStoredCredentials() {
    const Auth::LoginResult login = co_await TrySignInExistingAccount();
    if (login.AccountId <= 0) {
        // Nobody can sign in to it again, yet the same child plays on.
        if (services->tokens->IsAnonymous()) sessionManager->LeaveUser();
        co_return co_await SignUpAnonymousUser();
    }
    Store(login);
    co_await HandleAuthorization(UserAuthorizationAction::SignIn);
}

Task<Auth::LoginResult> GamingServicesFactory::TrySignInExistingAccount() {
    Auth::RefreshResult answer = co_await services->auth->GetAccessToken(services->tokens->RefreshToken());
    co_return {std::move(answer.AccessToken), std::move(answer.RefreshToken), answer.AccountId,
               services->tokens->ClientId()};
}

Task<> GamingServicesFactory::SignUpAnonymousUser() {
    const Auth::LoginResult login =
        co_await services->auth->SignupAnonymous({.ClientId = services->tokens->ClientId().ToText(),
                                                  .CreatedInGame = services->settings->gameCode,
                                                  .CreatedInPlatform = The<Facts>().platform});
    if (login.AccountId == 0) co_return Log::Error("SignUpAnonymous API response accountId == 0");
    Store(login);
    co_await HandleAuthorization(UserAuthorizationAction::SignIn);
}

// The tokens first: without them the answer is a failure, and who this was stays.
void GamingServicesFactory::Store(const Auth::LoginResult& login) {
    services->auth->HandleOAuthResponse(login.AccessToken.value_or(""), login.RefreshToken.value_or(""));
    services->tokens->SetClientId(login.ClientId);
    services->tokens->SetAccountId(login.AccountId);
}

Task<> GamingServicesFactory::HandleAuthorization(UserAuthorizationAction action) {
    try {
        const Accounts::AccountModelDto account = co_await services->account->GetParentAccount();
        services->tokens->SetClientId(account.ClientId);
        services->tokens->SetAccountId(account.Id);
        services->tokens->SetIsAnonymous(account.IsAnonymous);
        currentAccount = account;

        co_await sessionManager->CreateGameSession();
        accountIdUpdated.Raise({account.Id, UserId(), sessionManager->SessionId()});
        authorised.Raise({action, account.Id});
    } catch (...) {
        Log::CurrentException("The account could not be opened");
        throw;
    }
}

static UserAuthorizationAction ActionNamed(std::string_view name) {
    if (name == "signUp") return UserAuthorizationAction::SignUp;
    if (name == "signIn") return UserAuthorizationAction::SignIn;
    return UserAuthorizationAction::Unknown;
}

Task<> GamingServicesFactory::ProcessDeepLink(std::string deeplinkUrl) {
    co_await WaitUntilInitialized();
    co_await signingIn;  // it would put its own account over this one

    std::map<std::string, std::string> values;
    const std::string_view link = std::string_view(deeplinkUrl).substr(0, deeplinkUrl.find('#'));
    if (const size_t mark = link.find('?'); mark != link.npos)
        for (const auto& [name, value] : Networking::DecodeQuery(link.substr(mark + 1))) values[name] = value;
    services->auth->HandleOAuthResponse(values["id_token"], values["refresh_token"]);
    co_await HandleAuthorization(ActionNamed(values["action"]));
}

Task<> GamingServicesFactory::WaitUntilInitialized() {
    if (!services) co_await WaitUntil([this] { return services.has_value(); });
}

template <class Interface, class Service>
Task<Ref<Interface>> GamingServicesFactory::WhenInitialized(std::shared_ptr<Service> Services::* service) {
    co_await WaitUntilInitialized();
    co_return (*services).*service;
}

Task<Ref<GameService::IAuthService>> GamingServicesFactory::GetAuthService() {
    return WhenInitialized<GameService::IAuthService>(&Services::auth);
}

Task<Ref<IAccountService>> GamingServicesFactory::GetAccountService() {
    return WhenInitialized<IAccountService>(&Services::account);
}

Task<Ref<IConfigsService>> GamingServicesFactory::GetConfigsService() {
    return WhenInitialized<IConfigsService>(&Services::configs);
}

Task<Ref<IUsersService>> GamingServicesFactory::GetUsersService() {
    return WhenInitialized<IUsersService>(&Services::users);
}

Task<Ref<ISessionsService>> GamingServicesFactory::GetSessionService() {
    return WhenInitialized<ISessionsService>(&Services::sessions);
}

Task<Ref<IGameSavesService>> GamingServicesFactory::GetGameSavesService() {
    return WhenInitialized<IGameSavesService>(&Services::saves);
}

Task<Ref<IGamesService>> GamingServicesFactory::GetGamesService() {
    return WhenInitialized<IGamesService>(&Services::games);
}

Task<Ref<ITokenManager>> GamingServicesFactory::GetTokenManager() {
    return WhenInitialized<ITokenManager>(&Services::tokens);
}

Ref<Olm_Core::RemoteAssetDelivery::IUrlSigningService> GamingServicesFactory::GetUrlSigningService() {
    if (!services) return {};
    return services->signer;
}

}  // namespace Fenn::GamingService
