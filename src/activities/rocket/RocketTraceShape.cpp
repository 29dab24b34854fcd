#include "activities/rocket/RocketTraceShape.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Rocket::RocketTraceShape)

namespace Varrow::Tindle::Tracing::Rocket {

void RocketTraceShape::RevealPayoff() {
    TraceShape::RevealPayoff();
    particles->Play();
}

}  // namespace Varrow::Tindle::Tracing::Rocket
