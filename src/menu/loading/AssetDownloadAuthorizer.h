#pragma once

#include "menu/settings/ProjectSettings.h"
#include "platform/loading/KeyedAssets.h"

namespace Varrow::Tindle {

// Shows the settings' access token to the servers that have the content, and fetches what all need.
class AssetDownloadAuthorizer : public Behaviour {
public:
    void OnStart() override { Detach(Authorize()); }
    void EditWebRequestURL(AssetRequest& request) const;

private:
    Task<> Authorize();

    Service<Settings::ProjectSettings> projectSettings;
    std::vector<std::string> contentServers;

    BOOST_DESCRIBE_CLASS(AssetDownloadAuthorizer, (Behaviour), (), (), (projectSettings))
};

}  // namespace Varrow::Tindle
