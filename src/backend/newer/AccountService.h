/*
 * Declares the account service, which holds the current account and answers questions about it
 * without asking the server. Loading, fetching, updating and deleting all end in SetAccount when
 * they succeed, so the getters and the change signal agree. The constructor loads nothing, so the
 * account is empty until one of those calls fills it.
 */
#pragma once

#include "backend/configs/ApiUrlConfigs.h"
#include "backend/configs/IConfigProvider.h"
#include "backend/newer/IAccountService.h"
#include "backend/newer/IApiService.h"
#include "core/storage/ILocalStorageService.h"

namespace Olm_Core::EnvCore::Account {

class AccountService : public IAccountService, public platform::Living {
public:
    using UrlProvider = Configs::IConfigProvider<Networking::Data::IAccountApiUrlConfig>;

    AccountService(platform::Ref<UrlProvider> accountApiUrlProvider,
                   platform::Ref<Networking::IApiService> apiService,
                   platform::Ref<LocalStorage::ILocalStorageService> storageService)
        : _accountApiUrlProvider(std::move(accountApiUrlProvider)),
          _apiService(std::move(apiService)),
          _storageService(std::move(storageService)) {}

    // A reference to the member itself: it shows later changes too, so copy it to keep a
    // particular state.
    const Account& CurrentAccount() const override { return account; }
    platform::Guid ClientId() override;
    // An account without a positive Id does not count; with Id 0 this is false although an account
    // is present.
    bool IsAuthorised() const override { return account && account->Id > 0; }
    // IsAuthorised comes first because it also makes sure that there is an account to look into.
    bool IsAuthorisedAsRealAccount() const override { return IsAuthorised() && !account->IsAnonymous; }
    platform::Listeners<const Account&> OnCurrentAccountChange() override {
        return platform::Listeners(accountChanged);
    }

    bool HasExistingAccount() const override;
    Result<Account> LoadExistingAccountFromLocal() override;
    platform::Task<Result<Data::AccountModelDto>> GetAccountFromRemote(
        platform::CancellationToken token) override;
    platform::Task<Result<Data::AccountModelDto>> UpdateAccount(Data::UpdateAccountRequestDto request,
                                                                platform::CancellationToken token) override;
    platform::Task<Result<std::string>> DeleteAccount(platform::CancellationToken token) override;

private:
    Networking::ApiRequest Request() const;
    // The one place that writes the account; going around it would leave the listeners uninformed.
    void SetAccount(Account newAccount);
    // Takes the running call by value and so owns it until the answer is in.
    platform::Task<Result<Data::AccountModelDto>> Keep(platform::Task<Result<Data::AccountModelDto>> answer);

    platform::Ref<UrlProvider> _accountApiUrlProvider;
    platform::Ref<Networking::IApiService> _apiService;
    platform::Ref<LocalStorage::ILocalStorageService> _storageService;
    // Empty before anything is loaded and again after a deletion.
    Account account;
    platform::Signal<const Account&> accountChanged;
};

}  // namespace Olm_Core::EnvCore::Account
