#include "sticker_sandbox/zones/Basket.h"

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
    const Vector3 place = PlaceFor(*sticker);
    if (parentObject) sticker->Object().SetParent(parentObject.Get());
    sticker->SnapTo({.position = place,
                     .sortingOrder = startingSortingOrder,
                     .updateSorting = true,
                     .complete = WhileAlive([this] { StartRoutine(SetSortingNextFrame()); })});
    inBasket.push_back(sticker);
    onZoneActivated.Raise(sticker);
}

// Its middle comes to the point, as it stands on its foot.
Vector3 Basket::PlaceFor(const Sticker& sticker) const {
    const Box size = sticker.Bounds();
    Vector3 place = snapPoint->Position() - Vector3(0, size.extents.y);
    if (size.Size().x < maxWidth) place.x += The<Random>().Decimal(minOffset, maxOffset);
    return place;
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
    if (std::erase(inBasket, &sticker)) sticker.ExitZoneHold();
    CheckReleased();
}

void Basket::OnStickerDespawned(Sticker& sticker) {
    std::erase(inBasket, &sticker);
    SandboxZone::OnStickerDespawned(sticker);
}

}  // namespace Fenn::Sandbox::Zones
