#pragma once

#include "platform/assets/Assets.h"

namespace Fenn::Networking {

// All in seconds. Zero or less means the default, except for `MaxRetryDelay`, where it sends nothing.
class NetworkSettings : public DataAsset {
public:
    static constexpr float defaultRetryDelay = 2;
    static constexpr float defaultOnlineCheck = 30;
    static constexpr float defaultOfflineCheck = 5;

    float InitialRetryDelay = defaultRetryDelay;
    float MaxRetryDelay = 32;  // the sum of all waits of one call
    float OnlineCheckInterval = defaultOnlineCheck;
    float OfflineCheckInterval = defaultOfflineCheck;

    BOOST_DESCRIBE_CLASS(NetworkSettings, (DataAsset),
                         (InitialRetryDelay, MaxRetryDelay, OnlineCheckInterval, OfflineCheckInterval), (),
                         ())
};

}  // namespace Fenn::Networking
