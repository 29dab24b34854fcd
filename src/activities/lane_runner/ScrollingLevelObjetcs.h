#pragma once

#include "platform/scenes/Template.h"

namespace Fenn::EndlessRunner {

// Lets bushes, hens and whatever else there is pass by.
class ScrollingLevelObjetcs : public Behaviour {
public:
    void StartScroll() { isEnabled = true; }
    void StopScroll() { isEnabled = false; }  // what has come stays where it is

    void OnStart() override;
    void OnUpdate() override;

private:
    using Templates = std::vector<std::shared_ptr<Template>>;

    void SpawnObj();
    void Move();

    float minSpawnTime = 2;  // seconds between two of them
    float maxSpawnTime = 4;
    float nextSpawn = 4;                   // seconds from now
    float creatureSpawnPercentChance = 0;  // 0 to 1; else it is a prop
    std::vector<Ref<Transform>> itemSpawns;
    std::vector<Ref<Transform>> creatureSpawns;
    Ref<Transform> despawn;
    Templates itemTemplates;
    Templates creatureTemplates;
    float speed = 1.75f;  // units a second
    float buffer = 2;     // units beyond the edges of the screen, where they come and go

    bool isEnabled = false;
    std::vector<Ref<SceneObject>> objects;

    BOOST_DESCRIBE_CLASS(ScrollingLevelObjetcs, (Behaviour), (StartScroll, StopScroll), (),
                         (minSpawnTime, maxSpawnTime, nextSpawn, creatureSpawnPercentChance, itemSpawns,
                          creatureSpawns, despawn, itemTemplates, creatureTemplates, speed, buffer))
};

}  // namespace Fenn::EndlessRunner
