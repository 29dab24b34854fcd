/*
 * Declares what is dragged, the slot that holds it and the tray that chooses the slot. An item
 * carries its kind, a tray lists the kinds it takes, and a slot is busy exactly while it holds a
 * reference to an item.
 */
#pragma once

#include "activity_framework/drag_n_drop/BaseDraggableItem.h"

// Things of several kinds that belong on trays, put together from data.

namespace Olm_Core::Templates::Sorting {

using Base::DragNDrop::IDraggable;
using Base::DragNDrop::IDroppable;
using Base::Operations::Operation;

class Item : public Base::DragNDrop::BaseDraggableItem {
public:
    static constexpr int32_t anySlot = -1;

    int32_t ItemId() const { return _itemId; }
    // Compared with `anySlot` only; any other value sends the item to the slot numbered
    // `ItemId()`.
    int32_t TraySlotId() const { return traySlotId; }

    void OnWake() override;
    void OnDrag(const Base::DragNDrop::SwipeInput& swipeInput) override;
    void OnDrop(const Ref<IDroppable>& droppable) override;

private:
    int32_t _itemId = 0;           // its kind
    int32_t traySlotId = anySlot;  // else it wants the slot that is numbered like its kind
    bool _defaultInteractionValue = true;
    bool _resetZPosition = false;
    Ref<Operation> _awakeOperation;

    BOOST_DESCRIBE_CLASS(Item, (BaseDraggableItem), (), (),
                         (_itemId, traySlotId, _defaultInteractionValue, _resetZPosition, _awakeOperation))
};

class TraySlot : public Behaviour {
public:
    int32_t TraySlotId() const { return _traySlotId; }
    // This refers to the slot's own field, so it turns null with `ClearSlot`; copy it to keep the
    // item.
    const Ref<Sorting::Item>& GetItem() const { return item; }

    void Put(Ref<Sorting::Item> newItem);
    bool IsBusy() const { return bool(item); }
    // Drops the reference and nothing else: the item is neither moved nor made interactable again.
    void ClearSlot() { item = nullptr; }

    void OnWake() override { Base::Operations::Start(_awakeOperation, Lifetime()); }

private:
    Ref<Sorting::Item> item;
    // 0 or less puts the item in place at once, without a tween.
    float _animationDuration = 0.2f;  // seconds
    int32_t _traySlotId = 0;
    Ref<Operation> _putOperation;
    Ref<Operation> _awakeOperation;

    BOOST_DESCRIBE_CLASS(TraySlot, (Behaviour), (ClearSlot), (),
                         (_animationDuration, _traySlotId, _putOperation, _awakeOperation))
};

class Tray : public Behaviour, public IDroppable {
public:
    // True when a slot has taken the item.
    bool OnDrop(const Ref<IDraggable>& draggable) override;
    void DroppedSuccessfully(const Ref<IDraggable>& draggable) override;
    void Remove(const Ref<IDraggable>& draggable) override;

    bool CanPutItem(const Item& item) const;
    bool IsFull() const;

    void OnWake() override { Base::Operations::Start(_awakeOperation, Lifetime()); }

private:
    Ref<TraySlot> FindSlotFor(const Item& item) const;  // a free one, or none

    // Searched in this order, so an item that takes any slot gets the first free one; null entries
    // are skipped.
    std::vector<Ref<TraySlot>> _slots;
    // An empty list lets no item in.
    std::vector<int32_t> _itemsAllowToPut;  // kinds
    Ref<Operation> _awakeOperation;
    Ref<Operation> _failDropOperation;
    Ref<Operation> _onDropOperationSuccessfully;

    BOOST_DESCRIBE_CLASS(Tray, (Behaviour), (), (),
                         (_slots, _itemsAllowToPut, _awakeOperation, _failDropOperation,
                          _onDropOperationSuccessfully))
};

}  // namespace Olm_Core::Templates::Sorting
