#include "backend/api/records/SessionRecords.h"

#include "backend/api/records/WireNames.h"

PLATFORM_REGISTER(Fenn::GamingService::Sessions::CreateGameSessionDto)
PLATFORM_REGISTER(Fenn::GamingService::Sessions::GameSessionModelDto)

namespace Fenn::GamingService::Sessions {

void Mark(Marks<CreateGameSessionDto>& marks) { UseWireNames(marks); }
void Mark(Marks<GameSessionModelDto>& marks) { UseWireNames(marks); }

}  // namespace Fenn::GamingService::Sessions
