#pragma once

#include "backend/configs/ApiUrlConfigs.h"
#include "backend/configs/IConfigProvider.h"
#include "backend/olm_core/IAccountService.h"
#include "backend/olm_core/IApiService.h"
#include "core/storage/ILocalStorageService.h"

namespace Olm_Core::EnvCore::Account {

class AccountService : public IAccountService, public Living {
public:
    using UrlProvider = Configs::IConfigProvider<Networking::Data::IAccountApiUrlConfig>;

    AccountService(Ref<UrlProvider> accountApiUrlProvider, Ref<Networking::IApiService> apiService,
                   Ref<LocalStorage::ILocalStorageService> storageService)
        : _accountApiUrlProvider(std::move(accountApiUrlProvider)),
          _apiService(std::move(apiService)),
          _storageService(std::move(storageService)) {}

    const Account& CurrentAccount() const override { return account; }
    Guid ClientId() override;
    bool IsAuthorised() const override { return account && account->Id > 0; }
    bool IsAuthorisedAsRealAccount() const override { return IsAuthorised() && !account->IsAnonymous; }
    Listeners<const Account&> OnCurrentAccountChange() override { return Listeners(accountChanged); }

    bool HasExistingAccount() const override;
    Result<Account> LoadExistingAccountFromLocal() override;
    Task<Result<Data::AccountModelDto>> GetAccountFromRemote(CancellationToken token) override;
    Task<Result<Data::AccountModelDto>> UpdateAccount(Data::UpdateAccountRequestDto request,
                                                      CancellationToken token) override;
    Task<Result<std::string>> DeleteAccount(CancellationToken token) override;

private:
    Networking::ApiRequest Request() const;
    void SetAccount(Account newAccount);
    Task<Result<Data::AccountModelDto>> Keep(Task<Result<Data::AccountModelDto>> answer);

    Ref<UrlProvider> _accountApiUrlProvider;
    Ref<Networking::IApiService> _apiService;
    Ref<LocalStorage::ILocalStorageService> _storageService;
    Account account;
    Signal<const Account&> accountChanged;
};

}  // namespace Olm_Core::EnvCore::Account
