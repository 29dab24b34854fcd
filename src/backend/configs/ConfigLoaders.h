#pragma once

#include "backend/configs/ConfigLoader.h"
#include "backend/configs/IRemoteConfigsService.h"

namespace Olm_Core::EnvCore::Configs {

template <class TConfig>
class RemoteConfigLoader : public ConfigLoader<TConfig> {
public:
    RemoteConfigLoader(std::string fixedRemoteConfigVersion,
                       typename ConfigLoader<TConfig>::Consumers consumers,
                       platform::Ref<IRemoteConfigsService<TConfig>> networkService)
        : ConfigLoader<TConfig>(std::move(consumers)),
          _fixedRemoteConfigVersion(std::move(fixedRemoteConfigVersion)),
          _networkService(std::move(networkService)) {}

protected:
    platform::Task<std::shared_ptr<const TConfig>> LoadConfig(platform::CancellationToken token) override {
        return _networkService->LoadConfigs(_fixedRemoteConfigVersion, std::move(token));
    }

private:
    std::string _fixedRemoteConfigVersion;
    platform::Ref<IRemoteConfigsService<TConfig>> _networkService;
};

// Done when `Fetch` returns.
template <class TConfig>
class EmbeddedConfigLoader : public ConfigLoader<TConfig> {
public:
    EmbeddedConfigLoader(typename ConfigLoader<TConfig>::Consumers consumers,
                         platform::Ref<IRemoteConfigsService<TConfig>> networkService)
        : ConfigLoader<TConfig>(std::move(consumers)), _networkService(std::move(networkService)) {}

protected:
    platform::Task<std::shared_ptr<const TConfig>> LoadConfig(platform::CancellationToken) override {
        return platform::Completed(_networkService->LoadDefaultConfigs());
    }

private:
    platform::Ref<IRemoteConfigsService<TConfig>> _networkService;
};

}  // namespace Olm_Core::EnvCore::Configs
