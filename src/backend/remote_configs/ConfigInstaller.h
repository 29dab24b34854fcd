#pragma once

#include "backend/configs/DefaultConfigsAsset.h"
#include "platform/services/Container.h"

namespace Varrow::Tindle::Configs::ConfigInstaller {

// Binds all that it takes to have a configuration, and a provider for each of its sections:
//
//     Ref<IConfigProvider<IFeaturedCategoryConfig>>
//
// `ConfigLoaders.h` has what fetches it: first the `EmbeddedConfigLoader`, which lets the server be asked,
// then the `RemoteConfigLoader`, which brings all sections.
void Install(Container& container,
             std::shared_ptr<Olm_Core::EnvCore::Configs::DefaultConfigsAsset> defaultConfigsAsset,
             const std::string& version);

}  // namespace Varrow::Tindle::Configs::ConfigInstaller
