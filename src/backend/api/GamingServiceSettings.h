#pragma once

#include <string>
#include <string_view>

#include "platform/assets/Assets.h"

namespace Fenn::GameService {

// Where the game backend is, and its paths. Without an address there is none, and the app plays on by itself.
class GamingServiceSettings : public DataAsset {
public:
    // Under it the studio's apps on this device share who they belong to.
    std::string appGroup = "group.com.varrow.shared";

    std::string loginUrl;
    std::string loginUrlExtraArgsIPhonePlayer = "enableGoogle=false&enableApple=true";
    std::string loginUrlExtraArgsAndroid = "enableGoogle=false&enableApple=false";

    std::string apiUrl;
    std::string authRefreshAction = "/Auth/refresh";
    std::string authSignInAction = "/Auth/signin";
    std::string authSignUpAction = "/Auth/signup";
    std::string authSignUpAnonymousAction = "/Auth/signupAnonymous";
    std::string accountActions = "/Accounts";
    std::string usersActions = "/Users";
    std::string configActions = "/Games/{gameCode}/Configs";
    std::string gameSavesActions = "/Saves";
    std::string getLastGameSaveActions = "/Games/{gameCode}/Users/{userId}/Saves";
    std::string gamesActions = "/Games/{gameCode}";
    std::string sessionsAction = "/Games/{gameCode}/Users/{userId}/Sessions";
    std::string gameCode = "tndl";

    // What the sign-in page is told on a platform ("Android", "IPhonePlayer"); all others count as the
    // default one.
    const std::string& GetLoginUrlExtraArgs(std::string_view platform,
                                            std::string_view defaultPlatform) const;

    BOOST_DESCRIBE_CLASS(GamingServiceSettings, (DataAsset),
                         (appGroup, loginUrl, loginUrlExtraArgsIPhonePlayer, loginUrlExtraArgsAndroid, apiUrl,
                          authRefreshAction, authSignInAction, authSignUpAction, authSignUpAnonymousAction,
                          accountActions, usersActions, configActions, gameSavesActions,
                          getLastGameSaveActions, gamesActions, sessionsAction, gameCode),
                         (), ())
};

}  // namespace Fenn::GameService
