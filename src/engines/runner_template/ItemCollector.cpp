/*
 * Keeps the books on a collection goal: how much is wanted in all, how much is left, and whom to
 * tell. Setting a goal starts the counts afresh.
 */
#include "engines/runner_template/ItemCollector.h"

PLATFORM_REGISTER(Olm_Core::Templates::Runner::ItemCollector)

namespace Olm_Core::Templates::Runner {

void ItemCollector::SetCollectionGoal(CollectionGoal goal) {
    _goal = std::move(goal);
    _itemsToCollect = 0;
    for (const CollectionGoalData& wanted : _goal.toCollect) _itemsToCollect += wanted.quantity;
    _leftToCollect = _itemsToCollect;
}

void ItemCollector::Collect(const std::string& itemName) {
    const auto wanted = std::ranges::find(_goal.toCollect, itemName, &CollectionGoalData::itemName);
    // Whatever the goal does not list is treated as a distractor; the goal's own distractor list
    // is not consulted.
    if (wanted == _goal.toCollect.end())
        return Base::Operations::Start(_onDistractorCollectedOperation, Lifetime());
    // Copied before the count goes down, so that listeners get the old quantity. With 1 wanted,
    // the first piece raises the signal with 1 and leaves 0; the second leaves -1 and only starts
    // the operation.
    const CollectionGoalData before = *wanted;
    if (!_goal.anyItemType) --wanted->quantity;
    if (before.quantity > 0) {
        --_leftToCollect;
        itemCollected.Raise(before);
    }
    Base::Operations::Start(_onItemCollectedOperation, Lifetime());
}

}  // namespace Olm_Core::Templates::Runner
