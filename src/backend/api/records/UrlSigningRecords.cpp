#include "backend/api/records/UrlSigningRecords.h"

#include "backend/api/records/WireNames.h"

PLATFORM_REGISTER(Fenn::GamingService::UrlSigning::SignUrlsRequestDto)
PLATFORM_REGISTER(Fenn::GamingService::UrlSigning::SignaturesDto)

namespace Fenn::GamingService::UrlSigning {

void Mark(Marks<SignUrlsRequestDto>& marks) { UseWireNames(marks); }
void Mark(Marks<SignaturesDto>& marks) { UseWireNames(marks); }

}  // namespace Fenn::GamingService::UrlSigning
