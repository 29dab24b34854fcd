/*
 * Spawns copies of templates beyond the right edge at random intervals and slides them left until
 * they pass the despawn point, where they are destroyed. Each enabled frame counts nextSpawn down,
 * spawns at most one object and then moves them all, the new one included. While it is stopped,
 * both the countdown and the objects stand still.
 */
#include "activities/lane_runner/ScrollingLevelObjetcs.h"

#include "activities/lane_runner/ScreenEdge.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::ScrollingLevelObjetcs)

namespace Fenn::EndlessRunner {

void ScrollingLevelObjetcs::OnStart() {
    for (const auto& spawn : itemSpawns) PlaceBeyond(Edge::Right, *spawn, buffer);
    for (const auto& spawn : creatureSpawns) PlaceBeyond(Edge::Right, *spawn, buffer);
    PlaceBeyond(Edge::Left, *despawn, buffer);
}

void ScrollingLevelObjetcs::OnUpdate() {
    if (!isEnabled) return;
    nextSpawn -= The<Clock>().Delta();
    if (nextSpawn < 0) SpawnObj();
    Move();
}

void ScrollingLevelObjetcs::SpawnObj() {
    Random& random = The<Random>();
    // With a chance of 0.25, a draw of 0.1 gives a creature and one of 0.6 a prop.
    const bool isCreature = random.Decimal() < creatureSpawnPercentChance;
    const auto& spawns = isCreature ? creatureSpawns : itemSpawns;
    const auto& templates = isCreature ? creatureTemplates : itemTemplates;
    const Vector3 place = spawns[random.Whole(0, int(spawns.size()))]->Position();
    nextSpawn = random.Decimal(minSpawnTime, maxSpawnTime);
    const SceneObject& original = templates[random.Whole(0, int(templates.size()))]->Root();
    objects.push_back(
        The<World>().Copy(original, {.parent = &Object(), .position = place, .rotation = Quaternion()}));
}

void ScrollingLevelObjetcs::Move() {
    const float step = The<Clock>().Delta() * speed;
    const float end = despawn->Position().x;
    // The predicate moves each object as well as testing it, so one pass does both. At speed 1.75
    // a frame of 0.02 seconds is a step of 0.035 units.
    std::erase_if(objects, [&](const auto& object) {
        const Vector3 place = object->Place().Position() - Vector3(step, 0, 0);
        object->Place().SetPosition(place);
        if (place.x >= end) return false;
        object->Destroy();
        return true;
    });
}

}  // namespace Fenn::EndlessRunner
