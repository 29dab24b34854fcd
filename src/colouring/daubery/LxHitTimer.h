#pragma once

#include "core/Words.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/LineRenderer.h"

namespace Daubery {

// What paints between two places, again and again.
class LxHitTimer : public Behaviour {
public:
    enum class PhaseType { EveryFrame, EveryPhysicsStep };
    BOOST_DESCRIBE_NESTED_ENUM(PhaseType, EveryFrame, EveryPhysicsStep)

    void ManuallyHitNow() { SubmitHit(false); }
    virtual void SubmitHit(bool preview) = 0;

    Ref<Transform> PointA() const { return pointA; }
    void SetPointA(Ref<Transform> place) { pointA = std::move(place); }
    Ref<Transform> PointB() const { return pointB; }
    void SetPointB(Ref<Transform> place) { pointB = std::move(place); }

    void OnUpdate() override;
    void OnPhysicsStep() override;
    void OnLateUpdate() override { ShowLine(); }

protected:
    virtual void ShowLine() {}
    void Show(Vector3 from, Vector3 to) const;

    int priority = 0;
    float pressure = 1;
    Ref<platform::Camera> _camera;  // none: the main one

private:
    void Wait(float seconds);

    PhaseType paintIn = PhaseType::EveryFrame;
    float interval = 0.05f;  // seconds; 0: every time, below 0: never
    Ref<Transform> pointA;
    Ref<Transform> pointB;
    bool preview = false;    // shows where it would paint, and never does
    Ref<LineRenderer> line;  // drawn between the two
    float current = 0;

    BOOST_DESCRIBE_CLASS(LxHitTimer, (Behaviour), (ManuallyHitNow), (priority, pressure, _camera),
                         (paintIn, interval, pointA, pointB, preview, line))
};

}  // namespace Daubery
