/*
 * Keeps a pool of copies for each template and moves the active ones to the left until they are
 * removed or pass the despawn point. OnStart fills the pools, Init sets the kinds of a round, and
 * StartRound lets OnUpdate count down, spawn and move.
 */
#include "activities/lane_runner/EndlessRunnerItemManager.h"

#include "activities/lane_runner/ScreenEdge.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerItemManager)

namespace Fenn::EndlessRunner {

void EndlessRunnerItemManager::OnStart() {
    constexpr float buffer = 1;  // units beyond the edges of the screen
    for (const auto& spawn : spawns) PlaceBeyond(Edge::Right, *spawn, buffer);
    PlaceBeyond(Edge::Left, *despawn, buffer);

    // Pools follow the order of the templates, so one id is the index into both.
    for (const auto& original : itemTemplates) {
        auto& pool = itemObjectPools.emplace_back();
        for (int i = 0; i < itemPoolSize; ++i) {
            pool.push_back(The<World>().Copy(*original, {.parent = &Object()}));
            pool.back()->Object().SetActive(false);
        }
    }
}

void EndlessRunnerItemManager::Init(std::vector<int> newItemIDs) {
    RemoveAllItems();
    itemIDs = std::move(newItemIDs);
    // With the default 5 and two kinds this gives 3, so waits are drawn between 2 and 3 seconds.
    maxItemSpawnTime = float(maxSecondsBetweenSpawns - int(itemIDs.size()));
    DrawNextSpawn();
}

void EndlessRunnerItemManager::EndRound() {
    isEnabled = false;
    RemoveAllItems();
}

void EndlessRunnerItemManager::RemoveItem(EndlessRunnerItem& item) {
    if (std::erase(items, &item)) item.Object().SetActive(false);
}

void EndlessRunnerItemManager::RemoveAllItems() {
    while (!items.empty()) RemoveItem(*items.back());
}

void EndlessRunnerItemManager::OnUpdate() {
    if (!isEnabled) return;
    nextItemSpawn -= The<Clock>().Delta();
    if (nextItemSpawn < 0) SpawnItem();
    Move();
}

void EndlessRunnerItemManager::DrawNextSpawn() {
    nextItemSpawn = Lerp(minItemSpawnTime, maxItemSpawnTime, The<Random>().Decimal());
}

int EndlessRunnerItemManager::DrawItemID() const {
    // The front id also takes part in the even draw below: at 0.5 and three kinds its chance is
    // 0.5 + 0.5 / 3, about 0.67.
    if (The<Random>().Decimal() < mainItemChance) return itemIDs.front();
    return itemIDs[The<Random>().Whole(0, int(itemIDs.size()))];
}

void EndlessRunnerItemManager::SpawnItem() {
    const Transform& spawn = *spawns[The<Random>().Whole(0, int(spawns.size()))];
    // Drawn before the search, so that a pool without an idle copy skips this spawn instead of
    // trying again in each frame.
    DrawNextSpawn();
    const int id = DrawItemID();
    const auto& pool = itemObjectPools[id];
    const auto idle = std::ranges::find_if(pool, [](const auto& item) { return !item->Object().IsActive(); });
    if (idle == pool.end()) return;
    (*idle)->ResetForGameplay(spawn.Position());
    (*idle)->Init(id);
    items.push_back(*idle);
}

void EndlessRunnerItemManager::Move() {
    const float step = The<Clock>().Delta() * itemSpeed;
    const float end = despawn->Position().x;
    // Backwards, because RemoveItem erases from this list; the entries that shift down have been
    // moved already.
    for (size_t i = items.size(); i-- > 0;) {
        EndlessRunnerItem& item = *items[i];
        const Vector3 place = item.Place().Position() - Vector3(step, 0, 0);
        item.Place().SetPosition(place);
        if (place.x < end) RemoveItem(item);
    }
}

}  // namespace Fenn::EndlessRunner
