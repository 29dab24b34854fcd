#include "sticker_sandbox/zones/Shelf.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::Shelf)
PLATFORM_REGISTER(Fenn::Sandbox::Zones::MultiShelf)
PLATFORM_REGISTER(Fenn::Sandbox::BoundedShelf)

namespace Fenn::Sandbox::Zones {

void Shelf::OnWake() {
    if (!objectCollider) objectCollider = Object().Find<Collider>();
    onlyActivateOnRelease = true;
}

void Shelf::Init(MultiShelf& owner) {
    multiShelf = &owner;
    interactsWith = owner.InteractsWith();
    sortingOrder = owner.SortingOrder();
}

void Shelf::OnStart() { StartRoutine(GetItemsOnShelf()); }

void Shelf::ProcessStickerEnter(Collider& other) {
    if (!hasActivated && IsLastInteracted(other) && CheckInteractable()) ActivateOnSticker();
}

bool Shelf::CheckInteractable() const {
    return objectCollider && HasInteractableStickers() && WasReleased() && SandboxZone::CheckInteractable();
}

void Shelf::ActivateOnSticker() {
    if (!lastInteracted || lastInteracted->HeldByZone() || hasActivated || FarFromZone()) return;
    if (lastInteracted->CentrePoint().y < TopY()) return;
    SandboxZone::ActivateOnSticker();
    const Ref<Sticker> sticker = lastInteracted;
    if (sticker->IsStacking() || (multiShelf && multiShelf->StickerOverlapsShelf(*this, *sticker))) return;
    const float x = sticker->Place().Position().x;
    sticker->SnapTo({.position = {x, GetPlacementHeight(x)},
                     .sortingOrder = sortingOrder,
                     .updateSorting = true,
                     .interruptInteract = interruptInteract,
                     .complete = WhileAlive([this, sticker] { LandedOnShelf(sticker); })});
}

float Shelf::GetPlacementHeight(float x) const {
    std::array<Hit, 1> surface;
    const LayerMask own = LayerMask::Only(objectCollider->Object().Layer());
    const size_t count =
        The<Physics>().HitsAlong({x, TopY() + topRaycastOffset}, {0, -1}, INFINITY, own, surface);
    return count ? surface.front().point.y : TopY();
}

void Shelf::LandedOnShelf(const Ref<Sticker>& sticker) {
    const Ref<SortingGroup> group = sticker->Object().Find<SortingGroup>();
    if (!group)
        Log::Error(fmt::format(
            "Incorrectly set up Sticker: {} is missing a SortingGroup component and will not sort correctly.",
            sticker->Name()));
    else if (std::ranges::find(onShelf, group) == onShelf.end())
        onShelf.push_back(group);
    sticker->Placed(WhileAlive([this] { SortShelf(); }));
}

void Shelf::SortShelf() {
    std::erase(onShelf, nullptr);
    int order = sortingOrder - int(onShelf.size());
    for (const Ref<SortingGroup>& item : onShelf) Place(*item, ++order);
}

void Shelf::Place(SortingGroup& item, int order) const {
    if (!sortingLayerName.empty()) item.SetSortingLayer(sortingLayerName);
    item.SetSortingOrder(order);
}

// What the scene has put there, behind all that comes later.
Routine Shelf::GetItemsOnShelf() {
    co_await NextFrame();
    if (!objectCollider) {
        Log::Warning(fmt::format("Attempting to get items on the {} shelf, but collider is not set", Name()));
        co_return;
    }
    const Box board = objectCollider->Bounds();
    const Vector2 centre = {board.centre.x, board.Max().y + detectionHeight / 2};
    int order = sortingOrder;
    for (const Hit& hit : The<Physics>().HitsInBox(centre, {board.Size().x, detectionHeight}, 0)) {
        SceneObject& object = hit.collider->Object();
        if (object.Place().Position().y < board.centre.y) continue;
        Ref<SortingGroup> item = object.Find<SortingGroup>();
        if (!item && object.Parent()) item = object.Parent()->Find<SortingGroup>();
        if (!item) continue;
        onShelf.push_back(item);
        Place(*item, --order);
    }
}

void Shelf::OnStickerInteracted(Sticker& sticker) {
    SandboxZone::OnStickerInteracted(sticker);
    if (!dynamic_cast<Stickers::ImmovableSticker*>(&sticker)) sticker.ExitZoneHold();
    Forget(sticker);
}

void Shelf::OnStickerDespawned(Sticker& sticker) {
    Forget(sticker);
    SandboxZone::OnStickerDespawned(sticker);
}

void Shelf::Forget(const Sticker& sticker) {
    std::erase_if(onShelf, [&](const Ref<SortingGroup>& item) {
        return !item || &item->Object() == &sticker.Object();
    });
}

void MultiShelf::OnStart() {
    for (const auto& child : Object().Children()) {
        if (!child->Find<PolygonCollider>()) continue;
        shelves.push_back(child->AddComponent<Shelf>());
        shelves.back()->Init(*this);
    }
}

static bool Overlap(const Box& a, const Box& b) {
    return std::abs(a.centre.x - b.centre.x) <= a.extents.x + b.extents.x &&
           std::abs(a.centre.y - b.centre.y) <= a.extents.y + b.extents.y;
}

bool MultiShelf::StickerOverlapsShelf(const Shelf& shelf, const Sticker& sticker) const {
    const auto above = [](const Sticker& below) {
        return below.Stacking() ? below.Stacking()->StickerAbove() : nullptr;
    };
    for (Ref<Sticker> each = above(sticker); each; each = above(*each))
        for (const Ref<Shelf>& other : shelves)
            if (other != &shelf && Overlap(each->Bounds(), other->ObjectCollider()->Bounds())) return true;
    return false;
}

}  // namespace Fenn::Sandbox::Zones

namespace Fenn::Sandbox {

void BoundedShelf::ActivateOnSticker() {
    if (!lastInteracted || !objectCollider) return;
    const Box item = lastInteracted->Bounds(), board = objectCollider->Bounds();
    if (item.Max().x <= board.Max().x && item.Min().x >= board.Min().x) Shelf::ActivateOnSticker();
}

}  // namespace Fenn::Sandbox
