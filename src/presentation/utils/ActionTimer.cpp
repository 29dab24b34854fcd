#include "presentation/utils/ActionTimer.h"

namespace Fenn::Utils::Timers {

ActionTimer::ActionTimer(std::function<bool()> resetCondition, std::function<void()> action, float time)
    : resetCondition(std::move(resetCondition)), action(std::move(action)), time(time) {}

void ActionTimer::Start() {
    elapsedTime = 0;
    isRunning = true;
}

void ActionTimer::Tick(float delta) {
    if (!isRunning) return;
    if (resetCondition()) {
        elapsedTime = 0;
        return;
    }
    elapsedTime += delta;
    if (elapsedTime < time) return;
    if (action) action();
    Stop();
}

void ActionTimer::Stop() {
    elapsedTime = 0;
    isRunning = false;
}

}  // namespace Fenn::Utils::Timers
