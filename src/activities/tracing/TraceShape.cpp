#include "activities/tracing/TraceShape.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::TraceShape)

namespace Varrow::Tindle::Tracing {

void TraceShape::RevealPayoff() {
    EnableOutline(false);
    soundPlayer->Play();
}

}  // namespace Varrow::Tindle::Tracing
