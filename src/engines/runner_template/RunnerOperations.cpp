#include "activity_framework/base/Condition.h"
#include "activity_framework/operations/SwitchValueProvider.h"
#include "engines/runner_template/ItemSpawner.h"
#include "engines/runner_template/PlayerMovement.h"
#include "engines/runner_template/RandomGoal.h"

// What the flow of a run is put together from.

namespace Olm_Core::Templates::Runner {

using Base::Conditions::Condition;
using Base::Operations::Operation;

class SetLaneOperation : public Operation {
    void Do() override { _playerMovement->SetLane(_laneIndex); }

    int32_t _laneIndex = 0;
    Ref<PlayerMovement> _playerMovement;

    BOOST_DESCRIBE_CLASS(SetLaneOperation, (Operation), (), (), (_laneIndex, _playerMovement))
};

// Asks for something else each time.
class SetCollectionGoalOperation : public Operation {
    void Do() override {
        _itemCollector->SetCollectionGoal(CreateRandomizedGoal(
            _collectionGoal, {.itemTypesPerGroup = _itemTypesPerGroup,
                              .maxDistractorsCount = _maxDistractorsCount,
                              .leftoverItemsAreDistractors = _leftoverItemsAreDistractors,
                              .quantityStep = _quantityStep,
                              .quantityRandomness = _quantityRandomness}));
    }

    int32_t _itemTypesPerGroup = 1;
    int32_t _maxDistractorsCount = 0;
    bool _leftoverItemsAreDistractors = false;
    int32_t _quantityStep = 0;
    int32_t _quantityRandomness = 0;
    ItemCollector::CollectionGoal _collectionGoal;  // all that could be wanted
    Ref<ItemCollector> _itemCollector;

    BOOST_DESCRIBE_CLASS(SetCollectionGoalOperation, (Operation), (), (),
                         (_itemTypesPerGroup, _maxDistractorsCount, _leftoverItemsAreDistractors,
                          _quantityStep, _quantityRandomness, _collectionGoal, _itemCollector))
};

// Behind it the level has its first speed again, whatever it was before.
class SetLevelSpeedForDurationOperation : public Operation {
    Task<> Execute(CancellationToken ct) override {
        const Ref<LevelScroll> scroll = _levelController->GetLevelScroll();
        scroll->SetScrollSpeed(_levelSpeed);
        if (_duration <= 0) co_return;
        co_await Delay(_duration, ct);
        scroll->SetScrollSpeed(scroll->InitialSpeed());
    }

    float _levelSpeed = 0;  // units a second
    float _duration = 0;    // seconds; 0 is for good
    Ref<LevelController> _levelController;

    BOOST_DESCRIBE_CLASS(SetLevelSpeedForDurationOperation, (Operation), (), (),
                         (_levelSpeed, _duration, _levelController))
};

class SetSpawnChanceOperation : public Operation {
    void Do() override { _spawner->SetProbabilities(_goalItemProbability, _distractorProbability); }

    float _goalItemProbability = 0;
    float _distractorProbability = 0;
    Ref<ItemSpawner> _spawner;

    BOOST_DESCRIBE_CLASS(SetSpawnChanceOperation, (Operation), (), (),
                         (_goalItemProbability, _distractorProbability, _spawner))
};

class LevelCompleteCondition : public Condition {
    bool IsMet() override { return _itemCollector->LeftToCollect() < 1; }

    Ref<ItemCollector> _itemCollector;

    BOOST_DESCRIBE_CLASS(LevelCompleteCondition, (Condition), (), (), (_itemCollector))
};

class CharacterSelectedCondition : public Condition {
    void OnStart() override {
        Hear(_levelController->OnCharacterSelected(), [this](int32_t) { _isMet = true; });
    }

    bool IsMet() override { return _isMet; }
    void Reset() override { _isMet = false; }

    Ref<LevelController> _levelController;
    bool _isMet = false;

    BOOST_DESCRIBE_CLASS(CharacterSelectedCondition, (Condition), (), (), (_levelController))
};

class CharacterIndexSwitchValueProvider : public Base::Operations::SwitchValueProvider {
    int32_t GetValue() override { return _levelController->SelectedCharacterIndex(); }

    Ref<LevelController> _levelController;

    BOOST_DESCRIBE_CLASS(CharacterIndexSwitchValueProvider, (Base::Operations::SwitchValueProvider), (), (),
                         (_levelController))
};

PLATFORM_REGISTER(SetLaneOperation, SetCollectionGoalOperation, SetLevelSpeedForDurationOperation,
                  SetSpawnChanceOperation, LevelCompleteCondition, CharacterSelectedCondition,
                  CharacterIndexSwitchValueProvider)

}  // namespace Olm_Core::Templates::Runner
