#pragma once

#include "presentation/input/DragSampler.h"

namespace Varrow::Tindle::Tracing::Train {

// Does not follow a finger that jumps.
class TrainDragSampler : public Fenn::Input::DragSampler {
protected:
    bool CanFollowTo(Vector2 position) const override {
        return Distance(previousDragPosition, position) <= maxDistance;
    }

private:
    float maxDistance = 50;  // pixels from one update to the next

    BOOST_DESCRIBE_CLASS(TrainDragSampler, (DragSampler), (), (), (maxDistance))
};

}  // namespace Varrow::Tindle::Tracing::Train
