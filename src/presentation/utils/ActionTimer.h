#pragma once

#include <functional>

namespace Fenn::Utils::Timers {

// Runs an action once, so many seconds after its start. While the reset condition holds, the count stays at
// 0. Its owner ticks it once a frame.
class ActionTimer {
public:
    ActionTimer(std::function<bool()> resetCondition, std::function<void()> action, float time);

    void Start();
    void Tick(float delta);  // seconds
    void Stop();

private:
    std::function<bool()> resetCondition;
    std::function<void()> action;
    float time;
    float elapsedTime = 0;
    bool isRunning = false;
};

}  // namespace Fenn::Utils::Timers
