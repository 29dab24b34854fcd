#include "backend/auth/AuthorizationHeaderService.h"

#include "backend/http/ApiRequest.h"
#include "platform/base/Errors.h"

namespace Fenn::GameService {

Task<std::string> AuthorizationHeaderService::RefreshAndGetAuthorizationHeader() {
    const GamingService::Auth::RefreshResult answer =
        co_await authService->GetAccessToken(tokenManager->RefreshToken());
    if (!answer.AccessToken) throw Error("The refresh token is no longer accepted.");
    tokenManager->StoreAuthTokens(answer.AccessToken.value_or(""), answer.RefreshToken.value_or(""));
    co_return GetAuthorizationHeader();
}

std::string AuthorizationHeaderService::GetAuthorizationHeader() const {
    const std::string token = tokenManager->AccessToken();
    return token.empty() ? token : Networking::ApiRequest::GetBearerHeaderString(token);
}

}  // namespace Fenn::GameService
