#include "backend/auth/AuthService.h"

#include <fmt/format.h>

#include "backend/http/HttpErrors.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"

namespace Fenn::GameService {

using namespace GamingService::Auth;
using Networking::BodyRequest;

AuthService::AuthService(std::shared_ptr<const GamingServiceSettings> settings,
                         Ref<Networking::IApiClient> apiClient,
                         Ref<GamingService::ITokenManager> tokenManager)
    : settings(std::move(settings)), apiClient(std::move(apiClient)), tokenManager(std::move(tokenManager)) {}

std::string AuthService::GetLoginUrl() const {
    const std::string& platform = The<Facts>().platform;
    return fmt::format("{}?gameCode={}&platform={}&clientId={}&{}", settings->loginUrl, settings->gameCode,
                       LowerCase(platform), tokenManager->ClientId().ToText(),
                       SanitizeLoginUrlExtraArgs(settings->GetLoginUrlExtraArgs(platform, "IPhonePlayer")));
}

std::string AuthService::SanitizeLoginUrlExtraArgs(std::string args) {
    if (args.starts_with('&') || args.starts_with('?')) args.erase(0, 1);
    return args;
}

// An answer without an account is as good as a refusal.
static Task<RefreshResult> TokensOf(Task<LoginResult> signUp) {
    LoginResult answer = co_await std::move(signUp);
    if (answer.AccountId == 0) co_return {};
    co_return {std::move(answer.AccessToken), std::move(answer.RefreshToken), answer.AccountId};
}

Task<RefreshResult> AuthService::GetAccessToken(std::string refreshToken) {
    if (!signingUp.IsDone()) return TokensOf(signingUp);
    if (refreshing.IsDone()) refreshing = Refresh(std::move(refreshToken));
    return refreshing;
}

Task<RefreshResult> AuthService::Refresh(std::string refreshToken) {
    try {
        RefreshResult answer = co_await apiClient->Post<RefreshResult>(
            BodyRequest<RefreshRequestDto>{Request(settings->authRefreshAction), {std::move(refreshToken)}});
        if (answer.AccessToken.value_or("").empty() || answer.RefreshToken.value_or("").empty())
            throw Error("The answer to a refresh lacks a token.");
        co_return answer;
    } catch (const Networking::HttpError& error) {
        if (error.StatusCode() != 400) throw;
    }
    co_return {};
}

Task<LoginResult> AuthService::SignIn(GamingService::LoginRequestDto requestDto) {
    return apiClient->Post<LoginResult>(BodyRequest<GamingService::LoginRequestDto>{
        Request(settings->authSignInAction), std::move(requestDto)});
}

Task<LoginResult> AuthService::SignUp(SignUpRequestDto requestDto) {
    return apiClient->Post<LoginResult>(
        BodyRequest<SignUpRequestDto>{Request(settings->authSignUpAction), std::move(requestDto)});
}

Task<LoginResult> AuthService::SignupAnonymous(SignUpAnonymousRequestDto requestDto) {
    if (signingUp.IsDone())
        signingUp = apiClient->Post<LoginResult>(BodyRequest<SignUpAnonymousRequestDto>{
            Request(settings->authSignUpAnonymousAction), std::move(requestDto)});
    return signingUp;
}

void AuthService::HandleOAuthResponse(const std::string& accessToken, const std::string& refreshToken) {
    tokenManager->StoreAuthTokens(accessToken, refreshToken);
}

// A refusal is final: a refresh would wait for this very call.
Networking::ApiRequest AuthService::Request(const std::string& action) const {
    return {settings->apiUrl + action, Networking::ApiRequest::GetContentTypeHeader(),
            Networking::Authority::SignIn};
}

}  // namespace Fenn::GameService
