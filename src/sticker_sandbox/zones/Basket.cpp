#include "sticker_sandbox/zones/Basket.h"

#include <ranges>

#include "platform/motion/Tween.h"
#include "platform/runtime/Random.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::Basket)

namespace Fenn::Sandbox::Zones {

void Basket::OnWake() {
    SandboxZone::OnWake();
    onlyActivateOnRelease = true;
    if (!snapPoint) snapPoint = &Place();
}

void Basket::ActivateOnSticker() {
    SandboxZone::ActivateOnSticker();
    const Ref<Sticker> sticker = lastInteracted;
    if (!sticker || sticker->HeldByZone() || FarFromZone()) return;
    CheckReleased();
    std::vector<Box> heap;
    for (const Ref<Sticker>& other : inBasket) heap.push_back(other->Bounds());
    Box size = sticker->Bounds();
    size.centre.x = snapPoint->Position().x;
    if (size.Size().x < maxWidth) size.centre.x += The<Random>().Decimal(minOffset, maxOffset);
    const Box place = FindRoom(size, heap);
    if (parentObject) sticker->Object().SetParent(parentObject.Get());
    sticker->SnapTo({.position = FootOf(place),
                     .sortingOrder = startingSortingOrder,
                     .updateSorting = true,
                     .complete = WhileAlive([this] { StartRoutine(SetSortingNextFrame()); })});
    inBasket.insert(place.centre.y > snapPoint->Position().y ? inBasket.begin() : inBasket.end(), sticker);
    onZoneActivated.Raise(sticker);
}

Vector3 Basket::FootOf(const Box& sticker) const {
    return {sticker.centre.x, sticker.Min().y, snapPoint->Position().z};
}

Box Basket::FindRoom(Box sticker, std::span<const Box> heap) const {
    const auto distance = [&](const Box& other) {  // at which enough of both is seen
        return (sticker.extents.x + other.extents.x) / 2;
    };
    const auto heightAt = [&](float x) {
        float height = snapPoint->Position().y;
        for (const Box& other : heap)
            if (std::abs(other.centre.x - x) < distance(other) - 0.01f)
                height = std::max(height, other.Max().y);
        return height;
    };
    const float wish = sticker.centre.x;
    std::vector<float> places = {wish};
    for (const Box& other : heap)
        for (const float side : {-1, 1}) places.push_back(other.centre.x + side * distance(other));
    const Box inside = objectCollider->Bounds();
    const float reach = inside.extents.x - sticker.extents.x / 2;
    std::erase_if(places, [&](float x) { return x != wish && std::abs(x - inside.centre.x) > reach; });
    sticker.centre.x = *std::ranges::min_element(
        places, {}, [&](float x) { return std::pair(heightAt(x), std::abs(x - wish)); });
    sticker.centre.y = heightAt(sticker.centre.x);
    return sticker;
}

// When one has been taken out, those that looked out above it come down.
void Basket::Settle() {
    std::vector<Box> heap;
    for (const Ref<Sticker>& sticker : inBasket | std::views::reverse) {
        heap.push_back(FindRoom(sticker->Bounds(), heap));
        MoveTo(sticker->Place(), FootOf(heap.back()), {.seconds = 0.15f});
    }
}

Routine Basket::SetSortingNextFrame() {
    co_await NextFrame();
    CheckReleased();
    int order = startingSortingOrder;
    for (size_t i = inBasket.size(); i-- > 0;) inBasket[i]->SetSortingOrder(order--);
    if (rearBasketSprite) rearBasketSprite->SetSortingOrder(order);
}

void Basket::CheckReleased() {
    std::erase_if(inBasket, [](const Ref<Sticker>& sticker) { return !sticker || !sticker->HeldByZone(); });
}

void Basket::OnStickerInteracted(Sticker& sticker) {
    SandboxZone::OnStickerInteracted(sticker);
    const bool isTakenOut = std::erase(inBasket, &sticker) > 0;
    if (isTakenOut) sticker.ExitZoneHold();
    CheckReleased();
    if (isTakenOut) Settle();
}

void Basket::OnStickerDespawned(Sticker& sticker) {
    std::erase(inBasket, &sticker);
    SandboxZone::OnStickerDespawned(sticker);
}

}  // namespace Fenn::Sandbox::Zones
