#pragma once

#include "engines/runner_template/ItemCollector.h"

namespace Olm_Core::Templates::Runner {

// How a goal is drawn from all that could be wanted.
struct GoalPlan {
    int32_t itemTypesPerGroup = 1;
    int32_t maxDistractorsCount = 0;
    bool leftoverItemsAreDistractors = false;  // those of a group that were not drawn
    int32_t quantityStep = 0;                  // quantities are multiples of it; below 1 there is none
    int32_t quantityRandomness = 0;            // up to so many more than the first one drawn asks for
};

ItemCollector::CollectionGoal CreateRandomizedGoal(const ItemCollector::CollectionGoal& all,
                                                   const GoalPlan& plan);

// As many parts, each at least one step, in any order. Where the total does not reach that far, one step
// each.
std::vector<int32_t> SplitQuantity(int32_t total, size_t count, int32_t step);

}  // namespace Olm_Core::Templates::Runner
