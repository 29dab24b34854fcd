#pragma once

#include <memory>
#include <string>

#include "platform/tasks/Cancellation.h"
#include "platform/tasks/Task.h"

namespace Olm_Core::EnvCore::Configs {

template <class TConfig>
class IRemoteConfigsService {
public:
    virtual ~IRemoteConfigsService() = default;

    // The server's document, else the last one that it gave for this version, else the default one.
    virtual Task<std::shared_ptr<const TConfig>> LoadConfigs(std::string gameVersion,
                                                             CancellationToken token = {}) = 0;

    // The same without asking the server.
    virtual std::shared_ptr<const TConfig> LoadKnownConfigs(const std::string& gameVersion) = 0;

    // The one that came with the app.
    virtual std::shared_ptr<const TConfig> LoadDefaultConfigs() = 0;
};

}  // namespace Olm_Core::EnvCore::Configs
