#include "backend/api/records/AccountRecords.h"

#include "core/checks/TypeValidator.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Accounts::ConsentModelDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Accounts::AccountModelDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Accounts::ApplyConsentRequestDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Accounts::UpdateAccountRequestDto)

namespace Fenn::GamingService::Accounts {

void Mark(Marks<UpdateAccountRequestDto>& marks) {
    marks(&UpdateAccountRequestDto::Name)
        .With(Foundation::TypeValidatorAttribute(typeid(std::string), true, 100, 3));
}

}  // namespace Fenn::GamingService::Accounts
