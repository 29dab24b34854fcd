#include "backend/api/records/SaveRecords.h"

#include "backend/api/records/WireNames.h"

PLATFORM_REGISTER(Fenn::GamingService::GameSaves::CreateSaveRequestDto)
PLATFORM_REGISTER(Fenn::GamingService::GameSaves::GameSaveInfo)

namespace Fenn::GamingService::GameSaves {

void Mark(Marks<CreateSaveRequestDto>& marks) { UseWireNames(marks); }
void Mark(Marks<GameSaveInfo>& marks) { UseWireNames(marks); }

}  // namespace Fenn::GamingService::GameSaves
