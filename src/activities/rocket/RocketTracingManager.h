#pragma once

#include "activities/rocket/RocketLaunchController.h"
#include "activities/rocket/RocketLibrarySelector.h"
#include "activities/tracing/TraceShape.h"
#include "activities/tracing/TracingActivity.h"

namespace Varrow::Tindle::Tracing::Rocket {

// Has the child trace a countdown, then shows the rocket on its pad; after the launch all begins anew with
// another rocket. It stands outside of both views, as it outlives each of them.
class RocketTracingManager : public TracingActivity {
public:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override { ReportOnce(activityEndEvent); }

protected:
    Ref<Fenn::TraceCore::ITraceAudioManager> GetAudioManager() override { return audioManager; }
    void OnShapeCompleted() override { Detach(ShapeCompleted()); }
    Task<> PlayInactivity() override;

private:
    Task<> Play();
    Task<> ShapeCompleted();
    void SelectNextShape();
    void InitLaunch();
    void LaunchComplete();

    Ref<RocketTracingAudioManager> audioManager;
    float shapeCompletedPayoffDelay = 1;  // seconds
    float shapeResetDelay = 1;            // seconds
    Ref<SceneObject> tracingView;
    Ref<SceneObject> launchView;
    Ref<RocketLibrarySelector> gameRocket;    // beside the numbers
    Ref<RocketLibrarySelector> payoffRocket;  // on the pad
    Ref<RocketLaunchController> rocketLaunchController;
    std::vector<Ref<TraceShape>> shapes;

    Ref<TraceShape> currentShape;
    size_t nextShapeIndex = 0;
    std::optional<Fenn::Analytic::NumbersEndEvent> activityEndEvent;  // until it is sent

    BOOST_DESCRIBE_CLASS(RocketTracingManager, (TracingActivity), (), (),
                         (audioManager, shapeCompletedPayoffDelay, shapeResetDelay, tracingView, launchView,
                          gameRocket, payoffRocket, rocketLaunchController, shapes))
};

}  // namespace Varrow::Tindle::Tracing::Rocket
