#pragma once

#include "engines/sorting/SortingSpawners.h"
#include "platform/motion/Animator.h"

namespace Varrow::Tindle {

// Each thing is laid by a chicken: one after the other, and again from the first when there are more things.
class FarmSortingItemSpawner : public Fenn::Sorting::BaseSortingItemSpawner {
public:
    void OnWake() override;
    Task<Fenn::Sorting::SortingItems> SpawnItems(Fenn::Sorting::SortingItems itemsToSpawn) override;

private:
    std::vector<Ref<Animator>> chickenAnimators;
    SceneEvent<> onItemSpawned;  // a chicken begins to lay

    BOOST_DESCRIBE_CLASS(FarmSortingItemSpawner, (BaseSortingItemSpawner), (), (),
                         (chickenAnimators, onItemSpawned))
};

}  // namespace Varrow::Tindle
