/*
 * Moves the runner between lanes by tweening its height, and starts the configured operations
 * along the way. Stepping up or down goes through SetLane, which holds the limits and the check
 * for being active.
 */
#include "engines/runner_template/PlayerMovement.h"

#include "engines/runner_template/Lane.h"

PLATFORM_REGISTER(Olm_Core::Templates::Runner::Lane)
PLATFORM_REGISTER(Olm_Core::Templates::Runner::PlayerMovement)

namespace Olm_Core::Templates::Runner {

using Base::Operations::Start;

void PlayerMovement::OnWake() {
    _centre = Place().Position().y;
    // With 3 lanes this is lane 1; with 4 it is lane 2, the upper of the two in the middle.
    _currentLaneIndex = _laneCount / 2;
    _sortingGroup = Object().Find<SortingGroup>();
    UpdateSorting();
}

void PlayerMovement::SetLane(int32_t laneIndex) {
    const int32_t lane = std::max(std::min(laneIndex, _laneCount - 1), 0);
    if (!_isActive || lane == _currentLaneIndex) return;
    // Changed before the move begins, so a second step on the way counts from the lane aimed at.
    _currentLaneIndex = lane;
    Start(_switchLaneOperation, Lifetime());
    const float height = HeightOfLane(lane, _laneCount, _laneDistance, _centre);
    // A move still under way must end first, or two tweens would pull at the same height. The new
    // one starts from wherever the runner is, and its time follows from the distance left: 2 units
    // at speed 5 take 0.4 seconds.
    _moveTween.Kill();
    _moveTween = MoveTo(Place(), Along::Y, height,
                        {.seconds = std::abs(Place().Position().y - height) / _switchSpeed,
                         .ease = _switchEase,
                         .onUpdate = [this] { Start(_switchLaneContinuousOperation, Lifetime()); }});
    UpdateSorting();
}

// In front of the things in its lane, which lie at the lane's negative number.
void PlayerMovement::UpdateSorting() {
    if (_sortingGroup) _sortingGroup->SetSortingOrder(1 - _currentLaneIndex);
}

void PlayerMovement::SetMovementState(bool isActive) {
    _isActive = isActive;
    if (isActive) Start(_startMovementOperation, Lifetime());
}

void PlayerMovement::Hit() { Start(_obstacleHitOperation, Lifetime()); }

}  // namespace Olm_Core::Templates::Runner
