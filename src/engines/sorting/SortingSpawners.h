#pragma once

#include "engines/sorting/SortingContainer.h"

// Who puts the things and containers of a generated level into the scene, as copies of templates.

namespace Fenn::Sorting {

using SortingItems = std::vector<Ref<SortingItem>>;
using SortingContainers = std::vector<Ref<SortingContainer>>;

class BaseSortingItemSpawner : public Behaviour {
public:
    virtual Task<SortingItems> SpawnItems(SortingItems itemsToSpawn) = 0;

protected:
    float spawnDelay = 0;  // seconds before each of them
    SceneEvent<> onSpawnComplete;

private:
    BOOST_DESCRIBE_CLASS(BaseSortingItemSpawner, (Behaviour), (), (spawnDelay, onSpawnComplete), ())
};

class BaseSortingContainerSpawner : public Behaviour {
public:
    virtual SortingContainers SpawnContainers(const SortingContainers&) { return {}; }

private:
    BOOST_DESCRIBE_CLASS(BaseSortingContainerSpawner, (Behaviour), (), (), ())
};

// From itself to the right, or with itself in the middle.
class HorizontalSortingItemSpawner : public BaseSortingItemSpawner {
public:
    Task<SortingItems> SpawnItems(SortingItems itemsToSpawn) override;

private:
    float itemSpacing = 0;  // units
    bool isInMiddle = false;
    SceneEvent<> OnSpawningStarted;

    BOOST_DESCRIBE_CLASS(HorizontalSortingItemSpawner, (BaseSortingItemSpawner), (), (),
                         (itemSpacing, isInMiddle, OnSpawningStarted))
};

// In a row with itself in the middle.
class HorizontalSortingContainerSpawner : public BaseSortingContainerSpawner {
public:
    SortingContainers SpawnContainers(const SortingContainers& containersToSpawn) override;

private:
    float spacing = 0;  // units

    BOOST_DESCRIBE_CLASS(HorizontalSortingContainerSpawner, (BaseSortingContainerSpawner), (), (), (spacing))
};

}  // namespace Fenn::Sorting
