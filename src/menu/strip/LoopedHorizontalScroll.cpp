/*
 * Moves a row of equally wide items with the finger and lets it glide on after release. Setup()
 * measures and places the items, and OnLateUpdate() does nothing until it has succeeded. The drag
 * handlers shift the content and record a velocity; OnLateUpdate() spends it, then has LoopItems()
 * wrap the items and report changes of visibility. An item's place in view is the content's x plus
 * its own, and wrapping and recentring both rest on that sum.
 */
#include "menu/strip/LoopedHorizontalScroll.h"

#include <algorithm>
#include <cmath>

#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::LoopedHorizontalScroll::LoopedHorizontalScroll)

namespace Varrow::Tindle::UI::LoopedHorizontalScroll {

static constexpr Vector2 leftMiddle = {0, 0.5f};
static constexpr float restingSquaredSpeed = 0.01f;
static constexpr float slowing = 5;        // how much of its speed it would lose in a second
static constexpr float fastestItems = 10;  // a second

void LoopedHorizontalScroll::Setup() {
    itemStates.clear();
    for (const auto& child : content->Object().Children())
        if (const Ref<RectTransform> rect = child->Find<RectTransform>())
            itemStates.push_back({rect, child->Find<IVisibilityAware>()});
    if (itemStates.empty()) return Log::Error("LoopedHorizontalScroll: No items found in content.");

    // The first item's width, with the spacing, stands for the whole row. SpreadItems() may change
    // it, so contentWidth is worked out only afterwards.
    itemWidth = itemStates.front().rect->Size().x + GetSpacing();
    if (_cutsTheLast) SpreadItems();
    contentWidth = itemWidth * float(itemStates.size());
    lockedY = content->AnchoredPosition().y;
    // A layout group left on would put the items back in line and undo the wrapping.
    if (_horizontalLayoutGroup) _horizontalLayoutGroup->SetEnabled(false);
    if (_contentSizeFitter) _contentSizeFitter->SetEnabled(false);

    const auto place = [](RectTransform& rect, Vector2 position) {
        // With anchor and pivot at the left, x is the distance between left edges, as LoopItems()
        // expects. The position is measured from them, so it comes last.
        rect.SetAnchor(leftMiddle);
        rect.SetPivot(leftMiddle);
        rect.SetAnchoredPosition(position);
    };
    place(*content, {0, lockedY});
    for (size_t i = 0; i < itemStates.size(); ++i) place(*itemStates[i].rect, {itemWidth * float(i), 0});
    initialized = true;
}

void LoopedHorizontalScroll::SpreadItems() {
    const float room = viewport->Size().x;
    // In a viewport of 1000, items of 300 give floor(3.33 - 0.5) = 2 whole ones, so the width
    // becomes 1000 / 2.5 = 400. Two items are kept back from the count: one to be cut, one to
    // spare for wrapping.
    const float fitting = std::floor(room / itemWidth - 0.5f), most = float(itemStates.size()) - 2;
    itemWidth = room / (std::min(fitting, most) + 0.5f);
    for (const ItemState& item : itemStates) item.rect->SetSize({itemWidth, item.rect->Size().y});
}

float LoopedHorizontalScroll::GetSpacing() const {
    const Ref<HorizontalLayoutGroup> group = content->Object().Find<HorizontalLayoutGroup>();
    return group ? group->Spacing() : 0;
}

void LoopedHorizontalScroll::OnBeginDrag(PointerEvent& event) {
    dragDirectionDecided = false;
    isHorizontalDrag = false;
    dragging = true;
    finger = event.id;
    velocity = {};
    if (const auto position = viewport->ScreenToLocal(event.position)) prevPointerPosition = *position;
}

void LoopedHorizontalScroll::OnDrag(PointerEvent& event) {
    if (event.id != finger) return;
    const auto position = viewport->ScreenToLocal(event.position);
    if (!position) return;
    const Vector2 step = *position - prevPointerPosition;
    if (!dragDirectionDecided) {
        // Sideways is tested first, so a slanted step beyond the threshold on both axes counts as
        // horizontal. The choice holds for the rest of the drag.
        isHorizontalDrag = std::abs(step.x) > directionThreshold;
        dragDirectionDecided = isHorizontalDrag || std::abs(step.y) > directionThreshold;
    }
    if (!dragDirectionDecided) return;  // the small steps of a slow finger add up
    // With the finger at 4, 8 and then 12 units, the third event decides and moves the row by the
    // whole 12.
    prevPointerPosition = *position;
    if (!isHorizontalDrag) return;

    MoveContent(step.x);
    const float seconds = The<Clock>().Delta();
    if (seconds <= 0) return;  // while the game stands still
    velocity = step / seconds;
    const float fastest = itemWidth * fastestItems;
    if (velocity.Length() > fastest) velocity = velocity.Normalised() * fastest;
}

void LoopedHorizontalScroll::OnEndDrag(PointerEvent& event) {
    if (event.id != finger) return;
    // A mere tap must not send the row gliding.
    if (event.isClick) velocity = {};
    dragDirectionDecided = false;
    dragging = false;
}

void LoopedHorizontalScroll::OnLateUpdate() {
    if (!initialized) return;
    if (!dragging && velocity.SquaredLength() <= restingSquaredSpeed) return;
    const float seconds = The<Clock>().Delta();
    if (!dragging) MoveContent(velocity.x * seconds);
    // A frame of 1/60 s takes off about 8 percent. From 0.2 s on the clamp stops the row, where
    // the bare formula would reverse it.
    velocity *= 1 - std::clamp(seconds * slowing, 0.0f, 1.0f);  // also under a finger that rests
    LoopItems();
}

void LoopedHorizontalScroll::MoveContent(float step) {
    content->SetAnchoredPosition({content->AnchoredPosition().x + step, lockedY});
}

void LoopedHorizontalScroll::LoopItems() {
    // Five items of 400 give limits of -400.5 and 1600. An item at -401 goes to 1599, one at 1601
    // to -399, both within the limits: the buffer makes the range longer than the content, so that
    // no item flips back and forth.
    const float left = -LoopBuffer - itemWidth;
    const float right = contentWidth - itemWidth;
    const float start = content->AnchoredPosition().x;
    for (const ItemState& item : itemStates) {
        const Vector2 position = item.rect->AnchoredPosition();
        const float place = start + position.x;
        if (place <= left)
            item.rect->SetAnchoredPosition({position.x + contentWidth, position.y});
        else if (place > right)
            item.rect->SetAnchoredPosition({position.x - contentWidth, position.y});
    }
    // The velocity has just been lowered, so this is met in the frame in which a glide comes to
    // rest; afterwards OnLateUpdate() returns early.
    if (!dragging && velocity.SquaredLength() < restingSquaredSpeed && std::abs(start) > LoopThreshold)
        CentreContent();
    UpdateVisibility();
}

// The items take over how far the content has gone, so that nobody sees it come back.
void LoopedHorizontalScroll::CentreContent() {
    const Vector2 gone = {content->AnchoredPosition().x, 0};
    // With the content at -52000, an item at 52400 gets 400 and the content 0, so the sum stays
    // 400.
    for (const ItemState& item : itemStates)
        item.rect->SetAnchoredPosition(item.rect->AnchoredPosition() + gone);
    content->SetAnchoredPosition({0, lockedY});
}

void LoopedHorizontalScroll::UpdateVisibility() {
    const Rect view = GetWorldRect(*viewport);
    for (ItemState& item : itemStates) {
        const bool isVisible = view.Overlaps(GetWorldRect(*item.rect));
        // The new state is stored even without a script. As wasVisible starts as false, items that
        // begin out of view get no call.
        if (std::exchange(item.wasVisible, isVisible) == isVisible || !item.visibilityScript) continue;
        isVisible ? item.visibilityScript->OnBecameVisible() : item.visibilityScript->OnBecameInvisible();
    }
}

Rect LoopedHorizontalScroll::GetWorldRect(const RectTransform& rectangle) {
    const auto corners = rectangle.WorldCorners();
    return Rect::Between(corners[0].XY(), corners[2].XY());
}

}  // namespace Varrow::Tindle::UI::LoopedHorizontalScroll
