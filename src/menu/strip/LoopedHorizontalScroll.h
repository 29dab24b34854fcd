#pragma once

#include <vector>

#include "platform/ui/LayoutGroups.h"
#include "platform/ui/PointerEvents.h"

namespace Varrow::Tindle::UI::LoopedHorizontalScroll {

// An item that wants to know when it comes into view and when it leaves it.
class IVisibilityAware {
public:
    virtual ~IVisibilityAware() = default;
    virtual void OnBecameVisible() = 0;
    virtual void OnBecameInvisible() = 0;
};

// A row of items of one width that follows the finger sideways, glides on and never ends: what leaves the
// viewport on one side is put to the other end. It needs as many items as fit into the viewport and one more,
// or gaps show.
class LoopedHorizontalScroll : public Behaviour, public IBeginDrag, public IDrag, public IEndDrag {
public:
    // Takes the content's children as they are now, and puts the row to its start.
    void Setup();

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnLateUpdate() override;

private:
    struct ItemState {
        Ref<RectTransform> rect;
        Ref<IVisibilityAware> visibilityScript;  // none, if it does not mind
        bool wasVisible = false;
    };

    static constexpr float directionThreshold = 10;  // units that a drag has to exceed along one axis
    static constexpr float LoopThreshold = 50000;    // units, beyond which places would lose precision
    static constexpr float LoopBuffer = 0.5f;        // units

    float GetSpacing() const;
    void SpreadItems();
    static Rect GetWorldRect(const RectTransform& rectangle);
    void MoveContent(float step);
    void LoopItems();
    void CentreContent();
    void UpdateVisibility();

    Ref<RectTransform> viewport;
    Ref<RectTransform> content;
    Ref<SizeFitter> _contentSizeFitter;
    Ref<HorizontalLayoutGroup> _horizontalLayoutGroup;
    bool _cutsTheLast = false;  // spreads the items so that half of one shows at the end: there are more

    std::vector<ItemState> itemStates;
    float itemWidth = 0;  // units, with the spacing
    float contentWidth = 0;
    Vector2 prevPointerPosition;  // in the viewport
    Vector2 velocity;             // units a second
    bool dragging = false;
    int32_t finger = 0;  // that drags, the one that began last
    bool isHorizontalDrag = false;
    bool dragDirectionDecided = false;
    float lockedY = 0;
    bool initialized = false;

    BOOST_DESCRIBE_CLASS(LoopedHorizontalScroll, (Behaviour), (Setup), (),
                         (viewport, content, _contentSizeFitter, _horizontalLayoutGroup, _cutsTheLast))
};

}  // namespace Varrow::Tindle::UI::LoopedHorizontalScroll
