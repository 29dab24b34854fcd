#pragma once

#include <algorithm>
#include <cstdint>

namespace Olm_Core::EnvCore::Activities::Stats {

// How many rounds of an activity the child has played.
class IActivityRoundsTracker {
public:
    virtual ~IActivityRoundsTracker() = default;
    virtual int32_t Rounds() const = 0;
    virtual void Increment() = 0;
};

class ActivityRoundsTracker : public IActivityRoundsTracker {
public:
    int32_t Rounds() const override { return std::max(_rounds, 1); }  // the one under way counts
    void Increment() override { ++_rounds; }

private:
    int32_t _rounds = 0;
};

}  // namespace Olm_Core::EnvCore::Activities::Stats
