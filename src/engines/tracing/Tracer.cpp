/*
 * Turns sampled finger positions into progress along the strokes of a shape. `StartPath` fills
 * `points` with the dots still to reach; `HandleSampledPoint` tests the finger against the first,
 * and `ReachNext` takes it off and paints up to it, with the painted places kept in `maskPoints`.
 * `currentState` decides whether samples count: a completed stroke leads on through
 * `OnPathCompleted`, and a failed one waits for the finger to lift. `Initialise` must come first,
 * because it prepares the canvas and the mask and connects the sampler.
 */
#include "engines/tracing/Tracer.h"

#include "platform/base/Maths.h"

namespace Tindle::Tracing {

void Tracer::Initialise(Ref<Camera> camera) {
    if (!tracingPathCanvas) tracingPathCanvas = Object().FindBelow<DotCanvas>(Inactive::Included);
    tracingPathCanvas->Initialize(pathConfig, std::move(camera));
    traceMask->Reset();
    const auto dragSampler = Object().Find<Fenn::Input::PathSampler>();
    Hear(dragSampler->OnSampledPoint(), &Tracer::HandleSampledPoint);
    Hear(dragSampler->OnDragEnded(), &Tracer::HandleDragEnded);
}

void Tracer::OnUpdate() {
    if (!points.empty()) points.front().AnimateScale();
}

PathPointType Tracer::GetPathPointType(size_t index, size_t totalPoses) {
    if (index == 0) return PathPointType::Start;
    return index + 1 == totalPoses ? PathPointType::End : PathPointType::Middle;
}

// Null asks for the dot after the first. The result points into `points`, so it is good only until
// that changes.
const TracePoint* Tracer::PeekNextPoint(const TracePoint* pointToCheck) const {
    if (points.empty()) return nullptr;
    const auto found = std::ranges::find(points, pointToCheck ? *pointToCheck : points.front());
    return found == points.end() || found + 1 == points.end() ? nullptr : &found[1];
}

void Tracer::StartTutorial() {
    if (traceTutorial) traceTutorial->Play();
}

void Tracer::StopTutorial() {
    if (traceTutorial) traceTutorial->Stop();
}

void Tracer::ResetMask() {
    traceMask->Reset();
    completedPoints.clear();
}

void Tracer::StartPaths(Paths paths) {
    if (!paths->HasPaths()) return;
    if (currentPaths) {
        // Needed when the same shape is started again, so that `GetNextPath` below gives its first
        // stroke.
        currentPaths->ResetEnumerator();
        currentPaths->Hide();
    }
    currentPaths = paths;
    paths->Show();
    currentTracePathsChanged.Raise(paths);
    StartPath(paths->GetNextPath());
    ResetMask();
    TraceAttempts = SuccessfulTraceAttempts = 0;
}

void Tracer::RestartCurrentPath() {
    if (const auto path = currentPaths ? currentPaths->GetCurrentPath() : nullptr) StartPath(path);
}

void Tracer::StartPath(TracedShape::Path newPathData) {
    maskPoints.clear();
    // Old dots go back before new ones are taken: strokes share one start and one end dot, and
    // returning those later would hide the new ones.
    for (const TracePoint& point : std::exchange(points, {})) tracingPathCanvas->ReturnPoint(point);

    currentPath = std::move(newPathData);
    currentState = TraceState::Idle;
    const std::vector<Pose>& poses = currentPath->Poses;
    for (size_t i = 0; i < poses.size(); ++i)
        points.push_back(tracingPathCanvas->AcquirePoint(PointTypeAt(i, poses.size()), poses[i]));

    if (traceTutorial) traceTutorial->Initialise(currentPath->CurvePath);
    StartTutorial();
    currentPathChanged.Raise(*currentPath);
}

void Tracer::HandleSampledPoint(Vector2 screenPoint) {
    // `Near` lasts for one sample, so with `clearPathAfterFail` off, a finger that stays away
    // slips once and not with each sample.
    const bool wasNear = std::exchange(finger, Finger::Away) == Finger::Near;
    const bool isListening = currentState == TraceState::Idle || currentState == TraceState::Tracing;
    if (!isListening || points.empty()) return;

    const auto reached = maskPoints.empty() ? std::nullopt : std::optional(maskPoints.back());
    switch (tracingPathCanvas->HitTest(screenPoint, points.front(), reached)) {
        case PathPointHitTestResult::Unknown:
            finger = Finger::Near;
            return;
        case PathPointHitTestResult::Hit:
            return HandleHit();
        case PathPointHitTestResult::OffPath:
            // Where nothing is lost, only the step off the path is a slip: a touch elsewhere may mean a
            // button.
            if (clearPathAfterFail || wasNear) HandleFailPath();
    }
}

void Tracer::HandleDragEnded() {
    finger = Finger::Lifted;
    if (currentState == TraceState::Completed || maskPoints.empty()) return;
    if (currentState != TraceState::Failed && IsNearlyDone()) {
        while (!points.empty()) ReachNext();
        return Complete();
    }
    if (!clearPathAfterFail) return;
    // After a slip during the drag the state is `Failed` and this does nothing; the restart below
    // then brings the wiped stroke back.
    HandleFailPath();
    RestartCurrentPath();
}

bool Tracer::IsNearlyDone() const { return IsNearlyDone(points.size(), currentPath->Poses.size()); }

float Tracer::ReachedShare() const { return 1 - float(points.size()) / float(currentPath->Poses.size()); }

TracePoint Tracer::ReachNext() {
    // A copy, as `pop_front` destroys the element it is read from.
    const TracePoint reached = points.front();
    points.pop_front();
    PaintTo(reached.Position());
    tracingPathCanvas->ReturnPoint(reached);
    return reached;
}

void Tracer::PaintTo(Vector2 place) {
    const Vector2 from = maskPoints.empty() ? place : maskPoints.back();
    // A gap of 2.5 times `PaintStep` takes 3 steps, at 1/3, 2/3 and 1. The first dot has no gap,
    // and the minimum of 1 still paints it.
    const int steps = std::max(int(std::ceil(Distance(from, place) / PaintStep)), 1);
    for (int i = 1; i <= steps; ++i) maskPoints.push_back(Lerp(from, place, float(i) / float(steps)));
    traceMask->DrawDots(std::span(maskPoints).last(size_t(steps)));
}

void Tracer::Complete() {
    // Set before `OnPathCompleted`, which may start the next stroke and so go back to `Idle`.
    currentState = TraceState::Completed;
    TellPathCompleted(currentPath->PathIndex);
    OnPathCompleted();
}

void Tracer::HandleHit() {
    StopTutorial();
    const TracePoint reached = ReachNext();
    if (points.empty()) {
        Complete();
    } else {
        currentState = TraceState::Tracing;
        TellProgress();
    }
    // Raised last, so after the final dot of a stroke the next stroke may have started already.
    pointHit.Raise(reached);
}

void Tracer::OnPathCompleted() {
    if (!currentPaths) return;
    ++TraceAttempts;
    ++SuccessfulTraceAttempts;
    PathCompleted();
    if (currentPaths->IsLastPath()) {
        completedPoints.clear();
        return OnShapeCompleted();
    }
    // Copied before `StartPath` clears `maskPoints`; `WipePath` needs them to repaint the finished
    // strokes.
    completedPoints.insert(completedPoints.end(), maskPoints.begin(), maskPoints.end());
    StartPath(currentPaths->GetNextPath());
}

void Tracer::HandleFailPath() {
    if (currentState == TraceState::Failed || IsNearlyDone()) return;
    const size_t reachedCount = currentPath->Poses.size() - points.size();
    // Nothing is lost when no dot of the first stroke is reached. Beyond that, `pointFailHit` is
    // raised, but only 2 reached dots make an attempt: with 8 dots, 6 left count and 7 do not.
    if (reachedCount == 0 && currentPath->PathIndex == 0) {
        currentState = TraceState::Idle;
        return;
    }
    if (clearPathAfterFail) WipePath();
    if (reachedCount >= 2) {
        ++TraceAttempts;
        clearPathAfterFail ? TintPoints(pathConfig.failColour) : Detach(TintPointsAnimation());
        TellPathFailed();
    }
    pointFailHit.Raise();
}

void Tracer::WipePath() {
    currentState = TraceState::Failed;
    // The dots not reached are erased too. They also keep `maskPoints` from being empty, in which
    // case `HandleDragEnded` would return before the restart.
    for (const TracePoint& point : points) maskPoints.push_back(point.Position());
    traceMask->EraseDots(maskPoints);
    traceMask->DrawDots(completedPoints);  // where the strokes cross
}

void Tracer::TintPoints(const Colour& colour) {
    for (const TracePoint& point : points) point.Tint(colour);
}

Task<> Tracer::TintPointsAnimation() {
    TintPoints(pathConfig.failColour);
    co_await DelayMilliseconds(FailAnimationTime * 1000, Lifetime(), BlushTime());
    TintPoints(pathConfig.defaultColor);  // those reached meanwhile have their own again
}

}  // namespace Tindle::Tracing
