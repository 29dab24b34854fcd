#include "engines/tracing_template/PathTracer.h"

#include "platform/base/Text.h"

PLATFORM_REGISTER(Olm_Core::Templates::Tracing::Core::TracePaths)
PLATFORM_REGISTER(Olm_Core::Templates::Tracing::Core::TracingPathCanvas)
PLATFORM_REGISTER(Olm_Core::Templates::Tracing::Core::TraceMask)
PLATFORM_REGISTER(Olm_Core::Templates::Tracing::Core::TraceTutorial)
PLATFORM_REGISTER(Olm_Core::Templates::Tracing::Core::PathTracer)
PLATFORM_REGISTER(Olm_Core::Templates::Tracing::Conditions::AllTracingPathsCompletedCondition)

namespace Olm_Core::Templates::Tracing::Core {

bool TracingPathUtils::IsPointPath(const CurvePath& path, float threshold) {
    const std::span<const Vector3> corners = path.Corners();
    return std::ranges::all_of(
        corners, [&](Vector3 corner) { return (corner - corners.front()).Length() <= threshold; });
}

std::vector<::Tindle::Tracing::Pose> TracePaths::PosesOn(const CurvePath& curve) const {
    if (!TracingPathUtils::IsPointPath(curve)) return TracedShape::PosesOn(curve);
    if (curve.Corners().empty()) return {};
    return {{.position = curve.Corners().front(), .rotation = {}}};
}

void PathTracer::OnWake() { Initialise(_cameraProvider->GetCameraController()->Camera()); }

void PathTracer::InitTracingPaths() {
    if (_shapeCompleteCts) _shapeCompleteCts->Cancel();
    _currTracePaths = The<World>().Find<TracePaths>();
    if (!_currTracePaths) return Log::Error(NameOf(this) + " finds no shape to trace in this stage.");

    currShapeKey = _currTracePaths->Key;
    isSameShapeKey = !_lastShapeKey || LowerCase(*_lastShapeKey) == LowerCase(currShapeKey);
    _lastShapeKey = currShapeKey;
    Start(_initPath, Lifetime());
    if (_currTracePaths->HasPaths())
        StartPaths(_currTracePaths);
    else
        _currTracePaths->PathCompleted();
}

void PathTracer::TellPathCompleted(int pathIndex) {
    PathIndex = pathIndex;
    Start(_pathCompleted, Lifetime());
}

void PathTracer::OnShapeCompleted() {
    _shapeCompleteCts.emplace({Lifetime()});
    Start(_shapeComplete, _shapeCompleteCts->Token());
    StopTutorial();
    _currTracePaths->PathCompleted();
    _currTracePaths->RevealPayoff();
}

PathPointType PathTracer::PointTypeAt(size_t index, size_t totalPoses) const {
    return totalPoses == 1 ? PathPointType::Single : GetPathPointType(index, totalPoses);
}

bool PathTracer::IsNearlyDone(size_t left, size_t total) const {
    const float wanted = _accuracyRate * float(total);
    return float(left) <= float(total) - std::floor(wanted);
}

}  // namespace Olm_Core::Templates::Tracing::Core

namespace Olm_Core::Templates::Tracing::Conditions {

void AllTracingPathsCompletedCondition::Init() {
    _paths.clear();
    if (const auto& stage = _stageProvider->CurrentStage())
        _paths = stage->Object().FindAllBelow<Core::ITracePath>();
}

bool AllTracingPathsCompletedCondition::IsMet() {
    return std::ranges::all_of(_paths, [](const auto& path) { return !path || path->IsPathCompleted(); });
}

}  // namespace Olm_Core::Templates::Tracing::Conditions
