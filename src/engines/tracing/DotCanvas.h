#pragma once

#include "core/pools/SceneObjectPool.h"
#include "engines/tracing/PathData.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Tindle::Tracing {

enum class PathPointType {
    Start = 0,
    Middle = 1,
    End = 2,
    Single = 3,  // of a stroke that is only a point, where the tracer makes a difference
};

enum class PathPointHitTestResult {
    Unknown = 0,  // on its way
    Hit = 1,
    OffPath = 2,
};

struct TracingPathConfig {
    float touchPointDist = 0.8f;  // units from the next dot at which a finger still reaches it
    float offPathDist = 1.5f;     // units from the next dot at which it is still on the path
    Ref<SceneObject> pathDotTemplate;
    Ref<SceneObject> endDotTemplate;
    Ref<SceneObject> startDotTemplate;
    Colour failColour;
    Colour defaultColor;  // of dots that have blushed
    int32_t maxPathDotPoolSize = 100;

    // A finger that is still nearer to the dot reached before has not reached the next one.
    PathPointHitTestResult HitTest(Vector2 finger, Vector2 next, std::optional<Vector2> reached) const;

    BOOST_DESCRIBE_CLASS(TracingPathConfig, (),
                         (touchPointDist, offPathDist, pathDotTemplate, endDotTemplate, startDotTemplate,
                          failColour, defaultColor, maxPathDotPoolSize),
                         (), ())
};

// A dot that waits for the finger.
class TracePoint {
public:
    TracePoint(PathPointType pathPointType, Ref<Transform> transform);

    PathPointType PointType() const { return pointType; }
    const Ref<Transform>& PointTransform() const { return pointTransform; }
    Vector2 Position() const { return pointTransform->Position().XY(); }

    void AnimateScale();  // its pulse, by the time of a frame
    void Tint(const Colour& colour) const { spriteRenderer->SetColour(colour); }
    void Reset() const;  // looks as it did when it was made

    friend bool operator==(const TracePoint& a, const TracePoint& b) {
        return a.pointTransform == b.pointTransform;
    }

private:
    PathPointType pointType;
    Ref<Transform> pointTransform;
    Ref<SpriteRenderer> spriteRenderer;
    Colour originalColor;
    Vector3 originalScale;
    float animateScale = 0;
};

// Shows the dots of a stroke, which are its children, and tells whether a finger reaches them.
class DotCanvas : public Behaviour {
public:
    // Before anything else; it need not have woken by then.
    void Initialize(TracingPathConfig newConfig, Ref<Camera> camera);

    TracePoint AcquirePoint(PathPointType pointType, const Pose& pose);
    void ReturnPoint(const TracePoint& point);  // nothing when it is back already
    void ClearPoints();

    PathPointHitTestResult HitTest(Vector2 screenPoint, const TracePoint& point,
                                   std::optional<Vector2> previousPoint) const;

private:
    Ref<SceneObject> MakeHidden(const Ref<SceneObject>& original);

    TracingPathConfig config;
    Ref<Camera> mainCamera;
    Ref<SceneObject> startPoint;
    Ref<SceneObject> endPoint;
    std::optional<Fenn::Foundation::SceneObjectPool<SceneObject>> pathDotPool;

    BOOST_DESCRIBE_CLASS(DotCanvas, (Behaviour), (ClearPoints), (), ())
};

}  // namespace Tindle::Tracing
