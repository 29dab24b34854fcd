#pragma once

#include "platform/tasks/Task.h"

namespace Varrow::Tindle::Services {

// When news from a server may take effect without changing anything under a child's hands: all the time until
// the menu opens, and again whenever it is about to open.
class QuietMoment : public Living {
public:
    Task<> Wait() const { return isOver ? next.Result() : Task<>(); }

    // Those who wait go on inside the call.
    void Pass() {
        isOver = true;
        std::exchange(next, {}).Complete();
    }

private:
    bool isOver = false;
    CompletionSource<> next;
};

}  // namespace Varrow::Tindle::Services
