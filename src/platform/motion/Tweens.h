#pragma once

#include <memory>
#include <vector>

#include "platform/motion/TweenRun.h"

namespace platform {

// Gives all running tweens of the app their turn, in the order in which they were started.
class Tweens {
public:
    Tweens();

    void Add(std::shared_ptr<TweenRun> run);
    void EndThoseOf(const Component& target, WhenCancelled how);

private:
    void Update();

    std::vector<std::shared_ptr<TweenRun>> runs;
};

}  // namespace platform
