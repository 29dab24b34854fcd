#include "backend/api/records/AccountRecords.h"

#include "backend/api/records/WireNames.h"

PLATFORM_REGISTER(Fenn::GamingService::Accounts::ConsentModelDto)
PLATFORM_REGISTER(Fenn::GamingService::Accounts::AccountModelDto)
PLATFORM_REGISTER(Fenn::GamingService::Accounts::ApplyConsentRequestDto)
PLATFORM_REGISTER(Fenn::GamingService::Accounts::UpdateAccountRequestDto)

namespace Fenn::GamingService::Accounts {

void Mark(Marks<ConsentModelDto>& marks) { UseWireNames(marks); }
void Mark(Marks<AccountModelDto>& marks) { UseWireNames(marks); }
void Mark(Marks<ApplyConsentRequestDto>& marks) { UseWireNames(marks); }

void Mark(Marks<UpdateAccountRequestDto>& marks) {
    UseWireNames(marks);
    marks(&UpdateAccountRequestDto::Name)
        .With(Foundation::TypeValidatorAttribute(typeid(std::string), true, 100, 3));
}

}  // namespace Fenn::GamingService::Accounts
