#pragma once

#include "activity_framework/factories/PooledSpawnItemFactory.h"
#include "engines/runner_template/ItemCollector.h"
#include "engines/runner_template/LevelController.h"

namespace Olm_Core::Templates::Runner {

// Puts something into another lane whenever the level has moved on by so much.
class ItemSpawner : public Behaviour {
public:
    // From 0 to 1; what is left over are obstacles.
    void SetProbabilities(float goalItemProbability, float distractorProbability);

    void OnStart() override;
    void OnUpdate() override;

private:
    void SpawnEntity();
    int32_t DrawLane();
    Ref<SceneObject> Draw();
    Ref<SceneObject> SpawnGoalItem();
    Ref<SceneObject> SpawnDistractor();

    float _spawnInterval = 2;  // units of the level
    float _spawnXOffset = 10;  // units to the right
    int32_t _laneCount = 3;
    float _laneDistance = 2;  // units
    float _goalItemProbability = 0.5f;
    float _distractorProbability = 0.3f;
    Ref<Transform> _parent;  // of what it makes
    Ref<Base::Factories::SpawnItemFactory> _obstaclesFactory;
    Ref<Base::Factories::SpawnItemFactory> _spawnItemFactory;
    Ref<ItemCollector> _itemCollector;
    Ref<LevelController> _levelController;

    float _sinceLastSpawn = 0;  // units of the level
    float _centre = 0;          // of all lanes: a height in the world
    int32_t _prevLaneIndex = 0;
    bool _hasComplained = false;  // once is enough

    BOOST_DESCRIBE_CLASS(ItemSpawner, (Behaviour), (SetProbabilities), (),
                         (_spawnInterval, _spawnXOffset, _laneCount, _laneDistance, _goalItemProbability,
                          _distractorProbability, _parent, _obstaclesFactory, _spawnItemFactory,
                          _itemCollector, _levelController))
};

// Things that passed by unseen, or were picked up, come again.
class LevelItemFactory : public Base::Factories::PooledSpawnItemFactory {
    BOOST_DESCRIBE_CLASS(LevelItemFactory, (Base::Factories::PooledSpawnItemFactory), (), (), ())
};

}  // namespace Olm_Core::Templates::Runner
