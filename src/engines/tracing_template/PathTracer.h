#pragma once

#include "activity_framework/base/Condition.h"
#include "activity_framework/base/Operation.h"
#include "activity_framework/stages/Stage.h"
#include "engines/tracing/Tracer.h"
#include "presentation/camera/CameraProvider.h"

// The tracer of activities that are made of data: what it has to tell starts operations.
namespace Olm_Core::Templates::Tracing::Core {

using Base::Operations::Operation;
using ::Tindle::Tracing::PathData;
using ::Tindle::Tracing::PathPointType;

namespace TracingPathUtils {
// Whether all of it lies within the threshold of its start.
bool IsPointPath(const CurvePath& path, float threshold = 0.001f);
}  // namespace TracingPathUtils

class ITracePath {
public:
    virtual ~ITracePath() = default;
    virtual bool IsPathCompleted() const = 0;
};

class TracePaths : public ::Tindle::Tracing::TracedShape, public ITracePath {
public:
    std::string GetShapeIdentity() const override { return Key; }
    bool IsPathCompleted() const override { return _isPathCompleted; }
    void PathCompleted() override { _isPathCompleted = true; }

    std::string Key;

private:
    std::vector<::Tindle::Tracing::Pose> PosesOn(const CurvePath& curve) const override;

    bool _isPathCompleted = false;

    BOOST_DESCRIBE_CLASS(TracePaths, (TracedShape), (Key), (), ())
};

class TracingPathCanvas : public ::Tindle::Tracing::DotCanvas {
    BOOST_DESCRIBE_CLASS(TracingPathCanvas, (DotCanvas), (), (), ())
};

class TraceMask : public ::Tindle::Tracing::StrokeMask {
    BOOST_DESCRIBE_CLASS(TraceMask, (StrokeMask), (), (), ())
};

class TraceTutorial : public ::Tindle::Tracing::HandTutorial {
    bool IsPoint(const CurvePath& curve) const override { return TracingPathUtils::IsPointPath(curve); }

    BOOST_DESCRIBE_CLASS(TraceTutorial, (HandTutorial), (), (), ())
};

class PathTracer : public ::Tindle::Tracing::Tracer {
public:
    void OnWake() override;

    // Takes the shape of the stage that has just been made.
    void InitTracingPaths();

    int32_t PathIndex = 0;  // of the stroke completed last
    const std::string& CurrShapeKey() const { return currShapeKey; }

    // The same as the one before, whatever its case; so is the first.
    bool IsSameShapeKey() const { return isSameShapeKey; }

private:
    void TellProgress() override { Start(_pathProgress, Lifetime()); }
    void TellPathCompleted(int pathIndex) override;
    void TellPathFailed() override { Start(_pathFailed, Lifetime()); }
    void OnShapeCompleted() override;
    PathPointType PointTypeAt(size_t index, size_t totalPoses) const override;
    bool IsNearlyDone(size_t left, size_t total) const override;
    TimeKind BlushTime() const override { return TimeKind::Real; }

    Ref<Operation> _pathCompleted, _pathProgress, _pathFailed, _initPath, _shapeComplete;
    Service<EnvCore::CameraControl::CameraProvider> _cameraProvider;
    float _accuracyRate = 1;  // the part of a stroke that has to be traced before the finger may be lifted

    Ref<TracePaths> _currTracePaths;
    std::optional<std::string> _lastShapeKey;
    std::string currShapeKey;
    bool isSameShapeKey = true;
    std::optional<CancellationSource> _shapeCompleteCts;

    BOOST_DESCRIBE_CLASS(PathTracer, (Tracer), (), (),
                         (_pathCompleted, _pathProgress, _pathFailed, _initPath, _shapeComplete,
                          _cameraProvider, _accuracyRate))
};

}  // namespace Olm_Core::Templates::Tracing::Core

namespace Olm_Core::Templates::Tracing::Conditions {

// Met when every shape of the stage is traced.
class AllTracingPathsCompletedCondition : public Base::Conditions::Condition {
public:
    void Init() override;
    bool IsMet() override;

private:
    Service<Base::Stages::StageProvider> _stageProvider;
    std::vector<Ref<Core::ITracePath>> _paths;

    BOOST_DESCRIBE_CLASS(AllTracingPathsCompletedCondition, (Condition), (), (), (_stageProvider))
};

}  // namespace Olm_Core::Templates::Tracing::Conditions
