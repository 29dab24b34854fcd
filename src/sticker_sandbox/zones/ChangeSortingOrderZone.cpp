#include "sticker_sandbox/zones/ChangeSortingOrderZone.h"

#include "platform/drawing/DrawOrder.h"

PLATFORM_REGISTER(Varrow::Tindle::ChangeSortingOrderZone)

namespace Varrow::Tindle {

void ChangeSortingOrderZone::OnWake() {
    if (const auto collider = Object().Find<Collider>()) collider->SetTrigger(true);
}

bool ChangeSortingOrderZone::IsValid(const Ref<Sticker>& sticker) const {
    if (!sticker) return false;
    const auto isIn = [&](const auto& kinds) {
        return std::ranges::find(kinds, sticker->Data()) != kinds.end();
    };
    return isIn(stickersToChange) || (changeAll && !isIn(stickersToIgnore));
}

void ChangeSortingOrderZone::OnTriggerEnter(Collider& other) {
    const auto sticker = Fenn::Sandbox::Stickers::StickerOf(other);
    if (!IsValid(sticker)) return;
    sticker->OnSortingUpdated().Remove(this, &ChangeSortingOrderZone::OnReleased);
    sticker->OnSortingUpdated().Add(this, &ChangeSortingOrderZone::OnReleased);
    std::erase(_stickers, nullptr);
    _stickers.push_back(sticker);
    if (applyInstantly) OnReleased(*sticker);
}

// On its way out it still counts as inside until all zones have had their turn.
void ChangeSortingOrderZone::OnTriggerExit(Collider& other) {
    const auto sticker = Fenn::Sandbox::Stickers::StickerOf(other);
    if (IsValid(sticker)) {
        sticker->OnSortingUpdated().Remove(this, &ChangeSortingOrderZone::OnReleased);
        if (applyInstantly) OnReleased(*sticker);
    }
    const auto entry = std::ranges::find(_stickers, sticker);
    if (sticker && entry != _stickers.end()) _stickers.erase(entry);
}

void ChangeSortingOrderZone::OnReleased(Sticker& sticker) {
    const auto group = sticker.Object().Find<SortingGroup>();
    if (!group) return;
    if (!sortingLayer.empty()) group->SetSortingLayer(sortingLayer);
    group->SetSortingOrder(sortingOrder);

    isApplying = true;
    for (const auto& zone : prioritizeZones)
        if (zone) zone->UpdateSortingFor(sticker, *this);
    isApplying = false;
}

void ChangeSortingOrderZone::UpdateSortingFor(Sticker& sticker, const ChangeSortingOrderZone& source) {
    const auto isSource = [&](const auto& zone) { return zone == &source; };
    if (isApplying || std::ranges::any_of(prioritizeZones, isSource))
        return Log::Error(
            fmt::format("{}: Recursive priority zones detected! Source: {}. Make sure more "
                        "prioritized zone doesn't contain the source zone in its list.",
                        Name(), source.Name()));
    const auto isInside = [&](const auto& other) { return other == &sticker; };
    if (std::ranges::any_of(_stickers, isInside)) OnReleased(sticker);
}

}  // namespace Varrow::Tindle
