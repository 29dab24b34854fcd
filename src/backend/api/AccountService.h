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
    virtual platform::Task<Accounts::AccountModelDto> GetParentAccount() = 0;
    virtual platform::Task<Accounts::AccountModelDto> UpdateParentAccount(
        Accounts::UpdateAccountRequestDto accountRequestDto) = 0;
    virtual platform::Task<std::optional<std::string>> DeleteParentAccount() = 0;
};

class AccountService : public IAccountService {
public:
    AccountService(const GameService::GamingServiceSettings& settings,
                   platform::Ref<Networking::IApiClient> apiClient,
                   platform::Ref<ITokenManager> tokenManager);

    platform::Task<Accounts::AccountModelDto> GetParentAccount() override;
    platform::Task<Accounts::AccountModelDto> UpdateParentAccount(
        Accounts::UpdateAccountRequestDto accountRequestDto) override;
    platform::Task<std::optional<std::string>> DeleteParentAccount() override;

private:
    Networking::ApiRequest Request() const;

    std::string endpointUrl;
    platform::Ref<Networking::IApiClient> apiClient;
    platform::Ref<ITokenManager> tokenManager;
};

}  // namespace Fenn::GamingService
