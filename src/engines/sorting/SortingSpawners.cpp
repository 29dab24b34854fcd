#include "engines/sorting/SortingSpawners.h"

PLATFORM_REGISTER(Fenn::Sorting::BaseSortingItemSpawner)
PLATFORM_REGISTER(Fenn::Sorting::BaseSortingContainerSpawner)
PLATFORM_REGISTER(Fenn::Sorting::HorizontalSortingItemSpawner)
PLATFORM_REGISTER(Fenn::Sorting::HorizontalSortingContainerSpawner)

namespace Fenn::Sorting {

static void SetAcross(Transform& place, float x) {
    const Vector3 position = place.Position();
    place.SetPosition({x, position.y, position.z});
}

// From the middle of a row to its first place.
static float ToFirst(size_t count, float spacing) { return -spacing * (float(count) - 1) / 2; }

Task<SortingItems> HorizontalSortingItemSpawner::SpawnItems(SortingItems itemsToSpawn) {
    OnSpawningStarted.Raise();
    SortingItems spawned;
    const float first = isInMiddle ? ToFirst(itemsToSpawn.size(), itemSpacing) : 0;
    for (const Ref<SortingItem>& original : itemsToSpawn) {
        co_await Delay(spawnDelay, Lifetime());
        const Ref<SortingItem> item = The<World>().Copy(*original, {.parent = &Object()});
        SetAcross(item->Place(), item->Place().Position().x + first + itemSpacing * float(spawned.size()));
        spawned.push_back(item);
    }
    onSpawnComplete.Raise();
    co_return spawned;
}

SortingContainers HorizontalSortingContainerSpawner::SpawnContainers(
    const SortingContainers& containersToSpawn) {
    SortingContainers spawned;
    const float first = Place().Position().x + ToFirst(containersToSpawn.size(), spacing);
    for (const Ref<SortingContainer>& original : containersToSpawn) {
        const Ref<SortingContainer> container = The<World>().Copy(*original, {.parent = &Object()});
        SetAcross(container->Place(), first + spacing * float(spawned.size()));
        spawned.push_back(container);
    }
    return spawned;
}

}  // namespace Fenn::Sorting
