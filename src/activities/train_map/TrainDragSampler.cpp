#include "activities/train_map/TrainDragSampler.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Train::TrainDragSampler)

namespace Varrow::Tindle::Tracing::Train {

void TrainDragSampler::HandleDragged(const Fenn::Input::Gestures::SwipeInput& swipe) {
    if (Distance(previousDragPosition, swipe.EndPosition) <= maxDistance) DragSampler::HandleDragged(swipe);
}

}  // namespace Varrow::Tindle::Tracing::Train
