#pragma once

#include <cstdint>
#include <string>

#include "platform/base/Describe.h"

namespace Varrow::Tindle::Configs::Network {

// How patient the clients are; in seconds.
struct NetworkConfig {
    std::string Name;
    int32_t HideFlags = 0;
    float MaxRetryDelay = 0;
    float InitialRetryDelay = 0;  // 0 means the usual one

    // Not in the document.
    double OfflineCheckInterval = 5;
    double OnlineCheckInterval = 30;
    std::string NetworkCheckURL;
    std::string RefreshAccessTokenUrl;
    int MaxRetryCount = 5;

    BOOST_DESCRIBE_CLASS(NetworkConfig, (), (Name, HideFlags, MaxRetryDelay, InitialRetryDelay), (), ())
    friend void Mark(Marks<NetworkConfig>& marks);
};

}  // namespace Varrow::Tindle::Configs::Network

namespace Olm_Core::EnvCore::Networking::Data {

using INetworkConfig = Varrow::Tindle::Configs::Network::NetworkConfig;

}  // namespace Olm_Core::EnvCore::Networking::Data
