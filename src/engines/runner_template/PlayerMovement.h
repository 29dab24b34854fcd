#pragma once

#include "activity_framework/base/Operation.h"
#include "platform/drawing/DrawOrder.h"
#include "platform/motion/Tween.h"

namespace Olm_Core::Templates::Runner {

// Lets the runner change lanes. It starts in the middle one, and stays there until it may move.
class PlayerMovement : public Behaviour {
public:
    int32_t CurrentLane() const { return _currentLaneIndex; }
    void SetLane(int32_t laneIndex);  // beyond the last one it is the last one
    void MoveUp() { SetLane(_currentLaneIndex + 1); }
    void MoveDown() { SetLane(_currentLaneIndex - 1); }

    void SetMovementState(bool isActive);
    void Hit();  // by an obstacle

    void OnWake() override;

private:
    void UpdateSorting();

    int32_t _laneCount = 3;
    float _laneDistance = 2;  // units
    float _switchSpeed = 5;   // units a second
    Ease _switchEase = Ease::OutSine;
    Ref<Base::Operations::Operation> _startMovementOperation;
    Ref<Base::Operations::Operation> _switchLaneOperation;            // once for each
    Ref<Base::Operations::Operation> _switchLaneContinuousOperation;  // at each step of the way
    Ref<Base::Operations::Operation> _obstacleHitOperation;

    bool _isActive = false;
    int32_t _currentLaneIndex = 0;  // that it is in, or on its way to
    float _centre = 0;              // of all lanes: a height in the world
    Tween _moveTween;
    Ref<SortingGroup> _sortingGroup;

    BOOST_DESCRIBE_CLASS(PlayerMovement, (Behaviour), (SetLane, MoveUp, MoveDown, SetMovementState, Hit), (),
                         (_laneCount, _laneDistance, _switchSpeed, _switchEase, _startMovementOperation,
                          _switchLaneOperation, _switchLaneContinuousOperation, _obstacleHitOperation))
};

}  // namespace Olm_Core::Templates::Runner
