#pragma once

#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "activity_framework/items_tray/ItemsTrayWindow.h"
#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"

namespace Olm_Core::Templates::Base::ItemsTray {

// A picture in the tray. A tap puts its thing where the factory puts it; a pull takes it out with the finger.
class TrayItem : public Behaviour, public IPointerDown, public IPointerUp, public IDrag {
public:
    using Item = ItemsTrayWindow::Item;

    Listeners<TrayItem&> OnSpawned() { return Listeners(spawned); }
    Listeners<TrayItem&> OnPressed() { return Listeners(pressed); }
    const Item& Data() const { return data; }

    virtual Ref<TrayItem> Init(const Item& item, const Ref<ItemsTrayWindow>& parentWindow);
    virtual void Dispose() { Object().Destroy(); }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    // Pixels of a screen 800 high. What is let go lower would be hard to reach.
    static constexpr float MinY = 100;

    Ref<SceneObject> Spawn();
    Task<> HandOver();
    void GiveToFinger();
    void LetGo();
    void PutUnderFinger(Transform& place) const;

    Ref<Image> _image;  // none: the one on its own object
    Ref<Image> _shadow;
    bool _useDragNDrop = true;
    Service<Factories::SpawnItemFactory> _spawnItemFactory;
    Service<EnvCore::CameraControl::ICameraController> _cameraController;
    Service<DragNDrop::DragNDropController> _dragNDropController;
    OptionalService<EnvCore::Input::InputReader> _inputReader;

    Item data;
    Ref<ItemsTrayWindow> _window;
    bool _isDragging = false;
    Vector2 finger;                      // pixels
    Ref<SceneObject> _spawnedObject;     // taken out, and not yet in anybody's hands
    Ref<DragNDrop::IDraggable> dragged;  // what the drag controller has got from here
    Signal<TrayItem&> spawned, pressed;

    BOOST_DESCRIBE_CLASS(TrayItem, (Behaviour), (), (),
                         (_image, _shadow, _useDragNDrop, _spawnItemFactory, _cameraController,
                          _dragNDropController, _inputReader))
};

}  // namespace Olm_Core::Templates::Base::ItemsTray
