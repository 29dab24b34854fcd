#include "activities/eggs/FarmSortingItemSpawner.h"

PLATFORM_REGISTER(Varrow::Tindle::FarmSortingItemSpawner)

namespace Varrow::Tindle {

using Fenn::Sorting::SortingItem;
using Fenn::Sorting::SortingItems;

void FarmSortingItemSpawner::OnWake() {
    if (chickenAnimators.empty()) Log::Error("No chickens assigned for sorting item spawner.");
}

Task<SortingItems> FarmSortingItemSpawner::SpawnItems(SortingItems itemsToSpawn) {
    static constexpr AnimatorId lay = "Lay";
    if (itemsToSpawn.size() > chickenAnimators.size())
        Log::Error(fmt::format("Number of items exceeds number of chickens. Items: {}. Chickens: {}",
                               itemsToSpawn.size(), chickenAnimators.size()));
    SortingItems spawned;
    if (chickenAnimators.empty()) co_return spawned;
    for (const Ref<SortingItem>& original : itemsToSpawn) {
        const Ref<Animator> chicken = chickenAnimators[spawned.size() % chickenAnimators.size()];
        onItemSpawned.Raise();
        chicken->SetTrigger(lay);
        co_await Delay(spawnDelay, Lifetime());
        spawned.push_back(The<World>().Copy(*original, {.parent = &Object()}));
        spawned.back()->Place().SetPosition(chicken->Place().Position());
    }
    onSpawnComplete.Raise();
    co_return spawned;
}

}  // namespace Varrow::Tindle
