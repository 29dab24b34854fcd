#pragma once

#include "activity_framework/base/Operation.h"

namespace Olm_Core::Templates::Runner {

// Counts what the runner picks up.
class ItemCollector : public Behaviour {
public:
    struct CollectionGoalData {
        std::string itemName;
        int32_t quantity = 0;  // still wanted; below 0 when there was more of it
        int32_t groupId = 0;

        BOOST_DESCRIBE_CLASS(CollectionGoalData, (), (itemName, quantity, groupId), (), ())
    };

    struct CollectionGoal {
        bool anyItemType = false;  // all that is wanted counts, however much of one kind
        std::vector<CollectionGoalData> toCollect;
        std::vector<std::string> distractors;

        BOOST_DESCRIBE_CLASS(CollectionGoal, (), (anyItemType, toCollect, distractors), (), ())
    };

    void SetCollectionGoal(CollectionGoal goal);
    const CollectionGoal& Goal() const { return _goal; }  // an empty one before the first

    int32_t ItemsToCollect() const { return _itemsToCollect; }
    int32_t LeftToCollect() const { return _leftToCollect; }

    void Collect(const std::string& itemName);

    // For each thing that counts, with its entry as it was before.
    Listeners<const CollectionGoalData&> OnItemCollected() { return Listeners(itemCollected); }

private:
    Ref<Base::Operations::Operation> _onItemCollectedOperation;  // also for more than was wanted
    Ref<Base::Operations::Operation> _onDistractorCollectedOperation;

    CollectionGoal _goal;
    int32_t _itemsToCollect = 0;
    int32_t _leftToCollect = 0;
    Signal<const CollectionGoalData&> itemCollected;

    BOOST_DESCRIBE_CLASS(ItemCollector, (Behaviour), (), (),
                         (_onItemCollectedOperation, _onDistractorCollectedOperation))
};

}  // namespace Olm_Core::Templates::Runner
