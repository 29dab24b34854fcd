#pragma once

#include "engines/sorting/SortingItem.h"

namespace Fenn::Sorting {

// Carries the thing on its object across the screen, round and round, like a belt.
class SortingItemScroller : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    void Init();

    float scrollSpeed = 0.1f;  // units a second
    float offset = 0;          // units from the screen's edges inwards, to where the belt begins and ends

    Ref<SortingItem> sortingItem;
    float entryPoint = 0;
    float exitPoint = 0;
    std::optional<Vector3> position;  // its place on the belt, once it lies there

    BOOST_DESCRIBE_CLASS(SortingItemScroller, (Behaviour), (), (), (scrollSpeed, offset))
};

}  // namespace Fenn::Sorting
