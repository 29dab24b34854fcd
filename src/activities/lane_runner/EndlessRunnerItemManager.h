#pragma once

#include "activities/lane_runner/EndlessRunnerItem.h"

namespace Fenn::EndlessRunner {

// Sends the things of a round towards the runner, each on any one of the lanes. All of them are made at the
// start and used again and again.
class EndlessRunnerItemManager : public Behaviour {
public:
    int TemplateNumber() const { return int(itemTemplates.size()); }

    void Init(std::vector<int> newItemIDs);  // the one to collect first
    void StartRound() { isEnabled = true; }
    void EndRound();
    void RemoveItem(EndlessRunnerItem& item);  // once; one that has gone already is left alone

    void OnStart() override;
    void OnUpdate() override;

private:
    void RemoveAllItems();
    void DrawNextSpawn();
    int DrawItemID() const;
    void SpawnItem();
    void Move();

    float minItemSpawnTime = 2;          // seconds between two things
    float maxItemSpawnTime = 4;          // set anew for each round
    float nextItemSpawn = 4;             // seconds from now
    int maxSecondsBetweenSpawns = 5;     // less one for each kind in the round
    float mainItemChance = 0.5f;         // 0 to 1; else it is any kind of the round
    std::vector<Ref<Transform>> spawns;  // one for each lane
    Ref<Transform> despawn;
    std::vector<Ref<EndlessRunnerItem>> itemTemplates;
    int itemPoolSize = 10;    // of each kind
    float itemSpeed = 1.75f;  // units a second

    bool isEnabled = false;
    std::vector<int> itemIDs;
    std::vector<Ref<EndlessRunnerItem>> items;                         // on their way
    std::vector<std::vector<Ref<EndlessRunnerItem>>> itemObjectPools;  // by id

    BOOST_DESCRIBE_CLASS(EndlessRunnerItemManager, (Behaviour), (), (),
                         (minItemSpawnTime, maxItemSpawnTime, nextItemSpawn, maxSecondsBetweenSpawns,
                          mainItemChance, spawns, despawn, itemTemplates, itemPoolSize, itemSpeed))
};

}  // namespace Fenn::EndlessRunner
