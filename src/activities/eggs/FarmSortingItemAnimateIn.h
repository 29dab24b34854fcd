#pragma once

#include "engines/sorting/SortingItem.h"

namespace Varrow::Tindle {

// Lets the new thing on its object drop to the ground. There it can be picked.
class FarmSortingItemAnimateIn : public Behaviour {
public:
    void OnStart() override;

private:
    void Land();

    float endYPos = 0;   // in the world
    float duration = 0;  // seconds
    Ease ease = Ease::Unset;
    SceneEvent<> onAnimStart;
    SceneEvent<> onAnimComplete;

    BOOST_DESCRIBE_CLASS(FarmSortingItemAnimateIn, (Behaviour), (), (),
                         (endYPos, duration, ease, onAnimStart, onAnimComplete))
};

}  // namespace Varrow::Tindle
