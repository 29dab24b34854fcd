#pragma once

#include "activity_framework/drag_n_drop/IDraggable.h"

namespace Olm_Core::Templates::Runner {

// Lanes lie above each other around a centre, lane 0 the lowest.
inline float HeightOfLane(int32_t lane, int32_t laneCount, float laneDistance, float centre) {
    return centre + laneDistance * (float(lane) - float(laneCount - 1) / 2);
}

// Where a finger asks for its lane.
class Lane : public Behaviour, public Base::DragNDrop::IDroppable {
public:
    int32_t Index() const { return _index; }

    bool OnDrop(const Ref<Base::DragNDrop::IDraggable>&) override { return true; }
    void DroppedSuccessfully(const Ref<Base::DragNDrop::IDraggable>&) override {}
    void Remove(const Ref<Base::DragNDrop::IDraggable>&) override {}

private:
    int32_t _index = 0;

    BOOST_DESCRIBE_CLASS(Lane, (Behaviour), (), (), (_index))
};

}  // namespace Olm_Core::Templates::Runner
