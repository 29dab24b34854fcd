/*
 * Draws a random goal from a larger one. Each group is shuffled and gives its first few entries to
 * the goal, while the rest may become distractors. One total is then split among the chosen
 * entries, and the distractors are shuffled and cut to their limit. The source goal is left
 * unchanged.
 */
#include "engines/runner_template/RandomGoal.h"

namespace Olm_Core::Templates::Runner {

using Entry = ItemCollector::CollectionGoalData;

// By group, in the order of their first entries.
static std::vector<std::vector<Entry>> GroupsOf(const std::vector<Entry>& entries) {
    std::vector<std::vector<Entry>> groups;
    for (const Entry& entry : entries) {
        // Reading the front entry is sound because a group is only ever created with one in it.
        const auto group = std::ranges::find_if(
            groups, [&](const auto& others) { return others.front().groupId == entry.groupId; });
        group == groups.end() ? groups.push_back({entry}) : group->push_back(entry);
    }
    return groups;
}

ItemCollector::CollectionGoal CreateRandomizedGoal(const ItemCollector::CollectionGoal& all,
                                                   const GoalPlan& plan) {
    Random& random = The<Random>();
    ItemCollector::CollectionGoal goal = {.anyItemType = all.anyItemType};
    const auto addDistractor = [&](const std::string& name) {
        // Keeps each name once, since a leftover may be listed as a distractor already.
        if (std::ranges::find(goal.distractors, name) == goal.distractors.end())
            goal.distractors.push_back(name);
    };
    std::ranges::for_each(all.distractors, addDistractor);

    for (std::vector<Entry>& group : GroupsOf(all.toCollect)) {
        random.Shuffle(group);
        for (size_t i = 0; i < group.size(); ++i) {
            if (int32_t(i) < plan.itemTypesPerGroup)
                goal.toCollect.push_back(group[i]);
            else if (plan.leftoverItemsAreDistractors)
                addDistractor(group[i].itemName);
        }
    }

    if (!goal.toCollect.empty()) {
        // The total comes from the first entry drawn alone; the quantities of the others are
        // replaced without being read. The upper end of the draw is exclusive, hence the + 1.
        const int32_t total = goal.toCollect.front().quantity + random.Whole(0, plan.quantityRandomness + 1);
        const auto parts = SplitQuantity(total, goal.toCollect.size(), plan.quantityStep);
        for (size_t i = 0; i < parts.size(); ++i) goal.toCollect[i].quantity = parts[i];
    }

    random.Shuffle(goal.distractors);
    const auto most = size_t(std::max(plan.maxDistractorsCount, 0));
    // Cut only after shuffling, so that chance decides which ones stay.
    if (goal.distractors.size() > most) goal.distractors.resize(most);
    return goal;
}

std::vector<int32_t> SplitQuantity(int32_t total, size_t count, int32_t step) {
    Random& random = The<Random>();
    step = std::max(step, 1);
    // A total of 11 in steps of 2 for 3 parts has 5 whole steps, of which 2 are left to hand out;
    // the parts could be 4, 2 and 4, and the odd 1 is lost. A total of 2 leaves none, so the parts
    // are 2, 2 and 2.
    int32_t left = std::max(total / step - int32_t(count), 0);  // steps, beyond the one that each part gets
    std::vector<int32_t> parts;
    while (parts.size() < count) {
        const bool isLast = parts.size() + 1 == count;
        // The last part takes all that remains, so no step is lost here.
        const int32_t more = isLast ? left : random.Whole(0, left + 1);
        left -= more;
        parts.push_back((1 + more) * step);
    }
    // Earlier parts draw from a larger rest, so without this the order would give away which tend
    // to be big.
    random.Shuffle(parts);
    return parts;
}

}  // namespace Olm_Core::Templates::Runner
