#include "backend/api/records/UserRecords.h"

#include "backend/api/records/WireNames.h"

PLATFORM_REGISTER(Fenn::GamingService::CreateUserRequestDto)
PLATFORM_REGISTER(Fenn::GamingService::Users::FullUserInfo)
PLATFORM_REGISTER(Fenn::GamingService::Users::UpdateUserRequestDto)

namespace Fenn::GamingService {

void Mark(Marks<CreateUserRequestDto>& marks) {
    UseWireNames(marks);
    marks(&CreateUserRequestDto::Name).With(RequiredText(3, 100));
}

}  // namespace Fenn::GamingService

namespace Fenn::GamingService::Users {

void Mark(Marks<FullUserInfo>& marks) { UseWireNames(marks); }

void Mark(Marks<UpdateUserRequestDto>& marks) {
    UseWireNames(marks);
    marks(&UpdateUserRequestDto::Name).With(RequiredText(3, 100));
}

}  // namespace Fenn::GamingService::Users
