/*
 * Declares the app-wide installer, whose fields hold the templates and default configs that
 * InstallBindings hands to the container.
 */
#pragma once

#include "backend/configs/DefaultConfigsAsset.h"
#include "platform/scenes/Template.h"
#include "platform/services/Installer.h"

namespace Varrow::Tindle::Installers {

// The services of the whole app, from its storage to its flows.
class ProjectInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    using DefaultConfigsAsset = Olm_Core::EnvCore::Configs::DefaultConfigsAsset;

    // InstallBindings calls Root() on this one and on the event system, so neither may be null by
    // then.
    std::shared_ptr<Template> _windowManager;
    std::shared_ptr<Template> _eventSystem;
    std::shared_ptr<DefaultConfigsAsset> _prodDefaultConfigsAsset;
    std::shared_ptr<DefaultConfigsAsset> _uatDefaultConfigsAsset;
    std::shared_ptr<DefaultConfigsAsset> _devDefaultConfigsAsset;

    // The fields are described by name, so a renamed or added field has to be changed here, too.
    BOOST_DESCRIBE_CLASS(ProjectInstaller, (Installer), (), (),
                         (_windowManager, _eventSystem, _prodDefaultConfigsAsset, _uatDefaultConfigsAsset,
                          _devDefaultConfigsAsset))
};

}  // namespace Varrow::Tindle::Installers
