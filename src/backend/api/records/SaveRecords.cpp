#include "backend/api/records/SaveRecords.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::GameSaves::CreateSaveRequestDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::GameSaves::GameSaveInfo)
