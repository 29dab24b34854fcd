#include "activities/train_map/TraceArea.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Train::TraceArea)

namespace Varrow::Tindle::Tracing::Train {

void TraceArea::ReachPointOfInterest(int index) {
    if (index >= 0 && index < int(trainPointOfInterests.size()))
        trainPointOfInterests[size_t(index)]->RevealPointOfInterest();
    pointReached.Raise(index);
}

}  // namespace Varrow::Tindle::Tracing::Train
