/*
 * Supplies the two sources of a configuration document: the remote loader asks the service for a
 * given version, the embedded one takes the default that comes with the app. Both only choose what
 * to load; the base class passes the result to the consumers. Calling Recall before Fetch gives
 * consumers a known document first and then the fetched one, so they must accept being called
 * twice.
 */
#pragma once

#include "backend/configs/ConfigLoader.h"
#include "backend/configs/IRemoteConfigsService.h"

namespace Olm_Core::EnvCore::Configs {

template <class TConfig>
class RemoteConfigLoader : public ConfigLoader<TConfig> {
public:
    RemoteConfigLoader(std::string fixedRemoteConfigVersion,
                       typename ConfigLoader<TConfig>::Consumers consumers,
                       Ref<IRemoteConfigsService<TConfig>> networkService)
        : ConfigLoader<TConfig>(std::move(consumers)),
          _fixedRemoteConfigVersion(std::move(fixedRemoteConfigVersion)),
          _networkService(std::move(networkService)) {}

    // What is known without the server, for the time until `Fetch` has its answer.
    void Recall() { this->HandOut(_networkService->LoadKnownConfigs(_fixedRemoteConfigVersion)); }

protected:
    // The version is copied into the call, so the task does not depend on this loader's string.
    Task<std::shared_ptr<const TConfig>> LoadConfig(CancellationToken token) override {
        return _networkService->LoadConfigs(_fixedRemoteConfigVersion, std::move(token));
    }

private:
    std::string _fixedRemoteConfigVersion;
    Ref<IRemoteConfigsService<TConfig>> _networkService;
};

// Done when `Fetch` returns.
template <class TConfig>
class EmbeddedConfigLoader : public ConfigLoader<TConfig> {
public:
    EmbeddedConfigLoader(typename ConfigLoader<TConfig>::Consumers consumers,
                         Ref<IRemoteConfigsService<TConfig>> networkService)
        : ConfigLoader<TConfig>(std::move(consumers)), _networkService(std::move(networkService)) {}

protected:
    // The token is ignored because the document is there at once and nothing is left to cancel.
    Task<std::shared_ptr<const TConfig>> LoadConfig(CancellationToken) override {
        return Completed(_networkService->LoadDefaultConfigs());
    }

private:
    Ref<IRemoteConfigsService<TConfig>> _networkService;
};

}  // namespace Olm_Core::EnvCore::Configs
