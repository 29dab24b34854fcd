#pragma once

#include <deque>

#include "engines/tracing/DotCanvas.h"
#include "engines/tracing/HandTutorial.h"
#include "engines/tracing/StrokeMask.h"
#include "engines/tracing/TracedShape.h"
#include "presentation/input/PathSampler.h"

namespace Tindle::Tracing {

// Leads a finger along the strokes of a shape, from dot to dot. What was traced shows in the mask.
//
// What becomes of a slip, `clearPathAfterFail` says: either the stroke is wiped and begins anew once the
// finger is lifted, and lifting it early is a slip as well; or nothing is lost, and the child goes on at the
// next dot.
class Tracer : public Behaviour {
public:
    enum class TraceState {
        Idle = 0,  // no dot of the stroke is reached
        Tracing = 1,
        Failed = 2,     // until the finger is lifted
        Completed = 3,  // the whole shape is
    };
    using Paths = Ref<TracedShape>;

    void OnUpdate() override;

    Listeners<const TracePoint&> PointHit() { return Listeners(pointHit); }
    Listeners<> PointFailHit() { return Listeners(pointFailHit); }
    Listeners<const PathData&> CurrentPathChanged() { return Listeners(currentPathChanged); }
    Listeners<const Paths&> CurrentTracePathsChanged() { return Listeners(currentTracePathsChanged); }

    bool ActivityTracing() const { return currentState == TraceState::Tracing; }
    bool ShapePartiallyComplete() const { return currentPath && currentPath->PathIndex > 0; }
    const Paths& CurrentTracePaths() const { return currentPaths; }

    static PathPointType GetPathPointType(size_t index, size_t totalPoses);

protected:
    void Initialise(Ref<Camera> camera);

    void StartPaths(Paths paths);  // nothing, when it has no stroke
    void RestartCurrentPath();
    void ResetMask();
    void StartTutorial();
    void StopTutorial();

    // The next dot, and the one behind that or behind any other that waits.
    const TracePoint* PeekPoint() const { return points.empty() ? nullptr : &points.front(); }
    const TracePoint* PeekNextPoint(const TracePoint* pointToCheck = nullptr) const;

    bool IsFingerDown() const { return finger != Finger::Lifted; }
    float ReachedShare() const;  // of the stroke's dots

    // How the activity is told; a stroke's completion before the next one starts.
    virtual void TellProgress() = 0;
    virtual void TellPathCompleted(int pathIndex) = 0;
    virtual void TellPathFailed() = 0;

    virtual void PathCompleted() {}
    virtual void OnShapeCompleted() = 0;

    virtual PathPointType PointTypeAt(size_t index, size_t totalPoses) const {
        return GetPathPointType(index, totalPoses);
    }
    // Whether so few dots are left of a stroke that it counts as done when the finger is lifted.
    virtual bool IsNearlyDone(size_t /*left*/, size_t /*total*/) const { return false; }
    virtual TimeKind BlushTime() const { return TimeKind::Scaled; }

    int32_t TraceAttempts = 0;
    int32_t SuccessfulTraceAttempts = 0;

private:
    static constexpr float FailAnimationTime = 0.5f;  // seconds
    static constexpr float PaintStep = 0.2f;          // units; longer ones make a wavy edge

    // `Near` is within reach of the path, since the next dot is due.
    enum class Finger { Lifted, Away, Near };

    void StartPath(TracedShape::Path newPathData);
    void HandleSampledPoint(Vector2 screenPoint);
    void HandleDragEnded();
    void HandleHit();
    bool IsNearlyDone() const;
    TracePoint ReachNext();
    void PaintTo(Vector2 place);
    void Complete();
    void OnPathCompleted();
    void HandleFailPath();
    void WipePath();
    void TintPoints(const Colour& colour);
    Task<> TintPointsAnimation();

    TracingPathConfig pathConfig;
    Ref<DotCanvas> tracingPathCanvas;  // if not named, the first one below
    Ref<StrokeMask> traceMask;
    Ref<HandTutorial> traceTutorial;  // or none
    bool clearPathAfterFail = true;

    TraceState currentState = TraceState::Idle;
    Finger finger = Finger::Lifted;
    Paths currentPaths;
    TracedShape::Path currentPath;
    std::deque<TracePoint> points;         // still to be reached
    std::vector<Vector2> maskPoints;       // painted up to the dot reached last
    std::vector<Vector2> completedPoints;  // the same of the strokes before

    Signal<const TracePoint&> pointHit;
    Signal<> pointFailHit;
    Signal<const PathData&> currentPathChanged;
    Signal<const Paths&> currentTracePathsChanged;

    BOOST_DESCRIBE_CLASS(Tracer, (Behaviour), (), (),
                         (pathConfig, tracingPathCanvas, traceMask, traceTutorial, clearPathAfterFail))
};

}  // namespace Tindle::Tracing
