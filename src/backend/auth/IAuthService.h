#pragma once

#include "backend/api/records/AuthRecords.h"
#include "platform/tasks/Task.h"

namespace Fenn::GameService {

// Signs this device in with the backend.
class IAuthService {
public:
    virtual ~IAuthService() = default;

    // The sign-in page for a browser.
    virtual std::string GetLoginUrl() const = 0;

    // New tokens for a refresh token, or an empty result when the backend refuses it.
    virtual Task<GamingService::Auth::RefreshResult> GetAccessToken(std::string refreshToken) = 0;

    // None of these stores anything.
    virtual Task<GamingService::Auth::LoginResult> SignIn(GamingService::LoginRequestDto requestDto) = 0;
    virtual Task<GamingService::Auth::LoginResult> SignUp(
        GamingService::Auth::SignUpRequestDto requestDto) = 0;
    virtual Task<GamingService::Auth::LoginResult> SignupAnonymous(
        GamingService::Auth::SignUpAnonymousRequestDto signUpAnonymousRequestDto) = 0;

    // Stores the tokens of a sign-in.
    virtual void HandleOAuthResponse(const std::string& accessToken, const std::string& refreshToken) = 0;
};

}  // namespace Fenn::GameService
