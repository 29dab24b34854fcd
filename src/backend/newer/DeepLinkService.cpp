#include "backend/newer/DeepLinkService.h"

#include "platform/device/AppLinks.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

namespace Olm_Core::EnvCore::DeepLink {

DeepLinkService::DeepLinkService() {
    platform::The<platform::AppLinks>().Received().Add(this, &DeepLinkService::OnDeepLinkActivated);
    platform::Detach(DelayedActivate(this));
}

// No member function: an object that is being made cannot be kept yet.
platform::Task<> DeepLinkService::DelayedActivate(platform::Ref<DeepLinkService> service) {
    co_await platform::NextFrame();
    const std::string& link = platform::The<platform::AppLinks>().LaunchLink();
    if (service && !link.empty()) service->OnDeepLinkActivated(link);
}

}  // namespace Olm_Core::EnvCore::DeepLink
