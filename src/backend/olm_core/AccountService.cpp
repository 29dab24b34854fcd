#include "backend/olm_core/AccountService.h"

namespace Olm_Core::EnvCore::Account {

using Data::AccountModelDto;

constexpr const char* CURRENT_ACCOUNT_KEY = "CurrentAccount";
constexpr const char* CURRENT_CLIENT_ID_KEY = "CurrentClientId";

Guid AccountService::ClientId() {
    if (account && !account->ClientId.IsEmpty()) return account->ClientId;
    const auto stored = Guid::Parse(_storageService->Load<std::string>(CURRENT_CLIENT_ID_KEY));
    if (stored && !stored->IsEmpty()) return *stored;
    const Guid made = The<Random>().NewGuid();
    _storageService->Save(CURRENT_CLIENT_ID_KEY, made.ToText());
    return made;
}

bool AccountService::HasExistingAccount() const {
    try {
        return _storageService->Load<Account>(CURRENT_ACCOUNT_KEY).has_value();
    } catch (const std::exception&) {
        return false;
    }
}

Result<IAccountService::Account> AccountService::LoadExistingAccountFromLocal() {
    try {
        SetAccount(_storageService->Load<Account>(CURRENT_ACCOUNT_KEY));
        return Result<Account>::Success(account);
    } catch (const std::exception&) {
        return Caught();
    }
}

void AccountService::SetAccount(Account newAccount) {
    account = std::move(newAccount);
    accountChanged.Raise(account);
}

// Without a server the address is empty, and the call fails by itself.
Networking::ApiRequest AccountService::Request() const {
    const auto urls = _accountApiUrlProvider->Current();
    return {.Url = urls ? urls->ApiUrl() + urls->AccountsPath() : "", .IsAuthorized = true};
}

Task<Result<AccountModelDto>> AccountService::GetAccountFromRemote(CancellationToken token) {
    return Keep(_apiService->Get<AccountModelDto>({Request()}, std::move(token)));
}

Task<Result<AccountModelDto>> AccountService::UpdateAccount(Data::UpdateAccountRequestDto request,
                                                            CancellationToken token) {
    return Keep(_apiService->Patch<AccountModelDto>(Networking::BodyRequest{Request(), std::move(request)},
                                                    std::move(token)));
}

Task<Result<AccountModelDto>> AccountService::Keep(Task<Result<AccountModelDto>> answer) {
    const Result<AccountModelDto> result = co_await std::move(answer);
    if (result) {
        _storageService->Save(CURRENT_ACCOUNT_KEY, result.Value());
        SetAccount(result.Value());
    }
    co_return result;
}

Task<Result<std::string>> AccountService::DeleteAccount(CancellationToken token) {
    const Result<std::string> result = co_await _apiService->Delete<std::string>({Request()}, token);
    if (result) {
        _storageService->Delete(CURRENT_ACCOUNT_KEY);
        SetAccount({});
    }
    co_return result;
}

}  // namespace Olm_Core::EnvCore::Account
