#pragma once

#include <limits>
#include <utility>

namespace Fenn::Utils::Inactivity {

// Whoever reminds a child that does nothing must not nag: each pause is twice as long as the one before, and
// after three reminders it is quiet until the next touch.
class Patience {
public:
    float Stretch(float pause) const {
        return reminders < 3 ? pause * float(1 << reminders) : std::numeric_limits<float>::infinity();
    }

    void HasReminded() { ++reminders; }
    bool BeginAnew() { return std::exchange(reminders, 0) > 0; }  // whether it had reminded anybody

private:
    int reminders = 0;
};

}  // namespace Fenn::Utils::Inactivity
