#pragma once

#include <string>

#include "platform/base/Describe.h"

namespace Varrow::Tindle::Configs {

// What belongs to the place where the app is put to use, and so stands in no file of the project:
// The<DeploymentSettings>(). It comes from the JSON file that the environment variable TINDLE_DEPLOYMENT
// names; without one, all is empty and the app has no server.
//
// These addresses count wherever the app's own settings leave theirs empty.
struct DeploymentSettings {
    std::string ApiUrl;              // "https://play.example.org/api/game-server/v1.0"
    std::string LoginUrl;            // the sign-in page
    std::string EndpointUrl;         // where analytics events go; the signer of addresses is on the same host
    std::string BasicCredentials;    // of the events: a name and a password with a colon between, in Base64
    std::string ContentAccessToken;  // of the server that has the downloadable content

    DeploymentSettings();

    BOOST_DESCRIBE_CLASS(DeploymentSettings, (),
                         (ApiUrl, LoginUrl, EndpointUrl, BasicCredentials, ContentAccessToken), (), ())
};

}  // namespace Varrow::Tindle::Configs
