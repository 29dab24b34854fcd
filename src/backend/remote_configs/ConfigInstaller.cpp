/*
 * Fills the container so that a configuration can be asked for as a whole or by section. The
 * default document, the service and the two loaders are bound first, then the providers, which
 * turn a loaded RemoteConfig into one of its members. Two sections may be asked for by anyone,
 * EmbeddedConfigLoader included; the document itself and the other sections are bound under a
 * condition that leaves that loader out.
 */
#include "backend/remote_configs/ConfigInstaller.h"

#include "backend/configs/ConfigLoaders.h"
#include "backend/configs/ConfigsBindingExtensions.h"
#include "backend/configs/RemoteConfig.h"
#include "backend/remote_configs/RemoteConfigsService.h"

namespace Varrow::Tindle::Configs::ConfigInstaller {

using namespace Olm_Core::EnvCore::Configs;
using namespace Olm_Core::EnvCore::Networking::Data;
using Configs::Data::RemoteConfig;

// A section is a member of the document.
template <class TTarget, class TSection>
static auto BindRemoteConfigAndEmbedded(Container& container,
                                        std::shared_ptr<TSection> RemoteConfig::* section) {
    // The binding is returned so that the caller can still narrow it with When.
    return ConfigsBindingExtensions::BindConfigProvider<RemoteConfig, TTarget>(
        container, [section](const std::shared_ptr<const RemoteConfig>& config) {
            // No document and an empty section both come out as null. Otherwise the pointer shares
            // ownership, so a section outlives the document it was taken from.
            return config ? std::shared_ptr<const TTarget>((*config).*section) : nullptr;
        });
}

// A request without a known requester does not pass either, as the first half is false then.
static bool IsNotForEmbedded(const Request& request) {
    return request.requester && *request.requester != typeid(EmbeddedConfigLoader<RemoteConfig>);
}

template <class TTarget, class TSection>
static void BindRemoteConfig(Container& container, std::shared_ptr<TSection> RemoteConfig::* section) {
    BindRemoteConfigAndEmbedded<TTarget>(container, section).When(IsNotForEmbedded);
}

void Install(Container& container, std::shared_ptr<DefaultConfigsAsset> defaultConfigsAsset,
             const std::string& version) {
    container.Bind<DefaultConfigsAsset>().Instance(std::move(defaultConfigsAsset));
    container.Bind<SerializedRemoteConfigsService<RemoteConfig, GameConfigModelDto>,
                   IRemoteConfigsService<RemoteConfig>>();
    // The version given to Install goes to this loader only; the embedded one is bound without it.
    ConfigsBindingExtensions::BindConfigLoader<RemoteConfig, RemoteConfigLoader<RemoteConfig>>(container)
        .With(version);
    ConfigsBindingExtensions::BindConfigLoader<RemoteConfig, EmbeddedConfigLoader<RemoteConfig>>(container);

    ConfigsBindingExtensions::BindConfigProvider<RemoteConfig, Configs::Data::IRemoteConfig>(
        container, [](const std::shared_ptr<const RemoteConfig>& config) { return config; })
        .When(IsNotForEmbedded);
    BindRemoteConfig<Olm_Core::EnvCore::Analytics::IAnalyticConfig>(container, &RemoteConfig::AnalyticConfig);
    BindRemoteConfig<Olm_Core::EnvCore::RemoteBundles::IBundleConfig>(container, &RemoteConfig::BundleConfig);
    BindRemoteConfig<Coloring::IColoringConfig>(container, &RemoteConfig::ColouringConfig);
    // GamingServiceConfig is one section behind several interfaces. Whoever asks for one of them
    // sees only that part, but the object is the same.
    BindRemoteConfig<IGamingServiceConfig>(container, &RemoteConfig::GamingServiceConfig);
    BindRemoteConfig<IAuthApiUrlConfig>(container, &RemoteConfig::GamingServiceConfig);
    BindRemoteConfig<IAccountApiUrlConfig>(container, &RemoteConfig::GamingServiceConfig);
    // Bound without the condition: with it, EmbeddedConfigLoader would be refused the section that
    // says where configurations are fetched. The same goes for INetworkConfig.
    BindRemoteConfigAndEmbedded<IConfigsApiUrlConfig>(container, &RemoteConfig::GamingServiceConfig);
    BindRemoteConfig<IGamesApiUrlConfig>(container, &RemoteConfig::GamingServiceConfig);
    BindRemoteConfig<IGameSavesApiUrlConfig>(container, &RemoteConfig::GamingServiceConfig);
    BindRemoteConfig<ISessionsApiUrlConfig>(container, &RemoteConfig::GamingServiceConfig);
    BindRemoteConfig<IUsersApiUrlConfig>(container, &RemoteConfig::GamingServiceConfig);
    BindRemoteConfigAndEmbedded<INetworkConfig>(container, &RemoteConfig::NetworkConfig);
    BindRemoteConfig<Upgrade::IUpgradeConfig>(container, &RemoteConfig::Upgrade);
    BindRemoteConfig<URLs::IURLsConfig>(container, &RemoteConfig::UrlsConfig);
    BindRemoteConfig<MainMenu::IFeaturedCategoryConfig>(container, &RemoteConfig::FeaturedCategoryConfig);
}

}  // namespace Varrow::Tindle::Configs::ConfigInstaller
