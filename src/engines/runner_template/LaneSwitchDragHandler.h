#pragma once

#include "activity_framework/drag_n_drop/IDraggable.h"
#include "engines/runner_template/PlayerMovement.h"
#include "platform/physics/Physics.h"
#include "presentation/camera/CameraProvider.h"

namespace Olm_Core::Templates::Runner {

using Base::DragNDrop::SwipeInput;

// The runner follows a finger from lane to lane. A flick up or down that has not led it anywhere moves it by
// one; a finger that only rests or slips sideways does not.
class LaneSwitchDragHandler : public Behaviour, public Base::DragNDrop::IDraggable {
public:
    bool Interactable() const override { return _interactable; }
    void SetInteractable(bool on) override { _interactable = on; }

    void OnDragStart(const SwipeInput& swipeInput) override;
    void OnDrag(const SwipeInput& swipeInput) override;
    void OnDragEnded(const SwipeInput&) override {}
    void OnDrop(const Ref<Base::DragNDrop::IDroppable>& dropPlace) override;
    void OnFailDrop() override { Flick(); }

private:
    bool Flick();  // whether there was one

    bool _interactable = true;
    LayerMask _interactionLayerMask;  // of the lanes
    Ref<PlayerMovement> _playerMovement;
    Service<EnvCore::CameraControl::CameraProvider> _cameraProvider;
    Vector2 _way;  // of the finger, from its press; pixels
    bool _switchedWhileDragging = false;
    std::array<Hit, 10> _raycastHits;

    BOOST_DESCRIBE_CLASS(LaneSwitchDragHandler, (Behaviour), (SetInteractable), (),
                         (_interactable, _interactionLayerMask, _playerMovement, _cameraProvider))
};

}  // namespace Olm_Core::Templates::Runner
