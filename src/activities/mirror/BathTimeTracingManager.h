#pragma once

#include "activities/mirror/BathTimeTracingAudioManager.h"
#include "activities/mirror/FogMirror.h"
#include "activities/mirror/TeoHatPayoff.h"
#include "activities/tracing/TraceShape.h"
#include "activities/tracing/TracingActivity.h"

namespace Varrow::Tindle::Tracing::BathTime {

// Has the child wipe one shape after the other into the steam on a mirror. Behind each of them somebody waits
// with a hat.
class BathTimeTracingManager : public TracingActivity {
public:
    void OnStart() override;
    void OnDisable() override { ReportOnce(activityEndEvent); }

protected:
    Ref<Fenn::TraceCore::ITraceAudioManager> GetAudioManager() override { return audioManager; }
    void OnShapeCompleted() override { Detach(ShapeCompleted()); }
    Task<> PlayInactivity() override;

private:
    static constexpr float FogUpTime = 0.75f;   // seconds
    static constexpr float ClearUpTime = 1.5f;  // seconds

    Task<> Play();
    Task<> ShapeCompleted();
    void SelectNextShape();

    Ref<BathTimeTracingAudioManager> audioManager;
    float introShapeSelectionDelay = 1;  // seconds
    float payoffHideDelay = 1;           // seconds
    float shapeResetDelay = 1;           // seconds
    Ref<FogMirror> fogMirror;
    Ref<TeoHatPayoff> hatPayoff;
    std::vector<Ref<TraceShape>> shapes;

    Ref<TraceShape> currentShape;
    size_t nextShapeIndex = 0;
    std::optional<Fenn::Analytic::ShapesEndEvent> activityEndEvent;  // until it is sent

    BOOST_DESCRIBE_CLASS(BathTimeTracingManager, (TracingActivity), (), (),
                         (audioManager, introShapeSelectionDelay, payoffHideDelay, shapeResetDelay, fogMirror,
                          hatPayoff, shapes))
};

}  // namespace Varrow::Tindle::Tracing::BathTime
