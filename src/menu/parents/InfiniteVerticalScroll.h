#pragma once

#include "platform/ui/RectTransform.h"

namespace Varrow::Tindle {

// Lets its children pass upwards one below the other, round and round. They hang on its upper edge by their
// middle.
class InfiniteVerticalScroll : public Behaviour {
public:
    void OnStart() override;
    void OnLateUpdate() override;

private:
    bool SetUp();  // once the items have a height
    void Scroll(float step);
    void PutBelowLowest(size_t item);
    float Bottom(size_t item) const;

    float spacing = 20;       // units
    float initialShift = 0;   // units that the first item begins below the top
    float scrollSpeed = 200;  // units a second
    float startDelay = 2;     // seconds
    std::vector<Ref<RectTransform>> items;
    std::vector<float> itemHeights;
    float delay = 0;
    bool initialized = false;

    BOOST_DESCRIBE_CLASS(InfiniteVerticalScroll, (Behaviour), (), (),
                         (spacing, initialShift, scrollSpeed, startDelay))
};

}  // namespace Varrow::Tindle
