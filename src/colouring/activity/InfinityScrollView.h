#pragma once

#include "platform/ui/LayoutGroups.h"
#include "platform/ui/ScrollView.h"

namespace Activities::Coloring::UI {

// Makes the scroll view on its object endless: what leaves on one side comes back on the other.
class InfinityScrollView : public Behaviour {
public:
    void OnWake() override;
    void AdjustGrid();
    void OnScroll(Vector2 position);

private:
    float Along(Vector2 v) const { return _isVertical ? v.y : v.x; }
    void Shift(RectTransform& item, float way) const;

    Ref<LayoutGroup> _layoutGroup;

    Ref<ScrollView> _scrollRect;
    std::vector<Ref<RectTransform>> _items;
    float _threshold = 0;        // units; half of what is seen
    float _recycleZoneSize = 0;  // units; half of all items
    float _itemsDistance = 0;
    bool _isVertical = false;

    BOOST_DESCRIBE_CLASS(InfinityScrollView, (Behaviour), (), (), (_layoutGroup))
};

}  // namespace Activities::Coloring::UI
