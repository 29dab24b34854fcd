#include "presentation/utils/InactivityTimeout.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Utils::Inactivity::InactivityTimeout)

namespace Fenn::Utils::Inactivity {

void InactivityTimeout::OnStart() {
    handler = std::make_shared<InactivityHandler>(inactivityTimeout);
    handler->OnInactivity().Add(this, [this] { onInactivityTimeout.Raise(); });
}

void InactivityTimeout::OnUpdate() { handler->Tick(); }

}  // namespace Fenn::Utils::Inactivity
