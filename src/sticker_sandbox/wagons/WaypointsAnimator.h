#pragma once

#include "platform/motion/Tween.h"

namespace Varrow::Tindle {

// Takes its object along a route, once for each `Play`. Switched off, it is at the next waypoint at once and
// goes on from there.
class WaypointsAnimator : public Behaviour {
public:
    struct Waypoint {
        Vector3 position;  // in the world
        Ease ease = Ease::InOutSine;
        float duration = 1;  // seconds
        float delay = 0;     // seconds before it sets out

        BOOST_DESCRIBE_CLASS(Waypoint, (), (position, ease, duration, delay), (), ())
    };

    void Play();

    void OnWake() override { initialPosition = Place().Position(); }
    void OnDisable() override;

private:
    void PlayStep();
    void Arrived();

    bool resetToInitialPosition = true;  // at the end of the route
    std::vector<Waypoint> waypoints;
    int currentWaypoint = 0;  // where it is going
    SceneEvent<> OnFinished;  // it is back where it began

    Vector3 initialPosition;
    Tween move;

    BOOST_DESCRIBE_CLASS(WaypointsAnimator, (Behaviour), (Play), (),
                         (resetToInitialPosition, waypoints, currentWaypoint, OnFinished))
};

}  // namespace Varrow::Tindle
