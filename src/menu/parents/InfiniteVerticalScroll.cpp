#include "menu/parents/InfiniteVerticalScroll.h"

PLATFORM_REGISTER(Varrow::Tindle::InfiniteVerticalScroll)

namespace Varrow::Tindle {

void InfiniteVerticalScroll::OnStart() {
    for (const auto& child : Object().Children())
        if (const auto item = child->Find<RectTransform>()) items.push_back(item);
}

void InfiniteVerticalScroll::OnLateUpdate() {
    if (!initialized) return void(initialized = SetUp());
    const float seconds = The<Clock>().Delta();
    if (delay < startDelay) return void(delay += seconds);
    Scroll(scrollSpeed * seconds);
}

bool InfiniteVerticalScroll::SetUp() {
    if (items.empty() || items.front()->Size().y <= 0) return false;
    for (const auto& item : items) itemHeights.push_back(item->Size().y);
    items.front()->SetAnchoredPosition({0, -initialShift});
    for (size_t i = 1; i < items.size(); ++i)
        items[i]->SetAnchoredPosition({0, Bottom(i - 1) - spacing - itemHeights[i] / 2});
    return true;
}

void InfiniteVerticalScroll::Scroll(float step) {
    for (const auto& item : items) item->SetAnchoredPosition(item->AnchoredPosition() + Vector2{0, step});
    for (size_t i = 0; i < items.size(); ++i)
        if (items[i]->AnchoredPosition().y > itemHeights[i]) PutBelowLowest(i);
}

void InfiniteVerticalScroll::PutBelowLowest(size_t item) {
    float lowest = Bottom(0);
    for (size_t i = 1; i < items.size(); ++i) lowest = std::min(lowest, Bottom(i));
    items[item]->SetAnchoredPosition({0, lowest - spacing - itemHeights[item] / 2});
}

float InfiniteVerticalScroll::Bottom(size_t item) const {
    return items[item]->AnchoredPosition().y - itemHeights[item] / 2;
}

}  // namespace Varrow::Tindle
