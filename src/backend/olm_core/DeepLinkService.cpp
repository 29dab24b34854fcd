#include "backend/olm_core/DeepLinkService.h"

#include "platform/device/AppLinks.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::DeepLink::DeepLinkDebugger)

namespace Olm_Core::EnvCore::DeepLink {

DeepLinkService::DeepLinkService() {
    The<AppLinks>().Received().Add(this, &DeepLinkService::OnDeepLinkActivated);
    Detach(DelayedActivate(this));
}

// No member function: an object that is being made cannot be kept yet.
Task<> DeepLinkService::DelayedActivate(Ref<DeepLinkService> service) {
    co_await NextFrame();
    const std::string& link = The<AppLinks>().LaunchLink();
    if (service && !link.empty()) service->OnDeepLinkActivated(link);
}

}  // namespace Olm_Core::EnvCore::DeepLink
