/*
 * Spawns goal items, distractors and obstacles ahead of the runner. Time multiplied by the scroll
 * speed gives the distance covered, and each full interval triggers one attempt: draw a lane, draw
 * a kind, then place what the factory returns. What is wanted is read from the collector's goal at
 * that moment, so the choice follows what has been picked up.
 */
#include "engines/runner_template/ItemSpawner.h"

#include "activity_framework/misc/PerspectiveScaling.h"
#include "engines/runner_template/Lane.h"
#include "platform/drawing/SpriteRenderer.h"

PLATFORM_REGISTER(Olm_Core::Templates::Runner::ItemSpawner)
PLATFORM_REGISTER(Olm_Core::Templates::Runner::LevelItemFactory)

namespace Olm_Core::Templates::Runner {

using Entry = ItemCollector::CollectionGoalData;

void ItemSpawner::SetProbabilities(float goalItemProbability, float distractorProbability) {
    _goalItemProbability = goalItemProbability;
    _distractorProbability = distractorProbability;
}

void ItemSpawner::OnStart() { _centre = Place().Position().y; }

void ItemSpawner::OnUpdate() {
    _sinceLastSpawn += The<Clock>().Delta() * _levelController->GetLevelScroll()->CurrentSpeed();
    if (_sinceLastSpawn < _spawnInterval) return;
    // Starts again from 0 and drops any excess, so one update makes at most one attempt however
    // long the frame was.
    _sinceLastSpawn = 0;
    SpawnEntity();
}

void ItemSpawner::SpawnEntity() {
    const int32_t lane = DrawLane();
    const Ref<SceneObject> object = Draw();
    // An attempt without an object still uses up its interval and its lane.
    if (!object) return;
    object->SetParent(&_parent->Object());
    object->Place().SetPosition(
        {Place().Position().x + _spawnXOffset, HeightOfLane(lane, _laneCount, _laneDistance, _centre), 0});
    if (const auto scaling = object->Find<Base::Misc::PerspectiveScaling>()) scaling->UpdateScale(false);
    // Higher lanes get lower numbers, which puts their things behind those of the lanes below.
    if (const auto picture = object->FindBelow<SpriteRenderer>()) picture->SetSortingOrder(-lane);
}

// Any but the last one.
int32_t ItemSpawner::DrawLane() {
    if (_laneCount < 2) return 0;
    const int32_t lane = The<Random>().Whole(0, _laneCount - 1);
    // Draws from one lane fewer and steps over the previous one. With 3 lanes and 1 as the last, a
    // draw of 0 stays 0 and a draw of 1 becomes 2.
    return _prevLaneIndex = lane < _prevLaneIndex ? lane : lane + 1;
}

Ref<SceneObject> ItemSpawner::Draw() {
    const float draw = The<Random>().Decimal();
    if (draw < _goalItemProbability) return SpawnGoalItem();
    // The two probabilities are stacked: with 0.5 and 0.3, a draw of 0.6 gives a distractor and
    // 0.9 an obstacle.
    if (draw < _goalItemProbability + _distractorProbability) return SpawnDistractor();
    return _obstaclesFactory->SpawnRandomItem();
}

// One that is complete gives way to the first that is not.
Ref<SceneObject> ItemSpawner::SpawnGoalItem() {
    const std::vector<Entry>& all = _itemCollector->Goal().toCollect;
    if (all.empty()) return {};
    const auto isWanted = [](const Entry& entry) { return entry.quantity > 0; };
    auto chosen = all.begin() + The<Random>().Whole(0, int(all.size()));
    if (!isWanted(*chosen)) chosen = std::ranges::find_if(all, isWanted);
    if (chosen != all.end()) return _spawnItemFactory->Spawn(chosen->itemName);
    // The flag is set in the same step as it is read, so the log gets this once and not at every
    // attempt.
    if (!std::exchange(_hasComplained, true)) Log::Error("Item with quantity > 0 was not found");
    return {};
}

Ref<SceneObject> ItemSpawner::SpawnDistractor() {
    const std::vector<std::string>& all = _itemCollector->Goal().distractors;
    if (all.empty()) return {};
    return _spawnItemFactory->Spawn(all[size_t(The<Random>().Whole(0, int(all.size())))]);
}

}  // namespace Olm_Core::Templates::Runner
