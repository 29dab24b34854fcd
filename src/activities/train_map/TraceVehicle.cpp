#include "activities/train_map/TraceVehicle.h"

#include "activities/train_map/TrainTracingManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Train::TraceVehicle)

namespace Varrow::Tindle::Tracing::Train {

using Fenn::TraceCore::PathData;
using Fenn::TraceCore::TracePoint;

constexpr float arrivalDistance = 0.1f;  // units

static Vector3 PlaceOf(const TracePoint& point) { return point.PointTransform()->Position(); }

void TraceVehicle::Init(Ref<TrainTracingManager> manager) {
    trainTracingManager = manager;
    Hear(manager->CurrentTracePathsChanged(), &TraceVehicle::StartMap);
    Hear(manager->CurrentPathChanged(), &TraceVehicle::StartPath);
    Hear(manager->PointHit(), &TraceVehicle::HandlePointHit);
}

void TraceVehicle::StartMap(const ::Tindle::Tracing::Tracer::Paths&) { firstSpawn = false; }

void TraceVehicle::StartPath(const PathData& path) {
    const Vector3 start = PlaceOf(*trainTracingManager->PeekPoint());
    const TracePoint* const second = trainTracingManager->PeekNextPoint();
    const MovementPoint startPoint = {start, second ? PlaceOf(*second) : start, true, path.PathIndex};
    if (firstSpawn) return movementPoints.push_back(startPoint);
    firstSpawn = true;
    movementPoints.clear();
    SetVehicleOnStart(startPoint);
}

void TraceVehicle::SetVehicleOnStart(const MovementPoint& start) {
    Place().SetPosition(start.MovePoint);
    lastMovementPoint = start;
    RotateTo(start);
}

void TraceVehicle::HandlePointHit(const TracePoint& point) {
    const TracePoint* const next = trainTracingManager->PeekPoint();
    if (!next || std::exchange(skipHitTrack, false)) return;
    movementPoints.push_back({PlaceOf(point), PlaceOf(*next)});
}

void TraceVehicle::PathComplete() {
    TraceArea& map = *trainTracingManager->CurrentTraceArea();
    if (!map.IsLastPath()) {
        skipHitTrack = true;  // the start of the next track stands in for the last dot
        return;
    }
    const Vector3 end = map.LastPointPosition()->Position();
    const MovementPoint& last = movementPoints.empty() ? lastMovementPoint : movementPoints.back();
    const Vector3 ahead = (end - last.MovePoint).Normalised();
    movementPoints.push_back({end, end + ahead, true, map.CurrentPathIndex + 1});
}

void TraceVehicle::OnUpdate() {
    if (movementPoints.empty()) return;
    lastMovementPoint = movementPoints.front();
    const Vector3 to = lastMovementPoint.MovePoint;
    Place().SetPosition(MoveTowards(Place().Position(), to, speed * The<Clock>().Delta()));
    RotateTo(lastMovementPoint);
    if (Distance(Place().Position(), to) >= arrivalDistance) return;

    movementPoints.pop_front();
    if (lastMovementPoint.LastPathPoint)
        trainTracingManager->CurrentTraceArea()->ReachPointOfInterest(lastMovementPoint.PathIndex - 1);
}

void TraceVehicle::RotateTo(const MovementPoint& point) {
    const Vector3 way = point.LookAtPoint - Place().Position();
    if (way == Vector3()) return;

    // A train on its way to the left is turned over, so that it does not lie on its roof.
    constexpr float from = 85, to = 130, rounding = 0.01f;  // degrees; 0 is up, 90 to the left
    const float angle = ToDegrees(std::atan2(-way.x, way.y));
    const bool isTurnedOver =
        angle > from - rounding && angle < to + rounding && Dot(way, Place().Right()) < 0;
    const Quaternion heading = Quaternion::Flat(angle);
    vehicleGraphicsRoot->SetRotation(isTurnedOver ? heading.Inverse() * Quaternion::About({1, 0, 0}, 180)
                                                  : heading);
}

}  // namespace Varrow::Tindle::Tracing::Train
