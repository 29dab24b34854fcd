#pragma once

#include "engines/sorting/SortingSpawners.h"

namespace Fenn::Sorting {

// Decides what the levels of a sorting activity hold, and clears them away.
class BaseSortingGameGenerator : public Behaviour {
public:
    virtual Ref<SortingContainer> GetSortingContainer(int id) const = 0;  // for things of this kind, or none
    virtual Task<> Initialise() = 0;                                      // builds the present level
    virtual void NextLevel() = 0;
    virtual int GetNumberOfItemsToSort() const = 0;
    virtual void OnLevelComplete() = 0;

protected:
    Ref<BaseSortingItemSpawner> itemSpawner;
    Ref<BaseSortingContainerSpawner> containerSpawner;

private:
    BOOST_DESCRIBE_CLASS(BaseSortingGameGenerator, (Behaviour), (), (itemSpawner, containerSpawner), ())
};

// Draws some kinds from a pool, and then things of these kinds. The last level repeats for ever.
class SortingGameGenerator : public BaseSortingGameGenerator {
public:
    struct Level {
        int32_t numberOfTypes = 0;
        int32_t numberOfItems = 0;
        SortingItems itemPool;

        BOOST_DESCRIBE_CLASS(Level, (), (numberOfTypes, numberOfItems, itemPool), (), ())
    };

    Ref<SortingContainer> GetSortingContainer(int id) const override;
    Task<> Initialise() override;
    void NextLevel() override;
    int GetNumberOfItemsToSort() const override;
    void OnLevelComplete() override;

    const SortingContainers& Containers() const { return sortingContainers; }

private:
    SortingItems DrawKinds(const Level& level) const;
    Ref<SortingContainer> ChooseContainer(int id) const;

    bool useMatchingContainerSize = false;  // a container that the things of its kind fill
    SortingContainers sortingContainerTemplates;
    std::vector<Level> levels;

    size_t currentLevelIndex = 0;
    SortingItems spawnedItems;
    SortingContainers sortingContainers;

    BOOST_DESCRIBE_CLASS(SortingGameGenerator, (BaseSortingGameGenerator), (), (),
                         (useMatchingContainerSize, sortingContainerTemplates, levels))
};

}  // namespace Fenn::Sorting
