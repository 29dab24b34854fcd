/*
 * Lists, creates, reads, updates and deletes the users of an account through the backend. Every
 * call builds its request with Request or RequestFor, which set the address and the headers, and
 * returns the API client's task directly. Nothing is cached, so each call asks the backend again.
 */
#include "backend/api/UsersService.h"

namespace Fenn::GamingService {

using Networking::ApiRequest;
using Networking::BodyRequest;
using Users::FullUserInfo;

UsersService::UsersService(const GameService::GamingServiceSettings& settings,
                           Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager)
    : endpointUrl(settings.apiUrl + settings.usersActions),
      apiClient(std::move(apiClient)),
      tokenManager(std::move(tokenManager)) {}

Task<std::vector<FullUserInfo>> UsersService::GetUsers() {
    return apiClient->Get<std::vector<FullUserInfo>>({Request()});
}

Task<FullUserInfo> UsersService::CreateUser(CreateUserRequestDto requestDto) {
    return apiClient->Post<FullUserInfo>(BodyRequest{Request(), std::move(requestDto)});
}

Task<FullUserInfo> UsersService::GetUser(int32_t userId) {
    return apiClient->Get<FullUserInfo>({RequestFor(userId)});
}

Task<FullUserInfo> UsersService::UpdateUser(int32_t userId, Users::UpdateUserRequestDto requestDto) {
    // Goes out as a PATCH to the address of the one user, with the changes as its body.
    return apiClient->Patch<FullUserInfo>(BodyRequest{RequestFor(userId), std::move(requestDto)});
}

Task<std::optional<std::string>> UsersService::DeleteUser(int32_t userId) {
    return apiClient->Delete<std::optional<std::string>>({RequestFor(userId)});
}

// The access token is read for each request, so a call made after a new sign-in carries the new
// token. A request that is already built keeps the old one.
ApiRequest UsersService::Request() const {
    return {endpointUrl, ApiRequest::GetCommonHeaders(tokenManager->AccessToken())};
}

// Starts from the common request, so headers are set in one place. For user 7 the default path
// becomes "/Users/7".
ApiRequest UsersService::RequestFor(int32_t userId) const {
    ApiRequest request = Request();
    request.Url += "/" + std::to_string(userId);
    return request;
}

}  // namespace Fenn::GamingService
