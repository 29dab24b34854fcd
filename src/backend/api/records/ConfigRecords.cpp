#include "backend/api/records/ConfigRecords.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Configs::ConfigOverrideDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Configs::ConfigUpdateModelDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Configs::CreateConfigRequestDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Configs::GameConfigModelDto)
