#include "activity_framework/drag_n_drop/DragNDropController.h"

#include "activity_framework/drag_n_drop/BaseDraggableItem.h"

namespace Olm_Core::Templates::Base::DragNDrop {

static const SwipeInput noInput = {.EmptyInput = true};

void DragNDropController::Construct(OptionalService<EnvCore::Input::InputReader> inputReader) {
    if (!inputReader) return;
    _inputReader = inputReader;
    Hear(inputReader->Pressed(), &DragNDropController::Press);
    Hear(inputReader->Dragged(), &DragNDropController::Drag);
    Hear(inputReader->Released(), &DragNDropController::Release);
}

Vector2 DragNDropController::ToWorld(Vector2 screen) const {
    return _cameraProvider->GetCameraController()->Camera()->ScreenToWorld(screen).XY();
}

template <class T, class Fits>
Ref<T> DragNDropController::FindAt(Vector2 point, Fits fits) {
    The<Physics>().HitsAt(point, _interactionLayerMask, _raycastHits);
    for (const Hit& hit : _raycastHits) {
        const Ref<T> found = hit ? hit.collider->Object().Find<T>() : Ref<T>();
        if (found && fits(*found)) return found;
    }
    return {};
}

void DragNDropController::Press(const SwipeInput& swipeInput) {
    Ref<IDraggable> item;
    if (!_inputReader->UIPressed())
        item = FindAt<IDraggable>(ToWorld(swipeInput.StartPosition),
                                  [](const IDraggable& found) { return found.Interactable(); });
    FailDragging();
    if (item) Select(item, swipeInput);
}

void DragNDropController::AssignDraggableItem(const Ref<IDraggable>& draggable) {
    if (draggable != _selectedItem && draggable) FailDragging();
    if (_inputReader) _inputReader->Hold(draggable.As<BaseDraggableItem>());
    Select(draggable, noInput);
}

void DragNDropController::Select(const Ref<IDraggable>& item, const SwipeInput& swipeInput) {
    _selectedItem = item;
    if (item) item->OnDragStart(swipeInput);
    dragStarted.Raise(item);
}

// What does not come along, as a runner's lanes, is in nobody's hand: there a thumb may rest.
void DragNDropController::Drag(const SwipeInput& swipeInput) {
    _inputReader->Hold(_selectedItem.As<BaseDraggableItem>());
    ManualDrag(swipeInput);
}

void DragNDropController::ManualDrag(const SwipeInput& swipeInput) {
    const Ref<IDraggable> item = _selectedItem;
    if (!item) return;
    item->OnDrag(swipeInput);
    dragged.Raise(item);
}

void DragNDropController::Release(const SwipeInput& swipeInput) {
    if (_selectedItem) DropAt(ToWorld(swipeInput.EndPosition), swipeInput);
}

void DragNDropController::ForceDropItem() {
    if (_selectedItem) DropAt(_selectedItem.As<Component>()->Place().Position().XY(), noInput);
}

void DragNDropController::DropAt(Vector2 point, const SwipeInput& swipeInput) {
    const Ref<IDraggable> item = _selectedItem;
    EndDrag(FindAt<IDroppable>(point, [&](IDroppable& found) { return found.OnDrop(item); }), swipeInput);
}

void DragNDropController::FailDragging() { EndDrag({}, noInput); }

// Without a place the drop has failed.
static void TellEnd(const Ref<IDraggable>& item, const Ref<IDroppable>& place, const SwipeInput& swipeInput) {
    if (place) {
        item->OnDrop(place);
        place->DroppedSuccessfully(item);
    } else {
        item->OnFailDrop();
    }
    item->OnDragEnded(swipeInput);
}

void DragNDropController::EndDrag(const Ref<IDroppable>& place, const SwipeInput& swipeInput) {
    const Ref<IDraggable> item = _selectedItem;
    if (!item || item == _endingItem) return;
    _endingItem = item;
    try {
        TellEnd(item, place, swipeInput);
    } catch (...) {
        Log::CurrentException("A thing was not put down properly");
    }
    dragFinished.Raise(item);
    _endingItem = nullptr;
    if (_selectedItem == item) _selectedItem = nullptr;
}

class DragNDropInstaller : public Installer {
    void InstallBindings(Container& container) override {
        container.Bind<DragNDropController>().Instance(_dragNDropController);
    }

    Ref<DragNDropController> _dragNDropController;

    BOOST_DESCRIBE_CLASS(DragNDropInstaller, (Installer), (), (), (_dragNDropController))
};

PLATFORM_REGISTER(DragNDropController, DragNDropInstaller)

}  // namespace Olm_Core::Templates::Base::DragNDrop
