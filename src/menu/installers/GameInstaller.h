#pragma once

#include "app/services/AppVersionHelper.h"
#include "menu/settings/ProjectSettings.h"

namespace Varrow::Tindle::Installers {

// The settings, the signals between activities and the app, and small services of the whole app.
class GameInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    std::shared_ptr<Settings::ProjectSettings> prodSettings;
    std::shared_ptr<Fenn::AppVersionHelper::BuildCommitHashData> _buildCommitHashData;

    BOOST_DESCRIBE_CLASS(GameInstaller, (Installer), (), (), (prodSettings, _buildCommitHashData))
};

}  // namespace Varrow::Tindle::Installers
