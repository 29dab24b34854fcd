#include "backend/api/records/UrlSigningRecords.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::UrlSigning::SignUrlsRequestDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::UrlSigning::SignaturesDto)
