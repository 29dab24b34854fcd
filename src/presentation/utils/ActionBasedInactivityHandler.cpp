#include "presentation/utils/ActionBasedInactivityHandler.h"

namespace Fenn::Utils::Inactivity {

ActionBasedInactivityHandler::ActionBasedInactivityHandler(std::function<bool()> resetCondition,
                                                           InactivityAction inactivityAction, float timeOut)
    : resetCondition(std::move(resetCondition)),
      inactivityAction(std::move(inactivityAction)),
      timeOut(timeOut) {}

void ActionBasedInactivityHandler::Start() {
    elapsedTime = 0;
    isRunning = true;
}

void ActionBasedInactivityHandler::Stop() {
    elapsedTime = 0;
    isRunning = false;
}

void ActionBasedInactivityHandler::Tick(float delta) {
    if (!isRunning) return;
    if (resetCondition()) {
        elapsedTime = 0;
        return;
    }
    elapsedTime += delta;
    if (elapsedTime >= timeOut) Detach(TriggerInactivityAction());
}

Task<> ActionBasedInactivityHandler::TriggerInactivityAction() {
    Stop();
    co_await inactivityAction();
    Start();
}

}  // namespace Fenn::Utils::Inactivity
