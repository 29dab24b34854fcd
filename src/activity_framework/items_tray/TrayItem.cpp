#include "activity_framework/items_tray/TrayItem.h"

#include "platform/drawing/Screen.h"

namespace Olm_Core::Templates::Base::ItemsTray {

using DragNDrop::IDraggable;

Ref<TrayItem> TrayItem::Init(const Item& item, const Ref<ItemsTrayWindow>& parentWindow) {
    data = item;
    _window = parentWindow;
    if (!data.icon) Log::Error(fmt::format("The tray has no picture of {}", data.id));
    if (!_image) _image = Object().Find<Image>();
    for (const auto& image : {_image, _shadow})
        if (image) image->SetSprite(data.icon);
    return this;
}

void TrayItem::OnPointerDown(PointerEvent&) {
    _isDragging = false;
    dragged = nullptr;
    pressed.Raise(*this);
}

// One thing for each opening, and only from the picture that was pressed last.
Ref<SceneObject> TrayItem::Spawn() {
    if (_window->CurrentSpawnedTrayItem() || _window->CurrentItemId() != data.id) return {};
    const Ref<SceneObject> object = _spawnItemFactory->Spawn(data.id);
    if (!object) return {};
    _window->SetCurrentSpawnedTrayItem(this);
    for (const auto& image : {_image, _shadow})
        if (image) image->SetColour(image->GetColour().WithAlpha(0));
    return object;
}

// Of several fingers on the tray, the one that pulls gets its thing.
void TrayItem::OnDrag(PointerEvent& event) {
    finger = event.position;
    if (_isDragging || (_inputReader && _inputReader->PressedOn<TrayItem>() != this)) return;
    _isDragging = true;
    pressed.Raise(*this);
    _spawnedObject = Spawn();
    if (_useDragNDrop && _spawnedObject) Detach(HandOver());
}

// It wakes out of sight, and is under the finger in the next frame.
Task<> TrayItem::HandOver() {
    Transform& place = _spawnedObject->Place();
    place.SetPosition(place.Position() + Vector3(0, 100, 0));
    co_await NextFrame(Lifetime());
    GiveToFinger();
}

// What cannot be dragged stays with this picture until the finger is lifted.
void TrayItem::GiveToFinger() {
    const auto item = _spawnedObject ? _spawnedObject->Find<IDraggable>() : Ref<IDraggable>();
    if (!item) return;
    PutUnderFinger(_spawnedObject->Place());
    _spawnedObject = nullptr;
    dragged = item;
    _dragNDropController->AssignDraggableItem(item);
    spawned.Raise(*this);
}

void TrayItem::PutUnderFinger(Transform& place) const {
    place.SetPosition(_cameraController->Camera()->ScreenToWorld(finger));
}

void TrayItem::OnPointerUp(PointerEvent& event) {
    if (std::exchange(_isDragging, false)) {
        event.position.y = std::max(event.position.y, MinY * The<Screen>().Scale());
        finger = event.position;
        LetGo();
    } else {
        _spawnedObject = Spawn();
    }
    if (std::exchange(_spawnedObject, nullptr)) spawned.Raise(*this);
}

// The drag controller follows one finger, and has heard of its lift before. What it still holds by now was
// let go before it was handed over, or by another finger.
void TrayItem::LetGo() {
    if (_useDragNDrop) GiveToFinger();
    if (_spawnedObject) PutUnderFinger(_spawnedObject->Place());
    if (!dragged || dragged != _dragNDropController->SelectedItem()) return;
    PutUnderFinger(dragged.As<Component>()->Place());
    _dragNDropController->ForceDropItem();
}

PLATFORM_REGISTER(TrayItem)

}  // namespace Olm_Core::Templates::Base::ItemsTray
