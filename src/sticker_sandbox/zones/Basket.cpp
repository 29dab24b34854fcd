#include "sticker_sandbox/zones/Basket.h"

#include <ranges>

#include "core/values/Heap.h"
#include "platform/motion/Tween.h"
#include "platform/runtime/Random.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::Basket)

namespace Fenn::Sandbox::Zones {

using Olm_Core::Utils::FindRoomInHeap;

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
    size.centre = snapPoint->Position();
    if (size.Size().x < maxWidth) size.centre.x += The<Random>().Decimal(minOffset, maxOffset);
    const Box place = FindRoomInHeap(size, heap, objectCollider->Bounds());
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

// When one has been taken out, those that looked out above it come down.
void Basket::Settle() {
    std::vector<Box> heap;
    for (const Ref<Sticker>& sticker : inBasket | std::views::reverse) {
        Box size = sticker->Bounds();
        size.centre.y = snapPoint->Position().y;
        heap.push_back(FindRoomInHeap(size, heap, objectCollider->Bounds()));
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
