#pragma once

#include <deque>

#include "engines/tracing/PathTracer.h"

namespace Varrow::Tindle::Tracing::Train {

class TrainTracingManager;

// The train. It drives behind the finger, from dot to dot at its own speed, and tells the map when it has
// arrived at the end of a track.
class TraceVehicle : public Behaviour {
public:
    void Init(Ref<TrainTracingManager> manager);
    void OnUpdate() override;

    void PathComplete();  // before the next track starts

private:
    struct MovementPoint {
        Vector3 MovePoint;
        Vector3 LookAtPoint;  // what it faces on its way there
        bool LastPathPoint = false;
        int PathIndex = 0;  // of the track that follows, when it is the last point of one
    };

    void StartMap(const ::Tindle::Tracing::Tracer::Paths& map);
    void StartPath(const Fenn::TraceCore::PathData& path);
    void HandlePointHit(const Fenn::TraceCore::TracePoint& point);
    void SetVehicleOnStart(const MovementPoint& start);
    void RotateTo(const MovementPoint& point);

    float speed = 5;                     // units a second
    Ref<Transform> vehicleGraphicsRoot;  // turns, while its own object only moves

    Ref<TrainTracingManager> trainTracingManager;
    std::deque<MovementPoint> movementPoints;  // still to drive to
    MovementPoint lastMovementPoint;           // the one that it drove to in the last frame
    bool firstSpawn = false;                   // it stands on the present map
    bool skipHitTrack = false;                 // the next dot adds no point

    BOOST_DESCRIBE_CLASS(TraceVehicle, (Behaviour), (), (), (speed, vehicleGraphicsRoot))
};

}  // namespace Varrow::Tindle::Tracing::Train
