/*
 * Gives the app one object through which it signs in to the game backend and reaches its services.
 * InternalInitialize receives the settings, the data sender and the signer's endpoint that the
 * Services struct is built from; until then `services` is empty, which is why the service getters
 * return tasks. The answers about identity have three sources: AccountId reads the token store,
 * UserId the session manager, and both IsAuthorised methods the account in memory. An identifier
 * can therefore be known while nobody is authorised yet.
 */
#pragma once

#include "backend/auth/AuthService.h"
#include "backend/auth/AuthorizationHeaderService.h"
#include "backend/auth/IGamingServicesFactory.h"
#include "backend/auth/TokenManager.h"
#include "backend/http/ApiClient.h"

namespace Fenn::GamingService {

// Signs in with the stored refresh token, else with a new anonymous account, at the start and whenever a new
// session begins.
class GamingServicesFactory : public IGamingServicesFactory, public Living {
public:
    explicit GamingServicesFactory(Ref<Foundation::Storage::IStorageManager> storageManager);

    // Callers get only a Listeners view of the private signals, so raising them stays with this
    // class.
    Listeners<const std::exception&> OnUnHandledException() override { return Listeners(unhandledException); }
    Listeners<const AccountGameSession&> OnAccountIdUpdated() override { return Listeners(accountIdUpdated); }
    Listeners<const UserAuthorizationData&> OnAuthorised() override { return Listeners(authorised); }

    Task<> ProcessDeepLink(std::string deeplinkUrl) override;

    // The check is needed because the token store is part of `services`, and going through an
    // empty optional is undefined.
    int32_t AccountId() const override { return services ? services->tokens->AccountId() : 0; }
    // There is no check as in AccountId: the session manager is held outside `services` and must
    // exist whenever this is called.
    int32_t UserId() const override { return sessionManager->UserId(); }
    // An account with Id 0 or below counts as nobody: Id 7 gives true, Id 0 false, and so does
    // having no account.
    bool IsAuthorised() const override { return currentAccount && currentAccount->Id > 0; }
    // IsAuthorised must come first, as it proves that there is an account to look into.
    bool IsAuthorisedAsRealAccount() const override { return IsAuthorised() && !currentAccount->IsAnonymous; }

    // That of the last completed sign-in, or none.
    const std::optional<Accounts::AccountModelDto>& CurrentAccount() const { return currentAccount; }

    Task<> InternalInitialize(std::shared_ptr<const GameService::GamingServiceSettings> settings,
                              Ref<Networking::IDataSender> dataSender,
                              Ref<Foundation::ISessionTimeTracker> sessionTimeTracker,
                              Ref<UrlSigning::IUrlSignerEndpointProvider> signUrlEndpointProvider) override;

    // Never fails: without a server the app goes on as whoever is stored. There is one at a time; whoever
    // asks meanwhile waits for its end.
    Task<> Bootstrap();

    Task<Ref<GameService::IAuthService>> GetAuthService() override;
    Task<Ref<IAccountService>> GetAccountService() override;
    Task<Ref<IConfigsService>> GetConfigsService() override;
    Task<Ref<IUsersService>> GetUsersService() override;
    Task<Ref<ISessionsService>> GetSessionService() override;
    Task<Ref<IGameSavesService>> GetGameSavesService() override;
    Task<Ref<IGamesService>> GetGamesService() override;
    Task<Ref<ITokenManager>> GetTokenManager() override;

    Ref<Runtime::IGameSessionManager> GetGameSessionManager() override { return sessionManager; }
    Ref<Olm_Core::RemoteAssetDelivery::IUrlSigningService> GetUrlSigningService() override;

private:
    // All that talks to the backend, through one client.
    struct Services {
        Services(std::shared_ptr<const GameService::GamingServiceSettings> settings,
                 Ref<Networking::IDataSender> sender, Ref<Foundation::Storage::IStorageManager> storage,
                 Ref<UrlSigning::IUrlSignerEndpointProvider> signerEndpoint);

        // Members are constructed in this order and destroyed in reverse, so whatever a later one
        // is built from has to stand above it.
        std::shared_ptr<const GameService::GamingServiceSettings> settings;
        std::shared_ptr<TokenManager> tokens;
        std::shared_ptr<Networking::ApiClient> client;
        std::shared_ptr<GameService::AuthService> auth;
        std::shared_ptr<GameService::AuthorizationHeaderService> header;
        std::shared_ptr<AccountService> account;
        std::shared_ptr<ConfigsService> configs;
        std::shared_ptr<UsersService> users;
        std::shared_ptr<SessionsService> sessions;
        std::shared_ptr<GameSavesService> saves;
        std::shared_ptr<GamesService> games;
        std::shared_ptr<UrlSigning::UrlSigningService> signer;
    };

    Task<> WaitUntilInitialized();
    // Takes a pointer to a member instead of the service, since `services` may still be empty at
    // the time of the call. For example, &Services::account can be named before any Services
    // object exists, and applied to one after the wait.
    template <class Interface, class Service>
    Task<Ref<Interface>> WhenInitialized(std::shared_ptr<Service> Services::* service);

    Task<> SignInOrStayOffline();
    Task<> BootstrapWithStoredCredentials();
    Task<Auth::LoginResult> TrySignInExistingAccount();
    Task<> SignUpAnonymousUser();
    void Store(const Auth::LoginResult& login);
    Task<> HandleAuthorization(UserAuthorizationAction action);

    Ref<Foundation::Storage::IStorageManager> storageManager;
    std::shared_ptr<Runtime::GameSessionManager> sessionManager;
    std::optional<Services> services;  // none before the initialisation
    std::optional<Accounts::AccountModelDto> currentAccount;
    Task<> signingIn;  // the last one; done when none is under way

    Signal<const std::exception&> unhandledException;
    Signal<const AccountGameSession&> accountIdUpdated;
    Signal<const UserAuthorizationData&> authorised;
};

}  // namespace Fenn::GamingService
