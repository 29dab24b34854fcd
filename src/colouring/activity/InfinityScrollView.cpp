/*
 * Keeps a row or column of items going round without end. On waking it gathers the items and
 * measures their spacing; after that each scroll moves an item that has gone too far by the length
 * of the whole row. With fewer than two items there is no spacing to measure, and nothing moves.
 */
#include "colouring/activity/InfinityScrollView.h"

PLATFORM_REGISTER(Activities::Coloring::UI::InfinityScrollView)

namespace Activities::Coloring::UI {

void InfinityScrollView::OnWake() {
    _scrollRect = Object().Find<ScrollView>();
    _scrollRect->SetMovement(ScrollView::Movement::Unrestricted);
    _isVertical = _scrollRect->IsVertical();
    for (const auto& child : _scrollRect->Content()->Object().Children())
        if (const Ref<RectTransform> item = child->Find<RectTransform>()) _items.push_back(item);
    AdjustGrid();
    Hear(_scrollRect->ValueChanged(), &InfinityScrollView::OnScroll);
}

void InfinityScrollView::AdjustGrid() {
    if (_items.size() < 2) return;
    _itemsDistance = std::abs(Along(_items[0]->AnchoredPosition() - _items[1]->AnchoredPosition()));
    _recycleZoneSize = _itemsDistance * float(_items.size()) / 2;
    // The spacing is read first, while the group's arrangement stands; from here on Shift places
    // the items, and an active group could set them back.
    if (_layoutGroup) _layoutGroup->SetEnabled(false);
    _threshold = Along(_scrollRect->Viewport()->Size()) / 2;
}

void InfinityScrollView::OnScroll(Vector2) {
    if (_items.size() < 2) return;
    const float wholeWay = _itemsDistance * float(_items.size());
    for (const Ref<RectTransform>& item : _items) {
        // Measured against the scroll view, because the content itself moves. Five items 100 apart
        // in a view of 300 give limits of 400 and -250: an item at 401 goes to -99, well inside
        // both, so it does not jump back.
        const float place = Along(_scrollRect->Place().PointToLocal(item->Position()).XY());
        if (place > _recycleZoneSize + _threshold) {
            Shift(*item, -wholeWay);
            item->Object().MoveFirst();
        } else if (place < -_recycleZoneSize) {
            Shift(*item, wholeWay);
            item->Object().MoveLast();
        }
    }
}

void InfinityScrollView::Shift(RectTransform& item, float way) const {
    item.SetAnchoredPosition(item.AnchoredPosition() + (_isVertical ? Vector2{0, way} : Vector2{way, 0}));
}

}  // namespace Activities::Coloring::UI
