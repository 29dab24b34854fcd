#include "presentation/utils/ActionBasedInactivityHandler.h"

#include "platform/pointer/Keys.h"

namespace Fenn::Utils::Inactivity {

ActionBasedInactivityHandler::ActionBasedInactivityHandler(std::function<bool()> resetCondition,
                                                           InactivityAction inactivityAction, float timeOut)
    : resetCondition(std::move(resetCondition)),
      inactivityAction(std::move(inactivityAction)),
      timeOut(timeOut) {}

void ActionBasedInactivityHandler::Start() {
    patience.BeginAnew();
    Resume();
}

void ActionBasedInactivityHandler::Resume() {
    elapsedTime = 0;
    isRunning = true;
}

void ActionBasedInactivityHandler::Stop() {
    elapsedTime = 0;
    isRunning = false;
}

void ActionBasedInactivityHandler::Tick(float delta) {
    if (The<Keys>().Any().IsHeld() && patience.BeginAnew())
        elapsedTime = 0;  // else it would answer the touch
    if (!isRunning) return;
    if (resetCondition()) {
        elapsedTime = 0;
        return;
    }
    elapsedTime += delta;
    if (elapsedTime >= patience.Stretch(timeOut)) Detach(TriggerInactivityAction());
}

Task<> ActionBasedInactivityHandler::TriggerInactivityAction() {
    Stop();
    patience.HasReminded();
    co_await inactivityAction();
    Resume();
}

}  // namespace Fenn::Utils::Inactivity
