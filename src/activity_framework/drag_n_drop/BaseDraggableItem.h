/*
 * Turns the phases of a drag into operations set in the scene data. The handlers only start them
 * and do not wait, a failure is logged and not thrown, and a phase without an operation does
 * nothing. A derived class that overrides a handler must call the one here as well, or the
 * operation of that phase is not played.
 */
#pragma once

#include "activity_framework/base/Operation.h"
#include "activity_framework/drag_n_drop/IDraggable.h"
#include "presentation/camera/ICameraController.h"

namespace Olm_Core::Templates::Base::DragNDrop {

// Plays an operation in each phase of a drag. Those who derive from it move.
class BaseDraggableItem : public Behaviour, public IDraggable {
public:
    bool Interactable() const override { return _interactable; }
    // Only stored: the handlers below do not look at it, so it takes effect through whoever asks
    // Interactable().
    void SetInteractable(bool on) override { _interactable = on; }

    void OnDragStart(const SwipeInput&) override { Play(_onDragStartOperation); }
    // Moves can come faster than the operation ends: if it takes half a second at 60 moves a
    // second, the first starts it and about the next 30 are ignored.
    void OnDrag(const SwipeInput&) override { _dragRun.Start(_onDragOperation, Lifetime()); }
    void OnDragEnded(const SwipeInput&) override { Play(_onDragEnededOperation); }
    void OnDrop(const Ref<IDroppable>&) override { Play(_onDropOperation); }
    void OnFailDrop() override { Play(_onDropFailOperation); }

protected:
    BaseDraggableItem() = default;

    // Goes by the camera as it is at the call, so one screen point can give different places once
    // the camera has moved.
    Vector3 ToWorld(Vector2 screen) const { return _cameraController->Camera()->ScreenToWorld(screen); }

    Service<EnvCore::CameraControl::ICameraController> _cameraController;

private:
    // Runs started here may overlap, unlike those of OnDrag: a phase that comes again while its
    // operation is still running starts it once more.
    void Play(const Ref<Operations::Operation>& operation) { Operations::Start(operation, Lifetime()); }

    Ref<Operations::Operation> _onDragStartOperation;
    Ref<Operations::Operation> _onDragOperation;  // once at a time, however many moves come
    Ref<Operations::Operation> _onDropOperation;
    Ref<Operations::Operation> _onDropFailOperation;
    Ref<Operations::Operation> _onDragEnededOperation;
    Operations::SoleRun _dragRun;
    bool _interactable = true;

    BOOST_DESCRIBE_CLASS(BaseDraggableItem, (Behaviour), (SetInteractable), (_cameraController),
                         (_onDragStartOperation, _onDragOperation, _onDropOperation, _onDropFailOperation,
                          _onDragEnededOperation))
};

}  // namespace Olm_Core::Templates::Base::DragNDrop
