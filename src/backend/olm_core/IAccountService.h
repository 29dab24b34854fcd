#pragma once

#include <optional>

#include "backend/api/records/AccountRecords.h"
#include "core/results/Result.h"
#include "platform/base/Signal.h"
#include "platform/tasks/Cancellation.h"
#include "platform/tasks/Task.h"

namespace Olm_Core::EnvCore::Account {

namespace Data {

using Fenn::GamingService::Accounts::AccountModelDto;
using Fenn::GamingService::Accounts::ApplyConsentRequestDto;
using Fenn::GamingService::Accounts::ConsentModelDto;
using Fenn::GamingService::Accounts::UpdateAccountRequestDto;

}  // namespace Data

using Utils::ResultOptionTool::Result;

// The account that is signed in, if any, and the identifier of this installation.
class IAccountService {
public:
    using Account = std::optional<Data::AccountModelDto>;

    virtual ~IAccountService() = default;
    virtual const Account& CurrentAccount() const = 0;
    virtual Guid ClientId() = 0;  // the account's, or one that is made once and kept
    virtual bool IsAuthorised() const = 0;
    virtual bool IsAuthorisedAsRealAccount() const = 0;
    virtual Listeners<const Account&> OnCurrentAccountChange() = 0;

    virtual bool HasExistingAccount() const = 0;                 // on this device
    virtual Result<Account> LoadExistingAccountFromLocal() = 0;  // succeeds without one, too

    virtual Task<Result<Data::AccountModelDto>> GetAccountFromRemote(CancellationToken token = {}) = 0;
    virtual Task<Result<Data::AccountModelDto>> UpdateAccount(Data::UpdateAccountRequestDto request,
                                                              CancellationToken token = {}) = 0;
    virtual Task<Result<std::string>> DeleteAccount(CancellationToken token = {}) = 0;
};

}  // namespace Olm_Core::EnvCore::Account
