#pragma once

#include "backend/api/GamingServiceSettings.h"
#include "backend/api/ITokenManager.h"
#include "backend/auth/IAuthService.h"
#include "backend/http/IApiClient.h"

namespace Fenn::GameService {

// The backend takes each refresh token once. So there is one refresh at a time, and one anonymous sign-up:
// whoever asks for new tokens meanwhile gets those that it brings.
class AuthService : public IAuthService, public Living {
public:
    AuthService(std::shared_ptr<const GamingServiceSettings> settings, Ref<Networking::IApiClient> apiClient,
                Ref<GamingService::ITokenManager> tokenManager);

    std::string GetLoginUrl() const override;
    Task<GamingService::Auth::RefreshResult> GetAccessToken(std::string refreshToken) override;
    Task<GamingService::Auth::LoginResult> SignIn(GamingService::LoginRequestDto requestDto) override;
    Task<GamingService::Auth::LoginResult> SignUp(GamingService::Auth::SignUpRequestDto requestDto) override;
    Task<GamingService::Auth::LoginResult> SignupAnonymous(
        GamingService::Auth::SignUpAnonymousRequestDto signUpAnonymousRequestDto) override;
    void HandleOAuthResponse(const std::string& accessToken, const std::string& refreshToken) override;

    Guid GetAccountGUID() const { return tokenManager->ClientId(); }

    // Without the "&" or "?" that may stand in front.
    static std::string SanitizeLoginUrlExtraArgs(std::string args);

private:
    Networking::ApiRequest Request(const std::string& action) const;
    Task<GamingService::Auth::RefreshResult> Refresh(std::string refreshToken);

    std::shared_ptr<const GamingServiceSettings> settings;
    Ref<Networking::IApiClient> apiClient;
    Ref<GamingService::ITokenManager> tokenManager;

    // The last ones; done when none is under way.
    Task<GamingService::Auth::RefreshResult> refreshing{nullptr};
    Task<GamingService::Auth::LoginResult> signingUp{nullptr};
};

}  // namespace Fenn::GameService
