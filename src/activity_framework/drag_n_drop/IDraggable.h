#pragma once

#include "core/app/ITouchable.h"
#include "presentation/input/SwipeInput.h"

namespace Olm_Core::Templates::Base::Interaction {

class IInteractable : public Fenn::Foundation::ITouchable {
public:
    virtual void SetInteractable(bool on) = 0;
};

}  // namespace Olm_Core::Templates::Base::Interaction

namespace Olm_Core::Templates::Base::DragNDrop {

using EnvCore::Input::Gestures::SwipeInput;

class IDroppable;

// What a finger can take along. While it is not interactable, fingers pass through it.
//
// The input is an empty one where no finger has a part in it.
class IDraggable : public Interaction::IInteractable {
public:
    virtual void OnDragStart(const SwipeInput& swipeInput) = 0;
    virtual void OnDrag(const SwipeInput& swipeInput) = 0;
    virtual void OnDragEnded(const SwipeInput& swipeInput) = 0;  // behind one of the two below
    virtual void OnDrop(const Ref<IDroppable>& dropPlace) = 0;   // which has accepted it
    virtual void OnFailDrop() = 0;
};

// A place to let something go.
class IDroppable {
public:
    virtual ~IDroppable() = default;
    virtual bool OnDrop(const Ref<IDraggable>& target) = 0;  // whether it accepts it
    virtual void DroppedSuccessfully(const Ref<IDraggable>& target) = 0;
    virtual void Remove(const Ref<IDraggable>& toRemove) = 0;
};

}  // namespace Olm_Core::Templates::Base::DragNDrop
