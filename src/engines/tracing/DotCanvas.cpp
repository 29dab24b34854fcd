/*
 * Creates, reuses and hit-tests the dots of a stroke. `Initialize` has to run first, as it makes
 * the pool and the two hidden dots for the start and the end. Those two exist once and are shared
 * by all strokes, so a stroke's dots must go back through `ReturnPoint` before the next stroke
 * takes its own.
 */
#include "engines/tracing/DotCanvas.h"

namespace Tindle::Tracing {

PathPointHitTestResult TracingPathConfig::HitTest(Vector2 finger, Vector2 next,
                                                  std::optional<Vector2> reached) const {
    // With the default distances, a finger 1.6 from the next dot is off the path, and at 1.0 it is
    // on its way. At 0.7 it hits, unless the dot reached before is nearer, say at 0.5. Without
    // such a dot, the 0 below switches that comparison off.
    const float distance = Distance(next, finger);
    if (distance > offPathDist) return PathPointHitTestResult::OffPath;
    if (distance > touchPointDist) return PathPointHitTestResult::Unknown;
    const float reachedDistance = reached ? Distance(*reached, finger) : 0;
    const bool isNearerToReached = reachedDistance > 0 && distance > reachedDistance;
    return isNearerToReached ? PathPointHitTestResult::Unknown : PathPointHitTestResult::Hit;
}

// Members are initialised in the order of their declaration, so each must stay declared after the
// one it is read from: transform, renderer, then the original looks.
TracePoint::TracePoint(PathPointType pathPointType, Ref<Transform> transform)
    : pointType(pathPointType),
      pointTransform(std::move(transform)),
      spriteRenderer(pointTransform->Object().FindBelow<SpriteRenderer>(Inactive::Included)),
      originalColor(spriteRenderer->GetColour()),
      originalScale(pointTransform->LocalScale()) {}

void TracePoint::AnimateScale() {
    // The phase grows by 8 radians a second, which gives a pulse of about 0.8 seconds between the
    // scales 1.0 and 1.6.
    animateScale += The<Clock>().Delta() * 8;
    pointTransform->SetLocalScale(Vector3(1, 1, 1) * (1.3f + 0.3f * std::sin(animateScale)));
}

void TracePoint::Reset() const {
    pointTransform->SetLocalScale(originalScale);
    spriteRenderer->SetColour(originalColor);
}

void DotCanvas::Initialize(TracingPathConfig newConfig, Ref<Camera> camera) {
    config = std::move(newConfig);
    mainCamera = std::move(camera);
    pathDotPool.emplace(*config.pathDotTemplate, size_t(config.maxPathDotPoolSize));
    startPoint = MakeHidden(config.startDotTemplate);
    endPoint = MakeHidden(config.endDotTemplate);
}

Ref<SceneObject> DotCanvas::MakeHidden(const Ref<SceneObject>& original) {
    const Ref<SceneObject> dot = The<World>().Copy(*original);
    dot->SetParent(&Object());
    dot->SetActive(false);
    return dot;
}

TracePoint DotCanvas::AcquirePoint(PathPointType pointType, const Pose& pose) {
    const Ref<SceneObject> dot = pointType == PathPointType::Start ? startPoint
                                 : pointType == PathPointType::End ? endPoint
                                                                   : pathDotPool->Get();
    dot->SetParent(&Object());
    dot->Place().SetPosition(pose.position);
    dot->Place().SetRotation(pose.rotation);
    dot->SetActive(true);
    return TracePoint(pointType, &dot->Place());
}

void DotCanvas::ReturnPoint(const TracePoint& point) {
    if (!point.PointTransform()) return;
    SceneObject& dot = point.PointTransform()->Object();
    // A dot that is switched off is taken as returned already, which keeps it from being released
    // twice.
    if (!dot.IsSwitchedOn()) return;
    point.Reset();
    if (point.PointType() == PathPointType::Middle || point.PointType() == PathPointType::Single)
        pathDotPool->Release(&dot);
    else
        dot.SetActive(false);
}

void DotCanvas::ClearPoints() {
    // These two do not belong to the pool; switched off first, they are skipped by the loop below.
    startPoint->SetActive(false);
    endPoint->SetActive(false);
    const auto children = Object().Children();
    for (const auto& child : children)
        if (child->IsSwitchedOn()) pathDotPool->Release(child);
}

PathPointHitTestResult DotCanvas::HitTest(Vector2 screenPoint, const TracePoint& point,
                                          std::optional<Vector2> previousPoint) const {
    return config.HitTest(mainCamera->ScreenToWorld(screenPoint).XY(), point.Position(), previousPoint);
}

}  // namespace Tindle::Tracing
