#pragma once

#include <functional>

#include "backend/http/NetworkSettings.h"
#include "platform/tasks/Task.h"
#include "platform/values/ObservableValue.h"

namespace Fenn::Networking {

enum class InternetConnectionStatus { Unknown, Online, Offline };

// Looks whether there is a network; may take its time.
using ConnectionProbe = std::function<Task<InternetConnectionStatus>()>;

// What the app believes about being online.
class IConnectionStatusManager {
public:
    virtual ~IConnectionStatusManager() = default;

    // `Unknown` until monitoring has been started.
    virtual ObservableValue<InternetConnectionStatus>& Status() = 0;

    // Starts monitoring, or starts it anew.
    virtual void InternalInitialize(InternetConnectionStatus initialStatus, ConnectionProbe probe,
                                    const NetworkSettings& settings) = 0;

    // At once, from the present status.
    virtual Task<bool> IsConnectedToInternet() = 0;
};

}  // namespace Fenn::Networking
