#include "backend/api/records/GameRecords.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Games::GameModelDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::ProblemDetails)
