#include "backend/api/records/UserRecords.h"

#include "backend/api/records/RequiredText.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::CreateUserRequestDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Users::FullUserInfo)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Users::UpdateUserRequestDto)

namespace Fenn::GamingService {

void Mark(Marks<CreateUserRequestDto>& marks) {
    marks(&CreateUserRequestDto::Name).With(RequiredText(3, 100));
}

}  // namespace Fenn::GamingService

namespace Fenn::GamingService::Users {

void Mark(Marks<UpdateUserRequestDto>& marks) {
    marks(&UpdateUserRequestDto::Name).With(RequiredText(3, 100));
}

}  // namespace Fenn::GamingService::Users
