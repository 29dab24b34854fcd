/*
 * Splits the backend's addresses into one small interface per service, so that a service depends
 * only on the paths it calls. All of them build on IApiUrlConfig, which gives the server address
 * and the game code.
 */
#pragma once

#include <string>

// What each service needs to know of the backend's addresses.

namespace Olm_Core::EnvCore::Networking::Data {

// The getters return references, so an implementation must return strings that it holds, not
// temporaries.
class IApiUrlConfig {
public:
    virtual ~IApiUrlConfig() = default;
    virtual const std::string& ApiUrl() const = 0;  // empty when there is no server
    virtual const std::string& GameCode() const = 0;
};

// The inheritance is virtual here and below so that a class implementing several of these
// interfaces has a single IApiUrlConfig, and one ApiUrl override serves them all.
class IAuthApiUrlConfig : public virtual IApiUrlConfig {
public:
    virtual const std::string& SignUpAnonymousPath() const = 0;
    virtual const std::string& LogInUrl() const = 0;
    virtual const std::string& GetLoginUrlExtraArgs(const std::string& platform) const = 0;
};

class IAccountApiUrlConfig : public virtual IApiUrlConfig {
public:
    virtual const std::string& AccountsPath() const = 0;
};

class IConfigsApiUrlConfig : public virtual IApiUrlConfig {
public:
    virtual const std::string& ConfigsPath() const = 0;  // with a place for {gameCode}
};

class IGamesApiUrlConfig : public virtual IApiUrlConfig {
public:
    virtual const std::string& GamesPath() const = 0;
};

class IGameSavesApiUrlConfig : public virtual IApiUrlConfig {
public:
    virtual const std::string& GameSavesPath() const = 0;
    virtual const std::string& GetLastGameSavePath() const = 0;
};

class ISessionsApiUrlConfig : public virtual IApiUrlConfig {
public:
    virtual const std::string& SessionsPath() const = 0;
};

class IUsersApiUrlConfig : public virtual IApiUrlConfig {
public:
    virtual const std::string& UsersPath() const = 0;
};

}  // namespace Olm_Core::EnvCore::Networking::Data
