#include "engines/sorting/SortingGameGenerator.h"

#include "core/values/ListUtils.h"

PLATFORM_REGISTER(Fenn::Sorting::BaseSortingGameGenerator)
PLATFORM_REGISTER(Fenn::Sorting::SortingGameGenerator)

namespace Fenn::Sorting {

static Ref<SortingContainer> FindContainer(const SortingContainers& containers, int id) {
    const auto found = std::ranges::find(containers, id, [](const auto& container) { return container->ID; });
    return found == containers.end() ? nullptr : *found;
}

Ref<SortingContainer> SortingGameGenerator::GetSortingContainer(int id) const {
    return FindContainer(sortingContainers, id);
}

int SortingGameGenerator::GetNumberOfItemsToSort() const {
    return levels.empty() ? 0 : levels[currentLevelIndex].numberOfItems;
}

Task<> SortingGameGenerator::Initialise() {
    if (levels.empty()) {
        Log::Error("No levels added. Add at least one level to SortingGameGenerator component.");
        co_return;
    }
    const Level& level = levels[currentLevelIndex];
    const SortingItems kinds = DrawKinds(level);
    if (kinds.empty()) co_return;
    SortingItems itemsToSpawn;
    for (int i = 0; i < level.numberOfItems; ++i)
        itemsToSpawn.push_back(kinds[size_t(The<Random>().Whole(0, int(kinds.size())))]);
    spawnedItems = co_await itemSpawner->SpawnItems(itemsToSpawn);

    SortingContainers containersToSpawn;
    for (const Ref<SortingItem>& kind : kinds)
        if (const auto container = ChooseContainer(kind->ID)) containersToSpawn.push_back(container);
    sortingContainers = containerSpawner->SpawnContainers(containersToSpawn);
}

// Things that no container takes could never be sorted, and the level would not end.
SortingItems SortingGameGenerator::DrawKinds(const Level& level) const {
    SortingItems kinds;
    for (const Ref<SortingItem>& kind : level.itemPool)
        if (FindContainer(sortingContainerTemplates, kind->ID))
            kinds.push_back(kind);
        else
            Log::Error(fmt::format("There is no container template for things of kind {}, such as {}.",
                                   kind->ID, kind->Name()));
    Utils::ListUtils::Shuffle(kinds);
    kinds.resize(std::min(kinds.size(), size_t(std::max(level.numberOfTypes, 0))));
    return kinds;
}

Ref<SortingContainer> SortingGameGenerator::ChooseContainer(int id) const {
    const Ref<SortingContainer> first = FindContainer(sortingContainerTemplates, id);
    if (!useMatchingContainerSize) return first;
    const auto count = std::ranges::count(spawnedItems, id, [](const auto& item) { return item->ID; });
    for (const Ref<SortingContainer>& container : sortingContainerTemplates)
        if (container->ID == id && container->maxNumberOfItems == count) return container;
    if (count == 0) return nullptr;
    Log::Error(fmt::format("No container template for things of kind {} holds {} of them.", id, count));
    return first;
}

void SortingGameGenerator::OnLevelComplete() {
    for (const Ref<SortingContainer>& container : sortingContainers) container->AnimateOut();
}

void SortingGameGenerator::NextLevel() {
    if (currentLevelIndex + 1 < levels.size()) ++currentLevelIndex;
    for (const Ref<SortingItem>& item : std::exchange(spawnedItems, {})) item->Object().Destroy();
    for (const Ref<SortingContainer>& container : std::exchange(sortingContainers, {}))
        container->Object().Destroy();
}

}  // namespace Fenn::Sorting
