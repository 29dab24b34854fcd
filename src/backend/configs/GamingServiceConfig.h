/*
 * Holds the backend section of the configuration document and serves it to the services through
 * their narrow interfaces. Reading fills the public strings by way of the description at the end;
 * the getters then return those strings unchanged. RemoteConfig::CompletedBy fills an empty apiUrl
 * or loginUrl in a copy, so a section taken straight from the document can still lack them.
 */
#pragma once

#include "backend/configs/ApiUrlConfigs.h"
#include "platform/base/Describe.h"

namespace Varrow::Tindle::Configs::GamingService {

// The game backend's address and paths, called as the document calls them.
struct GamingServiceConfig : Olm_Core::EnvCore::Networking::Data::IAuthApiUrlConfig,
                             Olm_Core::EnvCore::Networking::Data::IAccountApiUrlConfig,
                             Olm_Core::EnvCore::Networking::Data::IConfigsApiUrlConfig,
                             Olm_Core::EnvCore::Networking::Data::IGamesApiUrlConfig,
                             Olm_Core::EnvCore::Networking::Data::IGameSavesApiUrlConfig,
                             Olm_Core::EnvCore::Networking::Data::ISessionsApiUrlConfig,
                             Olm_Core::EnvCore::Networking::Data::IUsersApiUrlConfig {
    // The member names are the JSON names, since this type is registered without a naming rule or
    // marks: renaming a member changes which key is read.
    std::string name;
    std::string apiUrl;
    std::string appGroup;
    std::string gameCode;
    std::string loginUrl;
    int32_t hideFlags = 0;
    std::string gamesActions;
    std::string usersActions;
    // Still a pattern when returned by ConfigsPath: whoever calls the address has to put the game
    // code in the place of {gameCode}.
    std::string configActions;
    std::string accountActions;
    std::string sessionsAction;
    std::string authSignInAction;
    std::string authSignUpAction;
    std::string gameSavesActions;
    std::string authRefreshAction;
    std::string getLastGameSaveActions;
    std::string loginUrlExtraArgsAndroid;
    std::string authSignUpAnonymousAction;
    std::string loginUrlExtraArgsIPhonePlayer;

    // This one override serves all seven interfaces, because they share a virtual base. Like the
    // getters below it returns a reference into this object, so a caller must keep the section
    // alive or copy the string.
    const std::string& ApiUrl() const override { return apiUrl; }
    const std::string& GameCode() const override { return gameCode; }
    const std::string& LogInUrl() const override { return loginUrl; }
    const std::string& SignUpAnonymousPath() const override { return authSignUpAnonymousAction; }
    const std::string& AccountsPath() const override { return accountActions; }
    const std::string& ConfigsPath() const override { return configActions; }
    const std::string& GamesPath() const override { return gamesActions; }
    const std::string& GameSavesPath() const override { return gameSavesActions; }
    const std::string& GetLastGameSavePath() const override { return getLastGameSaveActions; }
    const std::string& SessionsPath() const override { return sessionsAction; }
    const std::string& UsersPath() const override { return usersActions; }

    // Every platform but Android counts as an iPhone.
    const std::string& GetLoginUrlExtraArgs(const std::string& platform) const override {
        // The comparison is exact: "Android" gives the Android arguments, while "android" or an
        // empty name gives those of the iPhone.
        return platform == "Android" ? loginUrlExtraArgsAndroid : loginUrlExtraArgsIPhonePlayer;
    }

    // A new member must be listed here as well, or reading leaves it at its default. The list of
    // bases is empty because the interfaces hold no data to read.
    BOOST_DESCRIBE_CLASS(GamingServiceConfig, (),
                         (name, apiUrl, appGroup, gameCode, loginUrl, hideFlags, gamesActions, usersActions,
                          configActions, accountActions, sessionsAction, authSignInAction, authSignUpAction,
                          gameSavesActions, authRefreshAction, getLastGameSaveActions,
                          loginUrlExtraArgsAndroid, authSignUpAnonymousAction, loginUrlExtraArgsIPhonePlayer),
                         (), ())
};

}  // namespace Varrow::Tindle::Configs::GamingService

namespace Olm_Core::EnvCore::Networking::Data {

using IGamingServiceConfig = Varrow::Tindle::Configs::GamingService::GamingServiceConfig;

}  // namespace Olm_Core::EnvCore::Networking::Data
