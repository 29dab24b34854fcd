#pragma once

#include "backend/api/AccountService.h"
#include "backend/api/ConfigsService.h"
#include "backend/api/GameSavesService.h"
#include "backend/api/GameSessionManager.h"
#include "backend/api/GamesService.h"
#include "backend/api/UrlSigningService.h"
#include "backend/auth/IAuthService.h"
#include "platform/base/Signal.h"

namespace Fenn::Foundation {
class ISessionTimeTracker;
}

namespace Fenn::GamingService {

enum class UserAuthorizationAction { Unknown, SignIn, SignUp };

struct UserAuthorizationData {
    UserAuthorizationAction Action = UserAuthorizationAction::Unknown;
    int32_t AccountId = 0;
};

// Who plays, as far as it is known; 0 stands for nobody.
struct AccountGameSession {
    int32_t AccountId = 0;
    int32_t UserId = 0;
    int32_t GameSessionId = 0;
};

// The way to the game backend: signs this device in, and gives out the services.
class IGamingServicesFactory : public ISessionServices {
public:
    virtual Listeners<const std::exception&> OnUnHandledException() = 0;

    // First with what is stored on this device, before anything is sent, then with what the backend says.
    virtual Listeners<const AccountGameSession&> OnAccountIdUpdated() = 0;
    virtual Listeners<const UserAuthorizationData&> OnAuthorised() = 0;

    // Completes a sign-in in the browser, whose link holds the tokens.
    virtual Task<> ProcessDeepLink(std::string deeplinkUrl) = 0;

    virtual int32_t AccountId() const = 0;  // as stored; 0 before the initialisation
    virtual int32_t UserId() const = 0;     // as stored
    virtual bool IsAuthorised() const = 0;
    virtual bool IsAuthorisedAsRealAccount() const = 0;

    // All services exist when this first waits; it ends when the device is signed in or cannot be.
    virtual Task<> InternalInitialize(
        std::shared_ptr<const GameService::GamingServiceSettings> settings,
        Ref<Networking::IDataSender> dataSender, Ref<Foundation::ISessionTimeTracker> sessionTimeTracker,
        Ref<UrlSigning::IUrlSignerEndpointProvider> signUrlEndpointProvider) = 0;

    // These wait until the services exist.
    virtual Task<Ref<GameService::IAuthService>> GetAuthService() = 0;
    virtual Task<Ref<IAccountService>> GetAccountService() = 0;
    virtual Task<Ref<IConfigsService>> GetConfigsService() = 0;
    virtual Task<Ref<IGameSavesService>> GetGameSavesService() = 0;
    virtual Task<Ref<IGamesService>> GetGamesService() = 0;
    virtual Task<Ref<ITokenManager>> GetTokenManager() = 0;

    virtual Ref<Runtime::IGameSessionManager> GetGameSessionManager() = 0;
    virtual Ref<Olm_Core::RemoteAssetDelivery::IUrlSigningService>
    GetUrlSigningService() = 0;  // none before the initialisation
};

}  // namespace Fenn::GamingService
