#pragma once

#include "platform/objects/Behaviour.h"
#include "platform/objects/SceneEvent.h"
#include "presentation/utils/InactivityHandler.h"

namespace Fenn::Utils::Inactivity {

// An `InactivityHandler` for scenes: it counts from its start on.
class InactivityTimeout : public Behaviour {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    float inactivityTimeout = 5;  // seconds
    SceneEvent<> onInactivityTimeout;
    std::shared_ptr<InactivityHandler> handler;

    BOOST_DESCRIBE_CLASS(InactivityTimeout, (Behaviour), (), (), (inactivityTimeout, onInactivityTimeout))
};

}  // namespace Fenn::Utils::Inactivity
