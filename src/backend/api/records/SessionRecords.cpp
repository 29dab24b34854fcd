#include "backend/api/records/SessionRecords.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Sessions::CreateGameSessionDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Sessions::GameSessionModelDto)
