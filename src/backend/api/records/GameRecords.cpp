#include "backend/api/records/GameRecords.h"

#include "backend/api/records/WireNames.h"

PLATFORM_REGISTER(Fenn::GamingService::Games::GameModelDto)
PLATFORM_REGISTER(Fenn::GamingService::ProblemDetails)

namespace Fenn::GamingService::Games {

void Mark(Marks<GameModelDto>& marks) { UseWireNames(marks); }

}  // namespace Fenn::GamingService::Games

namespace Fenn::GamingService {

void Mark(Marks<ProblemDetails>& marks) { UseWireNames(marks); }

}  // namespace Fenn::GamingService
