#include "engines/sorting/SortingGameGenerator.h"

#include "core/values/ListUtils.h"

PLATFORM_REGISTER(Fenn::Sorting::BaseSortingGameGenerator)
PLATFORM_REGISTER(Fenn::Sorting::DrawnSortingGameGenerator)
PLATFORM_REGISTER(Fenn::Sorting::SortingGameGenerator)

namespace Fenn::Sorting {

static Ref<SortingContainer> FindContainer(const SortingContainers& containers, int id) {
    const auto found = std::ranges::find(containers, id, [](const auto& container) { return container->ID; });
    return found == containers.end() ? nullptr : *found;
}

Ref<SortingContainer> DrawnSortingGameGenerator::GetSortingContainer(int id) const {
    return FindContainer(sortingContainers, id);
}

Ref<SortingContainer> DrawnSortingGameGenerator::FindContainerTemplate(int id) const {
    return FindContainer(sortingContainerTemplates, id);
}

Task<> DrawnSortingGameGenerator::Initialise() {
    if (CountLevels() == 0) {
        Log::Error("No levels added. Add at least one level to SortingGameGenerator component.");
        co_return;
    }
    const SortingItems kinds = GetRandomItems();
    if (kinds.empty()) co_return;
    spawnedItems = co_await itemSpawner->SpawnItems(DrawThings(kinds));

    SortingContainers containersToSpawn;
    for (const Ref<SortingItem>& kind : kinds)
        if (const auto container = ChooseContainer(kind->ID)) containersToSpawn.push_back(container);
    sortingContainers = containerSpawner->SpawnContainers(containersToSpawn);
}

Ref<SortingContainer> DrawnSortingGameGenerator::ChooseContainer(int id) const {
    const Ref<SortingContainer> first = FindContainerTemplate(id);
    if (!useMatchingContainerSize) return first;
    const auto count = std::ranges::count(spawnedItems, id, [](const auto& item) { return item->ID; });
    for (const Ref<SortingContainer>& container : sortingContainerTemplates)
        if (container->ID == id && container->maxNumberOfItems == count) return container;
    if (count == 0) return nullptr;
    Log::Error(
        fmt::format("Missing matching template container type or container matching required max size. "
                    "Kind: {}. Things: {}",
                    id, count));
    return first;
}

void DrawnSortingGameGenerator::OnLevelComplete() {
    for (const Ref<SortingContainer>& container : sortingContainers) container->AnimateOut();
}

void DrawnSortingGameGenerator::NextLevel() {
    if (currentLevelIndex + 1 < CountLevels()) ++currentLevelIndex;
    Deinitialize();
}

void DrawnSortingGameGenerator::Deinitialize() {
    for (const Ref<SortingItem>& item : std::exchange(spawnedItems, {})) item->Object().Destroy();
    for (const Ref<SortingContainer>& container : std::exchange(sortingContainers, {}))
        container->Object().Destroy();
}

int SortingGameGenerator::GetNumberOfItemsToSort() const {
    return levels.empty() ? 0 : levels[currentLevelIndex].numberOfItems;
}

// Things that no container takes could never be sorted, and the level would not end.
SortingItems SortingGameGenerator::GetRandomItems() const {
    const Level& level = levels[currentLevelIndex];
    SortingItems kinds;
    for (const Ref<SortingItem>& kind : level.itemPool)
        if (FindContainerTemplate(kind->ID))
            kinds.push_back(kind);
        else
            Log::Error(fmt::format("There is no container template for things of kind {}, such as {}.",
                                   kind->ID, kind->Name()));
    Utils::ListUtils::Shuffle(kinds);
    kinds.resize(
        std::min(kinds.size(), size_t(std::max(std::min(level.numberOfTypes, level.numberOfItems), 0))));
    return kinds;
}

// One of each kind comes first: no container stands there for nothing.
SortingItems SortingGameGenerator::DrawThings(const SortingItems& kinds) const {
    SortingItems things = kinds;
    while (int(things.size()) < GetNumberOfItemsToSort())
        things.push_back(kinds[size_t(The<Random>().Whole(0, int(kinds.size())))]);
    return things;
}

}  // namespace Fenn::Sorting
