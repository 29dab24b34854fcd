#pragma once

#include <functional>

#include "platform/ui/ScrollView.h"

namespace Fenn::UI {

// Adds one copy of a child behind all that the content has.
using DuplicateContentChild = std::function<void(SceneObject& child, int childIndex, SceneObject& content)>;

// Makes the scroll view on its object go on for ever: the content's children are copied until they reach far
// beyond the view, and the content jumps back by one set of them whenever it has gone half a set away.
//
// Children lie side by side, and their set is as wide as the content: with gaps between them, half a gap is
// left free at either end. The content's pivot is its middle, so that copies reach out to both sides.
class EndlessScroll : public Behaviour {
public:
    // Before the copies are made; without another word children are simply copied.
    void SetDuplicateContentChildCallback(DuplicateContentChild callback) {
        duplicateContentChild = std::move(callback);
    }

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    EndlessScroll();

    // A content that fits into the view stays as it is, and scrolls as it did.
    void DuplicateChildrenToFillRemainingScrollSpace();

private:
    void DuplicateChildren(int times);
    void WrapContent(Vector2 position);
    int GetNumTimesToWrapContent() const;

    DuplicateContentChild duplicateContentChild;
    Ref<ScrollView> scrollRect;
    ScrollView::Movement originalMovementType = {};
    float originalContentWidth = 0;  // units of one set; 0 until there are copies
    float originalContentXPos = 0;

    BOOST_DESCRIBE_CLASS(EndlessScroll, (Behaviour), (), (), ())
};

// Copies its children each time that it is switched on.
class InfiniteScrollRect : public EndlessScroll {
public:
    void OnEnable() override;

private:
    BOOST_DESCRIBE_CLASS(InfiniteScrollRect, (EndlessScroll), (), (), ())
};

}  // namespace Fenn::UI

namespace Olm_Core::Templates::UI {

// Copies its children when its owner says so, once they are all there.
class InfiniteScroll : public Fenn::UI::EndlessScroll {
public:
    void ConvertScrollToInfinityScroll() { DuplicateChildrenToFillRemainingScrollSpace(); }

private:
    BOOST_DESCRIBE_CLASS(InfiniteScroll, (Fenn::UI::EndlessScroll), (ConvertScrollToInfinityScroll), (), ())
};

}  // namespace Olm_Core::Templates::UI
