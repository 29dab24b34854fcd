#pragma once

#include "backend/auth/AuthService.h"
#include "backend/auth/AuthorizationHeaderService.h"
#include "backend/auth/IGamingServicesFactory.h"
#include "backend/auth/TokenManager.h"
#include "backend/http/ApiClient.h"

namespace Fenn::GamingService {

// Signs in with the stored refresh token, else with a new anonymous account, at the start and whenever a new
// session begins.
class GamingServicesFactory : public IGamingServicesFactory, public platform::Living {
public:
    explicit GamingServicesFactory(platform::Ref<Foundation::Storage::IStorageManager> storageManager);

    platform::Listeners<const std::exception&> OnUnHandledException() override {
        return platform::Listeners(unhandledException);
    }
    platform::Listeners<const AccountGameSession&> OnAccountIdUpdated() override {
        return platform::Listeners(accountIdUpdated);
    }
    platform::Listeners<const UserAuthorizationData&> OnAuthorised() override {
        return platform::Listeners(authorised);
    }

    platform::Task<> ProcessDeepLink(std::string deeplinkUrl) override;

    int32_t AccountId() const override { return services ? services->tokens->AccountId() : 0; }
    int32_t UserId() const override { return sessionManager->UserId(); }
    bool IsAuthorised() const override { return currentAccount && currentAccount->Id > 0; }
    bool IsAuthorisedAsRealAccount() const override { return IsAuthorised() && !currentAccount->IsAnonymous; }

    // That of the last completed sign-in, or none.
    const std::optional<Accounts::AccountModelDto>& CurrentAccount() const { return currentAccount; }

    platform::Task<> InternalInitialize(
        std::shared_ptr<const GameService::GamingServiceSettings> settings,
        platform::Ref<Networking::IDataSender> dataSender,
        platform::Ref<Foundation::ISessionTimeTracker> sessionTimeTracker,
        platform::Ref<UrlSigning::IUrlSignerEndpointProvider> signUrlEndpointProvider) override;

    // Never fails: without a server the app goes on as whoever is stored. There is one at a time; whoever
    // asks meanwhile waits for its end.
    platform::Task<> Bootstrap();

    platform::Task<platform::Ref<GameService::IAuthService>> GetAuthService() override;
    platform::Task<platform::Ref<IAccountService>> GetAccountService() override;
    platform::Task<platform::Ref<IConfigsService>> GetConfigsService() override;
    platform::Task<platform::Ref<IUsersService>> GetUsersService() override;
    platform::Task<platform::Ref<ISessionsService>> GetSessionService() override;
    platform::Task<platform::Ref<IGameSavesService>> GetGameSavesService() override;
    platform::Task<platform::Ref<IGamesService>> GetGamesService() override;
    platform::Task<platform::Ref<ITokenManager>> GetTokenManager() override;

    platform::Ref<Runtime::IGameSessionManager> GetGameSessionManager() override { return sessionManager; }
    platform::Ref<Olm_Core::RemoteAssetDelivery::IUrlSigningService> GetUrlSigningService() override;

private:
    // All that talks to the backend, through one client.
    struct Services {
        Services(std::shared_ptr<const GameService::GamingServiceSettings> settings,
                 platform::Ref<Networking::IDataSender> sender,
                 platform::Ref<Foundation::Storage::IStorageManager> storage,
                 platform::Ref<UrlSigning::IUrlSignerEndpointProvider> signerEndpoint);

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

    platform::Task<> WaitUntilInitialized();
    template <class Interface, class Service>
    platform::Task<platform::Ref<Interface>> WhenInitialized(std::shared_ptr<Service> Services::* service);

    platform::Task<> SignInOrStayOffline();
    platform::Task<> BootstrapWithStoredCredentials();
    platform::Task<Auth::LoginResult> TrySignInExistingAccount();
    platform::Task<> SignUpAnonymousUser();
    void Store(const Auth::LoginResult& login);
    platform::Task<> HandleAuthorization(UserAuthorizationAction action);

    platform::Ref<Foundation::Storage::IStorageManager> storageManager;
    std::shared_ptr<Runtime::GameSessionManager> sessionManager;
    std::optional<Services> services;  // none before the initialisation
    std::optional<Accounts::AccountModelDto> currentAccount;
    platform::Task<> signingIn;  // the last one; done when none is under way

    platform::Signal<const std::exception&> unhandledException;
    platform::Signal<const AccountGameSession&> accountIdUpdated;
    platform::Signal<const UserAuthorizationData&> authorised;
};

}  // namespace Fenn::GamingService
