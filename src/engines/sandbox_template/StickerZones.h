#pragma once

#include "activity_framework/base/Condition.h"
#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "activity_framework/zones/BaseZone.h"
#include "engines/sandbox_template/Sticker.h"

namespace Olm_Core::Templates::Sandbox {

// An area that knows the stickers in it, as far as it cares for them.
class BaseStickerZone : public Base::Zones::BaseZone {
public:
    const Ref<Sticker>& LastStickerEnter() const { return _lastStickerEnter; }
    const Ref<Sticker>& LastStickerExit() const { return _lastStickerExit; }

protected:
    bool CaresFor(const Sticker& sticker) const;
    virtual void ProcessStickerEnter(Sticker&) {}
    virtual void ProcessStickerExit(Sticker&) {}

private:
    void ProcessTriggerEnter(Collider& other) override;
    void ProcessTriggerExit(Collider& other) override;

    Ref<Base::Conditions::Condition> _additionalTrackCondition;
    std::vector<int32_t> _canStickersToInteract;  // ids
    bool _canAllStickersInteract = false;
    Ref<Sticker> _lastStickerEnter;
    Ref<Sticker> _lastStickerExit;
    std::vector<Ref<Sticker>> _stickersInZone;

    BOOST_DESCRIBE_CLASS(BaseStickerZone, (Base::Zones::BaseZone), (), (),
                         (_additionalTrackCondition, _canStickersToInteract, _canAllStickersInteract))
};

class StickerTriggerZone : public BaseStickerZone {
protected:
    void Play(const Ref<Base::Operations::Operation>& operation) {
        Base::Operations::Start(operation, Lifetime());
    }

private:
    void ProcessStickerEnter(Sticker&) override { Play(_stickerEnter); }
    void ProcessStickerExit(Sticker&) override { Play(_stickerExit); }

    Ref<Base::Operations::Operation> _stickerEnter;
    Ref<Base::Operations::Operation> _stickerExit;

    BOOST_DESCRIBE_CLASS(StickerTriggerZone, (BaseStickerZone), (), (), (_stickerEnter, _stickerExit))
};

// Where stickers can be put, and stay until they are picked up again. What it remembers of each event is
// there for the operations and conditions that belong to it.
class StickerDropZone : public StickerTriggerZone, public Base::DragNDrop::IDroppable {
public:
    using IDraggable = Base::DragNDrop::IDraggable;

    const std::vector<Ref<Sticker>>& DroppedStickers();  // in the order in which they came
    const Ref<Sticker>& TrackingDropSticker() const { return _trackingDropSticker; }  // offered last
    const Ref<Sticker>& LastDroppedSticker() const { return _lastDroppedSticker; }    // until the next drag
    const Ref<Sticker>& LastRemovedSticker() const { return _lastRemovedSticker; }

    bool OnDrop(const Ref<IDraggable>& target) override;
    void DroppedSuccessfully(const Ref<IDraggable>& target) override;
    void Remove(const Ref<IDraggable>& toRemove) override;

private:
    void Init(Service<Base::DragNDrop::DragNDropController> dragNDropController);

    Ref<Base::Conditions::Condition> _additionalDropCondition;
    Ref<Base::Operations::Operation> _onStickerDroppedOperation;
    Ref<Base::Operations::Operation> _onStickerFailDropOperation;
    Ref<Base::Operations::Operation> _onDropSuccessfullyOperation;
    Ref<Base::Operations::Operation> _onRemoveStickerOperation;
    std::vector<Ref<Sticker>> _droppedStickers;
    Ref<Sticker> _lastDroppedSticker;
    Ref<Sticker> _lastRemovedSticker;
    Ref<Sticker> _trackingDropSticker;

    BOOST_DESCRIBE_CLASS(StickerDropZone, (StickerTriggerZone), (), (),
                         (_additionalDropCondition, _onStickerDroppedOperation, _onStickerFailDropOperation,
                          _onDropSuccessfullyOperation, _onRemoveStickerOperation, Init))
};

}  // namespace Olm_Core::Templates::Sandbox
