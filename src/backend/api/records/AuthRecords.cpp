#include "backend/api/records/AuthRecords.h"

#include "backend/api/records/RequiredText.h"
#include "core/values/StringExtensions.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::LoginRequestDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Auth::LoginResult)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Auth::RefreshRequestDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Auth::RefreshResult)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Auth::SignUpAnonymousRequestDto)
PLATFORM_REGISTER_NAMED(Camel, Fenn::GamingService::Auth::SignUpRequestDto)
PLATFORM_REGISTER_NAMED(Snake, Fenn::GamingService::Auth::AuthIdentity)

namespace Fenn::GamingService {

void Mark(Marks<LoginRequestDto>& marks) {
    marks(&LoginRequestDto::Email).With(RequiredText(1, 256));
    marks(&LoginRequestDto::Password).With(RequiredText(1, 256));
}

}  // namespace Fenn::GamingService

namespace Fenn::GamingService::Auth {

void Mark(Marks<SignUpAnonymousRequestDto>& marks) {
    marks(&SignUpAnonymousRequestDto::ClientId).With(RequiredText());
    marks(&SignUpAnonymousRequestDto::CreatedInGame).With(RequiredText());
    marks(&SignUpAnonymousRequestDto::CreatedInPlatform).With(RequiredText());
}

void Mark(Marks<SignUpRequestDto>& marks) {
    marks(&SignUpRequestDto::Name).With(RequiredText(1, 1024));
    marks(&SignUpRequestDto::Email).With(RequiredText(1, 1024));
    marks(&SignUpRequestDto::Password).With(RequiredText(1, 256));
    marks(&SignUpRequestDto::CreatedInGame).With(RequiredText());
    marks(&SignUpRequestDto::CreatedInPlatform).With(RequiredText());
}

void Mark(Marks<AuthIdentity>& marks) {
    marks(&AuthIdentity::Token).NotInJson();
    marks(&AuthIdentity::AuthenticateTime).JsonName("auth_time");
    marks(&AuthIdentity::ExpireAt).JsonName("exp");
}

AuthIdentity AuthIdentity::FromIdToken(const std::string& idToken) {
    const std::vector<std::string_view> parts = Split(idToken, '.');
    if (parts.size() != 3) throw ArgumentError("Invalid JWT token");
    const std::string claims = Foundation::StringExtensions::Base64UrlDecode(parts[1]);
    auto identity = ReadJsonAs<AuthIdentity>(claims, {.citesText = false});
    identity.Token = idToken;
    return identity;
}

}  // namespace Fenn::GamingService::Auth
