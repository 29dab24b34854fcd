/*
 * Keeps the player's account in memory and in local storage, and fetches, changes or deletes it on
 * the server. Server answers pass through Keep, which writes storage first and then memory;
 * SetAccount tells the listeners about each new value. A failed call leaves both copies as they
 * were.
 */
#include "backend/newer/AccountService.h"

namespace Olm_Core::EnvCore::Account {

using Data::AccountModelDto;

constexpr const char* CURRENT_ACCOUNT_KEY = "CurrentAccount";
// Kept apart from the account, so the stored client id outlives DeleteAccount.
constexpr const char* CURRENT_CLIENT_ID_KEY = "CurrentClientId";

// Goes by the account's id, then the stored one, then a new one. An empty id counts as none at
// each step. A new id is saved before it is returned, so that the next call finds it again.
platform::Guid AccountService::ClientId() {
    if (account && !account->ClientId.IsEmpty()) return account->ClientId;
    const auto stored = platform::Guid::Parse(_storageService->Load<std::string>(CURRENT_CLIENT_ID_KEY));
    if (stored && !stored->IsEmpty()) return *stored;
    const platform::Guid made = platform::Guid::New();
    _storageService->Save(CURRENT_CLIENT_ID_KEY, made.ToText());
    return made;
}

// Only looks: the account in memory stays as it is, and an entry that cannot be read counts as
// none.
bool AccountService::HasExistingAccount() const {
    try {
        return _storageService->Load<Account>(CURRENT_ACCOUNT_KEY).has_value();
    } catch (const std::exception&) {
        return false;
    }
}

// Having nothing stored is no failure. The account in memory then becomes empty, listeners are
// told, and the result is a success with an empty account; HasExistingAccount tells the two cases
// apart.
Result<IAccountService::Account> AccountService::LoadExistingAccountFromLocal() {
    try {
        SetAccount(_storageService->Load<Account>(CURRENT_ACCOUNT_KEY));
        return Result<Account>::Success(account);
    } catch (const std::exception&) {
        return platform::Caught();
    }
}

void AccountService::SetAccount(Account newAccount) {
    // Assigned before the signal is raised, so that a listener asking for CurrentAccount gets the
    // new value.
    account = std::move(newAccount);
    accountChanged.Raise(account);
}

// Without a server the address is empty, and the call fails by itself.
Networking::ApiRequest AccountService::Request() const {
    const auto urls = _accountApiUrlProvider->Current();
    return {.Url = urls ? urls->ApiUrl() + urls->AccountsPath() : "", .IsAuthorized = true};
}

platform::Task<Result<AccountModelDto>> AccountService::GetAccountFromRemote(
    platform::CancellationToken token) {
    return Keep(_apiService->Get<AccountModelDto>({Request()}, std::move(token)));
}

platform::Task<Result<AccountModelDto>> AccountService::UpdateAccount(Data::UpdateAccountRequestDto request,
                                                                      platform::CancellationToken token) {
    return Keep(_apiService->Patch<AccountModelDto>(Networking::BodyRequest{Request(), std::move(request)},
                                                    std::move(token)));
}

// Shared by fetching and updating, since both answer with the whole account, which replaces the
// old one.
platform::Task<Result<AccountModelDto>> AccountService::Keep(platform::Task<Result<AccountModelDto>> answer) {
    const Result<AccountModelDto> result = co_await std::move(answer);
    if (result) {
        _storageService->Save(CURRENT_ACCOUNT_KEY, result.Value());
        SetAccount(result.Value());
    }
    co_return result;
}

platform::Task<Result<std::string>> AccountService::DeleteAccount(platform::CancellationToken token) {
    const Result<std::string> result = co_await _apiService->Delete<std::string>({Request()}, token);
    if (result) {
        // Storage is cleared before listeners hear of the empty account, so one that checks
        // HasExistingAccount does not find the deleted one.
        _storageService->Delete(CURRENT_ACCOUNT_KEY);
        SetAccount({});
    }
    co_return result;
}

}  // namespace Olm_Core::EnvCore::Account
