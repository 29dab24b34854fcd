#pragma once

#include <optional>
#include <string>

#include "platform/base/Describe.h"
#include "platform/base/Guid.h"

namespace Fenn::GamingService {

struct LoginRequestDto {
    std::optional<std::string> Email;
    std::optional<std::string> Password;

    BOOST_DESCRIBE_CLASS(LoginRequestDto, (), (Email, Password), (), ())
    friend void Mark(Marks<LoginRequestDto>& marks);
};

}  // namespace Fenn::GamingService

namespace Fenn::GamingService::Auth {

struct LoginResult {
    std::optional<std::string> AccessToken;
    std::optional<std::string> RefreshToken;
    int32_t AccountId = 0;
    Guid ClientId;  // the installation, as the backend knows it

    BOOST_DESCRIBE_CLASS(LoginResult, (), (AccessToken, RefreshToken, AccountId, ClientId), (), ())
};

struct RefreshRequestDto {
    std::optional<std::string> RefreshToken;

    BOOST_DESCRIBE_CLASS(RefreshRequestDto, (), (RefreshToken), (), ())
};

struct RefreshResult {
    std::optional<std::string> AccessToken;
    std::optional<std::string> RefreshToken;
    int32_t AccountId = 0;

    BOOST_DESCRIBE_CLASS(RefreshResult, (), (AccessToken, RefreshToken, AccountId), (), ())
};

struct SignUpAnonymousRequestDto {
    std::optional<std::string> ClientId;  // a GUID
    std::optional<std::string> CreatedInGame;
    std::optional<std::string> CreatedInPlatform;

    BOOST_DESCRIBE_CLASS(SignUpAnonymousRequestDto, (), (ClientId, CreatedInGame, CreatedInPlatform), (), ())
    friend void Mark(Marks<SignUpAnonymousRequestDto>& marks);
};

struct SignUpRequestDto {
    std::optional<std::string> Name;
    std::optional<std::string> Email;
    std::optional<std::string> Password;
    Guid ClientId;
    std::optional<std::string> CreatedInGame;
    std::optional<std::string> CreatedInPlatform;

    BOOST_DESCRIBE_CLASS(SignUpRequestDto, (),
                         (Name, Email, Password, ClientId, CreatedInGame, CreatedInPlatform), (), ())
    friend void Mark(Marks<SignUpRequestDto>& marks);
};

// Who an identity token speaks of.
struct AuthIdentity {
    std::optional<std::string> Token;  // the whole of it
    std::optional<std::string> Name;
    int64_t AuthenticateTime = 0;
    std::optional<std::string> UserId;
    int64_t ExpireAt = 0;
    std::optional<std::string> Email;
    bool EmailVerified = false;

    // Reads the token; nobody checks its signature.
    static AuthIdentity FromIdToken(const std::string& idToken);

    BOOST_DESCRIBE_CLASS(AuthIdentity, (),
                         (Token, Name, AuthenticateTime, UserId, ExpireAt, Email, EmailVerified), (), ())
    friend void Mark(Marks<AuthIdentity>& marks);
};

}  // namespace Fenn::GamingService::Auth
