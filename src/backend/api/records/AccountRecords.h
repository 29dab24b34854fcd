#pragma once

#include <optional>
#include <string>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"
#include "platform/base/Guid.h"

namespace Fenn::GamingService::Accounts {

struct ConsentModelDto {
    bool IsEulaAccepted = false;
    bool IsReturnPolicyAccepted = false;

    BOOST_DESCRIBE_CLASS(ConsentModelDto, (), (IsEulaAccepted, IsReturnPolicyAccepted), (), ())
};

struct AccountModelDto {
    int32_t Id = 0;
    Guid ClientId;
    std::optional<std::string> ExternalAccountId;
    std::optional<std::string> Name;
    std::optional<std::string> Email;
    bool EmailConfirmed = false;
    std::optional<DateTime> EmailConfirmedAt;
    std::optional<std::string> CreatedInGame;
    std::optional<std::string> CreatedInPlatform;
    bool IsAnonymous = false;
    std::optional<ConsentModelDto> Consents;

    BOOST_DESCRIBE_CLASS(AccountModelDto, (),
                         (Id, ClientId, ExternalAccountId, Name, Email, EmailConfirmed, EmailConfirmedAt,
                          CreatedInGame, CreatedInPlatform, IsAnonymous, Consents),
                         (), ())
};

struct ApplyConsentRequestDto {
    bool IsEulaAccepted = false;
    bool MarketingOptIn = false;

    BOOST_DESCRIBE_CLASS(ApplyConsentRequestDto, (), (IsEulaAccepted, MarketingOptIn), (), ())
};

struct UpdateAccountRequestDto {
    std::optional<std::string> Name;  // 3 to 100 characters, or none
    bool EmailConfirmed = false;
    std::optional<ApplyConsentRequestDto> Consents;

    BOOST_DESCRIBE_CLASS(UpdateAccountRequestDto, (), (Name, EmailConfirmed, Consents), (), ())
    friend void Mark(Marks<UpdateAccountRequestDto>& marks);
};

}  // namespace Fenn::GamingService::Accounts
