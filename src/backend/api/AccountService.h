#pragma once

#include "backend/api/GamingServiceSettings.h"
#include "backend/api/ITokenManager.h"
#include "backend/api/records/AccountRecords.h"
#include "backend/http/IApiClient.h"

namespace Fenn::GamingService {

// The parent's account.
class IAccountService {
public:
    virtual ~IAccountService() = default;
    virtual Task<Accounts::AccountModelDto> GetParentAccount() = 0;
    virtual Task<Accounts::AccountModelDto> UpdateParentAccount(
        Accounts::UpdateAccountRequestDto accountRequestDto) = 0;
    virtual Task<std::optional<std::string>> DeleteParentAccount() = 0;
};

class AccountService : public IAccountService {
public:
    AccountService(const GameService::GamingServiceSettings& settings, Ref<Networking::IApiClient> apiClient,
                   Ref<ITokenManager> tokenManager);

    Task<Accounts::AccountModelDto> GetParentAccount() override;
    Task<Accounts::AccountModelDto> UpdateParentAccount(
        Accounts::UpdateAccountRequestDto accountRequestDto) override;
    Task<std::optional<std::string>> DeleteParentAccount() override;

private:
    Networking::ApiRequest Request() const;

    std::string endpointUrl;
    Ref<Networking::IApiClient> apiClient;
    Ref<ITokenManager> tokenManager;
};

}  // namespace Fenn::GamingService
