#include "presentation/utils/InactivityHandler.h"

#include "platform/pointer/Keys.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

namespace Fenn::Utils::Inactivity {

static double Now() { return The<Clock>().Now(); }

InactivityHandler::InactivityHandler(float inactivityTimeoutSeconds)
    : inactivityTimeoutSecs(inactivityTimeoutSeconds), lastActivityTime(Now()) {}

void InactivityHandler::Tick() {
    if (!isRunning) return;
    if (The<Keys>().Any().IsHeld()) {
        lastActivityTime = Now();
        patience.BeginAnew();
    }
    if (Now() - lastActivityTime < patience.Stretch(inactivityTimeoutSecs)) return;
    patience.HasReminded();
    lastActivityTime = Now();
    onInactivity.Raise();  // its owner may let go of it
}

void InactivityHandler::Start() {
    isRunning = true;
    lastActivityTime = Now();
    patience.BeginAnew();
}

void InactivityHandler::Stop() { isRunning = false; }

void InactivityHandler::DelayForSeconds(float timeSeconds) { Detach(Pause(timeSeconds)); }

Task<> InactivityHandler::Pause(float seconds) {
    isRunning = false;
    co_await DelayMilliseconds(seconds * 1000);
    isRunning = true;
}

}  // namespace Fenn::Utils::Inactivity
