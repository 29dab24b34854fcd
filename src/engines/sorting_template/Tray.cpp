/*
 * Sorts dragged items into the slots of trays. A drop reaches `Tray::OnDrop`, which checks the
 * item's kind, looks for a slot and hands the item to `TraySlot::Put`. The slot then keeps the
 * reference that makes it busy, until `Remove` or `ClearSlot` drops it. The conditions and the
 * selector at the end only read that state.
 */
#include "engines/sorting_template/Tray.h"

#include "activity_framework/base/Condition.h"
#include "activity_framework/stages/Stage.h"
#include "platform/motion/Tween.h"

namespace Olm_Core::Templates::Sorting {

void Item::OnWake() {
    SetInteractable(_defaultInteractionValue);
    Base::Operations::Start(_awakeOperation, Lifetime());
}

void Item::OnDrag(const Base::DragNDrop::SwipeInput& swipeInput) {
    Vector3 finger = ToWorld(swipeInput.EndPosition);
    if (_resetZPosition) finger.z = 0;
    // The item moves before the base class handles the drag, so the base handler already finds it
    // at the finger.
    Place().SetPosition(finger);
    BaseDraggableItem::OnDrag(swipeInput);
}

void Item::OnDrop(const Ref<IDroppable>& droppable) {
    SetInteractable(false);
    BaseDraggableItem::OnDrop(droppable);
}

void TraySlot::Put(Ref<Sorting::Item> newItem) {
    // The slot is busy from here on, before `_putOperation` starts, so whatever that operation
    // asks finds it taken.
    item = std::move(newItem);
    Base::Operations::Start(_putOperation, Lifetime());
    item->SetInteractable(false);
    if (_animationDuration > 0)
        MoveTo(item->Place(), Place().Position(), {.seconds = _animationDuration});
    else
        item->Place().SetPosition(Place().Position());
}

bool Tray::OnDrop(const Ref<IDraggable>& draggable) {
    const Ref<Item> item = draggable.As<Item>();
    // Something that is no `Item` is turned away without `_failDropOperation`; a wrong kind or the
    // lack of a free slot does start it.
    if (!item) return false;
    const Ref<TraySlot> slot = CanPutItem(*item) ? FindSlotFor(*item) : nullptr;
    if (slot)
        slot->Put(item);
    else
        Base::Operations::Start(_failDropOperation, Lifetime());
    return bool(slot);
}

Ref<TraySlot> Tray::FindSlotFor(const Item& item) const {
    for (const Ref<TraySlot>& slot : _slots) {
        if (!slot) continue;
        // The item's own `TraySlotId` only tells whether it is choosy, and the number looked for
        // is its kind: kind 3 with `TraySlotId` 7 goes to slot 3.
        if (item.TraySlotId() == Item::anySlot) {
            if (!slot->IsBusy()) return slot;
        } else if (slot->TraySlotId() == item.ItemId()) {
            // The first slot with the number decides: when it is busy, later ones with the same
            // number are not tried.
            return slot->IsBusy() ? nullptr : slot;
        }
    }
    return nullptr;
}

void Tray::DroppedSuccessfully(const Ref<IDraggable>&) {
    Base::Operations::Start(_onDropOperationSuccessfully, Lifetime());
}

void Tray::Remove(const Ref<IDraggable>& draggable) {
    const Ref<Item> item = draggable.As<Item>();
    for (const Ref<TraySlot>& slot : _slots)
        if (item && slot && slot->GetItem() == item) slot->ClearSlot();
}

bool Tray::CanPutItem(const Item& item) const {
    return std::ranges::find(_itemsAllowToPut, item.ItemId()) != _itemsAllowToPut.end();
}

bool Tray::IsFull() const {
    // A missing slot counts as taken, and a tray without slots is full.
    return std::ranges::all_of(_slots, [](const auto& slot) { return !slot || slot->IsBusy(); });
}

class AllTraysAreFullCondition : public Base::Conditions::Condition {
    // Trays are collected only here, so one added later is not seen until the next `Init`. Without
    // a stage the list stays empty, and `IsMet` is true.
    void Init() override {
        _trays.clear();
        if (const auto& stage = _stageProvider->CurrentStage()) _trays = stage->Object().FindAllBelow<Tray>();
    }
    bool IsMet() override {
        return std::ranges::all_of(_trays, [](const auto& tray) { return !tray || tray->IsFull(); });
    }

    Service<Base::Stages::StageProvider> _stageProvider;
    std::vector<Ref<Tray>> _trays;

    BOOST_DESCRIBE_CLASS(AllTraysAreFullCondition, (Condition), (), (), (_stageProvider))
};

class IsTraySlotBusyCondition : public Base::Conditions::Condition {
    bool IsMet() override { return _traySlot && _traySlot->IsBusy(); }

    Ref<TraySlot> _traySlot;
    BOOST_DESCRIBE_CLASS(IsTraySlotBusyCondition, (Condition), (), (), (_traySlot))
};

class GetTraySlotItemTarget : public Base::Selectors::TargetSelector {
    Ref<Transform> GetTarget() override {
        return _traySlot && _traySlot->IsBusy() ? &_traySlot->GetItem()->Place() : nullptr;
    }

    Ref<TraySlot> _traySlot;
    BOOST_DESCRIBE_CLASS(GetTraySlotItemTarget, (TargetSelector), (), (), (_traySlot))
};

PLATFORM_REGISTER(Item, TraySlot, Tray, AllTraysAreFullCondition, IsTraySlotBusyCondition,
                  GetTraySlotItemTarget)

}  // namespace Olm_Core::Templates::Sorting
