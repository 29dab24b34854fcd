#include "sticker_sandbox/zones/CharacterItemSnapZone.h"

PLATFORM_REGISTER(Varrow::Tindle::CharacterItemSnapZone::Attachment)
PLATFORM_REGISTER(Varrow::Tindle::CharacterItemSnapZone)

namespace Varrow::Tindle {

void CharacterItemSnapZone::OnEnable() {
    SnapToZone::OnEnable();
    parentSticker = false;  // the item moves along with its slot
}

void CharacterItemSnapZone::SnapSticker(Arrival arrival) {
    if (!CheckInteractable() || FarFromZone()) return;
    DropAll();
    SnapToZone::SnapSticker(arrival);
}

// Beside the character, or the wagon that it rides in. Before its belly it would look as if it were worn.
Vector3 CharacterItemSnapZone::DropPlace() const {
    Vector3 feet = Place().Position();
    for (const SceneObject* object = &Object(); object; object = object->Parent())
        if (object->Find<SortingGroup>()) feet = object->Place().Position();
    const bool isLeft = feet.x < Camera::Main()->Place().Position().x;
    return feet + Vector3(isLeft ? 2 : -2, -0.5f, 0);
}

void CharacterItemSnapZone::DropAll() {
    for (ZoneSlot& slot : slots) {
        const Ref<Sticker> item = slot.FilledBy();
        if (!item) continue;
        ClearSlot(slot, *item);
        item->Place().SetPosition(DropPlace());
        item->CarrierGone();
    }
}

void CharacterItemSnapZone::Take(ZoneSlot& slot, Sticker::Snap snap) {
    initialStickerScale = lastInteracted->Place().LocalScale();
    SnapToZone::Take(slot, std::move(snap));
}

void CharacterItemSnapZone::SnapComplete(ZoneSlot& slot) {
    SnapToZone::SnapComplete(slot);
    const Ref<Sticker> item = slot.FilledBy();
    if (!item) return;
    item->Object().SetParent(&slot.SlotPosition()->Object());
    Wear(*item);
}

void CharacterItemSnapZone::Wear(Sticker& item) {
    for (const Attachment& attachment : attachments) {
        const Ref<SceneObject>& visual = attachment.VisualToEnable();
        if (!visual) continue;
        const bool isWorn = attachment.Data() == item.Data();
        visual->SetActive(isWorn);
        if (!isWorn) continue;
        item.Place().SetLocalScale(visual->Place().LocalScale());
        item.Place().SetPosition(visual->Place().Position());
        item.Place().SetRotation(visual->Place().Rotation());
    }
    SetStickerState(item, false);
}

void CharacterItemSnapZone::ClearSlot(ZoneSlot& slot, Sticker& item) {
    SnapToZone::ClearSlot(slot, item);
    SetStickerState(item, true);
    item.ReturnToStickerParent();
    item.Place().SetLocalScale(initialStickerScale);
    for (const Attachment& attachment : attachments)
        if (attachment.VisualToEnable()) attachment.VisualToEnable()->SetActive(false);
}

// Its shadow may be switched off for a moment, and must not come back alone.
void CharacterItemSnapZone::SetStickerState(const Sticker& sticker, bool visible) {
    for (const Ref<SpriteRenderer>& picture :
         sticker.Object().FindAllBelow<SpriteRenderer>(Inactive::Included))
        picture->SetColour(picture->GetColour().WithAlpha(visible ? 1.0f : 0.0f));
}

}  // namespace Varrow::Tindle
