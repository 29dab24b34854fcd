#include "engines/sandbox_template/StickerZones.h"

#include "engines/sandbox_template/StickersPool.h"

PLATFORM_REGISTER(Olm_Core::Templates::Sandbox::StickerTriggerZone)
PLATFORM_REGISTER(Olm_Core::Templates::Sandbox::StickerDropZone)

namespace Olm_Core::Templates::Sandbox {

static bool RemoveFirst(std::vector<Ref<Sticker>>& stickers, const Ref<Sticker>& sticker) {
    const auto found = std::ranges::find(stickers, sticker);
    if (!sticker || found == stickers.end()) return false;
    stickers.erase(found);
    return true;
}

bool BaseStickerZone::CaresFor(const Sticker& sticker) const {
    return _canAllStickersInteract ||
           std::ranges::find(_canStickersToInteract, sticker.Id()) != _canStickersToInteract.end();
}

void BaseStickerZone::ProcessTriggerEnter(Collider& other) {
    const auto sticker = other.Object().Find<Sticker>();
    if (!sticker || !CaresFor(*sticker)) return;
    if (_additionalTrackCondition && !_additionalTrackCondition->IsMet()) return;
    ClearDestroyedStickers(_stickersInZone);
    _lastStickerEnter = sticker;
    _stickersInZone.push_back(sticker);
    ProcessStickerEnter(*sticker);
}

void BaseStickerZone::ProcessTriggerExit(Collider& other) {
    const auto sticker = other.Object().Find<Sticker>();
    if (!RemoveFirst(_stickersInZone, sticker)) return;
    _lastStickerExit = sticker;
    ProcessStickerExit(*sticker);
}

void StickerDropZone::Init(Service<Base::DragNDrop::DragNDropController> dragNDropController) {
    Hear(dragNDropController->DragStarted(),
         [this](const Ref<IDraggable>&) { _lastDroppedSticker = nullptr; });
}

const std::vector<Ref<Sticker>>& StickerDropZone::DroppedStickers() {
    ClearDestroyedStickers(_droppedStickers);
    return _droppedStickers;
}

bool StickerDropZone::OnDrop(const Ref<IDraggable>& target) {
    const auto sticker = target.As<Sticker>();
    if (!ZoneActive() || !sticker) return false;
    _trackingDropSticker = sticker;
    if (!CaresFor(*sticker) || (_additionalDropCondition && !_additionalDropCondition->IsMet())) {
        Play(_onStickerFailDropOperation);
        return false;
    }
    _lastDroppedSticker = sticker;
    Play(_onStickerDroppedOperation);
    return true;
}

void StickerDropZone::DroppedSuccessfully(const Ref<IDraggable>& target) {
    if (const auto sticker = target.As<Sticker>()) _droppedStickers.push_back(sticker);
    Play(_onDropSuccessfullyOperation);
}

void StickerDropZone::Remove(const Ref<IDraggable>& toRemove) {
    if (const auto sticker = toRemove.As<Sticker>()) {
        RemoveFirst(_droppedStickers, sticker);
        _lastRemovedSticker = sticker;
    }
    Play(_onRemoveStickerOperation);
}

}  // namespace Olm_Core::Templates::Sandbox
