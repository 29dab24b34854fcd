#pragma once

#include <string>

#include "platform/base/Ref.h"
#include "platform/base/Signal.h"
#include "platform/tasks/Task.h"

namespace Olm_Core::EnvCore::DeepLink {

class IDeepLinkService {
public:
    virtual ~IDeepLinkService() = default;
    virtual Listeners<const std::string&> OnActivated() = 0;
};

// Passes on the links that open the app: the one it was started with in the frame after this is made, the
// others as they come. Nothing is kept for later listeners.
class DeepLinkService : public IDeepLinkService, public Living {
public:
    DeepLinkService();
    Listeners<const std::string&> OnActivated() override { return Listeners(activated); }

private:
    void OnDeepLinkActivated(const std::string& url) { activated.Raise(url); }
    static Task<> DelayedActivate(Ref<DeepLinkService> service);

    Signal<const std::string&> activated;
};

// Keeps a link to try the way in with.
class DeepLinkDebugger : public Behaviour {
    std::string _simulatedURL = "olm-tndl://tnd?id_token=ID_TOKEN&refresh_token=REFRESH_TOKEN";

    BOOST_DESCRIBE_CLASS(DeepLinkDebugger, (Behaviour), (), (), (_simulatedURL))
};

}  // namespace Olm_Core::EnvCore::DeepLink
