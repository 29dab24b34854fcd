#pragma once

#include "backend/api/ITokenManager.h"
#include "backend/auth/IAuthService.h"
#include "backend/http/IDataSender.h"

namespace Fenn::GameService {

// Gives the data sender a new bearer when the backend has refused the present one.
class AuthorizationHeaderService : public Networking::IAuthorizationHeaderService, public Living {
public:
    AuthorizationHeaderService(Ref<IAuthService> authService, Ref<GamingService::ITokenManager> tokenManager)
        : authService(std::move(authService)), tokenManager(std::move(tokenManager)) {}

    Task<std::string> RefreshAndGetAuthorizationHeader() override;
    bool ShouldTryRefresh() const override { return !tokenManager->RefreshToken().empty(); }
    std::string GetAuthorizationHeader() const override;

private:
    Ref<IAuthService> authService;
    Ref<GamingService::ITokenManager> tokenManager;
};

}  // namespace Fenn::GameService
