#pragma once

#include "activities/train_map/TraceArea.h"

namespace Varrow::Tindle {

// A sprite that covers a part of a map until the train has been far enough.
class TracingPointFade : public Behaviour {
public:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

    void OnPointReached(int index);
    void Fade();

private:
    int32_t pointIndex = 0;  // the track at whose end it goes, from 1 on
    float targetFade = 0;    // alpha
    float duration = 1;      // seconds
    Ref<Tracing::Train::TraceArea> _traceArea;

    BOOST_DESCRIBE_CLASS(TracingPointFade, (Behaviour), (Fade), (), (pointIndex, targetFade, duration))
};

}  // namespace Varrow::Tindle
