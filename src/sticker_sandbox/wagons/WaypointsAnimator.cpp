/*
 * Walks the waypoints with one tween at a time, each arrival starting the next step. After the
 * last one the object returns to where it woke and OnFinished is raised, unless the reset is
 * turned off.
 */
#include "sticker_sandbox/wagons/WaypointsAnimator.h"

PLATFORM_REGISTER(Varrow::Tindle::WaypointsAnimator::Waypoint)
PLATFORM_REGISTER(Varrow::Tindle::WaypointsAnimator)

namespace Varrow::Tindle {

void WaypointsAnimator::Play() {
    currentWaypoint = 0;
    PlayStep();
}

void WaypointsAnimator::PlayStep() {
    move.Kill();
    if (waypoints.empty()) return;
    // Keeps the index, which can also be set from outside, within the list.
    currentWaypoint = std::clamp(currentWaypoint, 0, int(waypoints.size()) - 1);
    const Waypoint& next = waypoints[size_t(currentWaypoint)];
    move = MoveTo(
        Place(), next.position,
        {.seconds = next.duration, .ease = next.ease, .delay = next.delay, .onEnd = [this] { Arrived(); }});
}

void WaypointsAnimator::Arrived() {
    if (currentWaypoint + 1 < int(waypoints.size())) {
        ++currentWaypoint;
        return PlayStep();
    }
    if (!resetToInitialPosition) return;
    Place().SetPosition(initialPosition);
    OnFinished.Raise();
}

void WaypointsAnimator::OnDisable() {
    // Completing the move would lead to Arrived() and a new step on an object that is going away.
    if (IsGoing() || Object().IsGoing())
        move.Kill();
    else
        move.Complete();
}

}  // namespace Varrow::Tindle
