#include "backend/api/records/ConfigRecords.h"

#include "backend/api/records/WireNames.h"

PLATFORM_REGISTER(Fenn::GamingService::Configs::ConfigOverrideDto)
PLATFORM_REGISTER(Fenn::GamingService::Configs::ConfigUpdateModelDto)
PLATFORM_REGISTER(Fenn::GamingService::Configs::CreateConfigRequestDto)
PLATFORM_REGISTER(Fenn::GamingService::Configs::GameConfigModelDto)

namespace Fenn::GamingService::Configs {

void Mark(Marks<ConfigOverrideDto>& marks) { UseWireNames(marks); }
void Mark(Marks<ConfigUpdateModelDto>& marks) { UseWireNames(marks); }
void Mark(Marks<CreateConfigRequestDto>& marks) { UseWireNames(marks); }
void Mark(Marks<GameConfigModelDto>& marks) { UseWireNames(marks); }

}  // namespace Fenn::GamingService::Configs
