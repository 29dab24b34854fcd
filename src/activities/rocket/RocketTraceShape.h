#pragma once

#include "activities/tracing/TraceShape.h"
#include "platform/drawing/ParticleSystem.h"

namespace Varrow::Tindle::Tracing::Rocket {

class RocketTraceShape : public TraceShape {
public:
    void RevealPayoff() override;
    void OnDisable() override { particles->Stop(); }

private:
    Ref<ParticleSystem> particles;

    BOOST_DESCRIBE_CLASS(RocketTraceShape, (TraceShape), (), (), (particles))
};

}  // namespace Varrow::Tindle::Tracing::Rocket
