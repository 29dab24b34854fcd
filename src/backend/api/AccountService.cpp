#include "backend/api/AccountService.h"

namespace Fenn::GamingService {

using Accounts::AccountModelDto;
using Networking::ApiRequest;
using Networking::BodyRequest;

AccountService::AccountService(const GameService::GamingServiceSettings& settings,
                               Ref<Networking::IApiClient> apiClient, Ref<ITokenManager> tokenManager)
    : endpointUrl(settings.apiUrl + settings.accountActions),
      apiClient(std::move(apiClient)),
      tokenManager(std::move(tokenManager)) {}

Task<AccountModelDto> AccountService::GetParentAccount() {
    return apiClient->Get<AccountModelDto>({Request()});
}

Task<AccountModelDto> AccountService::UpdateParentAccount(
    Accounts::UpdateAccountRequestDto accountRequestDto) {
    return apiClient->Patch<AccountModelDto>(BodyRequest{Request(), std::move(accountRequestDto)});
}

Task<std::optional<std::string>> AccountService::DeleteParentAccount() {
    return apiClient->Delete<std::optional<std::string>>({Request()});
}

ApiRequest AccountService::Request() const {
    return {endpointUrl, ApiRequest::GetCommonHeaders(tokenManager->AccessToken())};
}

}  // namespace Fenn::GamingService
