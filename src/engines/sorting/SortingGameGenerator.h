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

// Puts the things of a level into the scene, with a container for each of their kinds, and clears them away.
// The last level repeats for ever.
class DrawnSortingGameGenerator : public BaseSortingGameGenerator {
public:
    Ref<SortingContainer> GetSortingContainer(int id) const override;
    Task<> Initialise() override;
    void NextLevel() override;
    void OnLevelComplete() override;
    virtual void Deinitialize();  // clears the level away

    const SortingContainers& Containers() const { return sortingContainers; }

protected:
    virtual size_t CountLevels() const = 0;
    virtual SortingItems GetRandomItems() const = 0;  // the kinds of the present level
    virtual SortingItems DrawThings(const SortingItems& kinds) const = 0;

    Ref<SortingContainer> FindContainerTemplate(int id) const;

    size_t currentLevelIndex = 0;

private:
    Ref<SortingContainer> ChooseContainer(int id) const;

    bool useMatchingContainerSize = false;  // a container that the things of its kind fill
    SortingContainers sortingContainerTemplates;

    SortingItems spawnedItems;
    SortingContainers sortingContainers;

    BOOST_DESCRIBE_CLASS(DrawnSortingGameGenerator, (BaseSortingGameGenerator), (), (),
                         (useMatchingContainerSize, sortingContainerTemplates))
};

// Draws some kinds from a pool, and then things of these kinds.
class SortingGameGenerator : public DrawnSortingGameGenerator {
public:
    struct Level {
        int32_t numberOfTypes = 0;
        int32_t numberOfItems = 0;
        SortingItems itemPool;

        BOOST_DESCRIBE_CLASS(Level, (), (numberOfTypes, numberOfItems, itemPool), (), ())
    };

    int GetNumberOfItemsToSort() const override;

private:
    size_t CountLevels() const override { return levels.size(); }
    SortingItems GetRandomItems() const override;
    SortingItems DrawThings(const SortingItems& kinds) const override;

    std::vector<Level> levels;

    BOOST_DESCRIBE_CLASS(SortingGameGenerator, (DrawnSortingGameGenerator), (), (), (levels))
};

}  // namespace Fenn::Sorting
