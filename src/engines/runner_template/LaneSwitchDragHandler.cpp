#include "engines/runner_template/LaneSwitchDragHandler.h"

#include "engines/runner_template/Lane.h"

PLATFORM_REGISTER(Olm_Core::Templates::Runner::LaneSwitchDragHandler)

namespace Olm_Core::Templates::Runner {

using Base::DragNDrop::IDroppable;

void LaneSwitchDragHandler::OnDragStart(const SwipeInput&) {
    _swipeHeight = 0;
    _switchedWhileDragging = false;
}

void LaneSwitchDragHandler::OnDrag(const SwipeInput& swipeInput) {
    _swipeHeight = swipeInput.SwipeDirection.y;
    const Ref<Camera> camera = _cameraProvider->GetCameraController()->Camera();
    The<Physics>().HitsAt(camera->ScreenToWorld(swipeInput.EndPosition).XY(), _interactionLayerMask,
                          _raycastHits);
    for (const Hit& hit : _raycastHits) {
        const auto lane = hit ? hit.collider->Object().Find<IDroppable>().As<Lane>() : Ref<Lane>();
        if (!lane) continue;
        const int32_t before = _playerMovement->CurrentLane();
        _playerMovement->SetLane(lane->Index());
        if (_playerMovement->CurrentLane() != before) _switchedWhileDragging = true;
        return;
    }
}

void LaneSwitchDragHandler::OnDrop(const Ref<IDroppable>& dropPlace) {
    if (Flick()) return;
    if (const auto lane = dropPlace.As<Lane>()) _playerMovement->SetLane(lane->Index());
}

bool LaneSwitchDragHandler::Flick() {
    if (_switchedWhileDragging || _swipeHeight == 0) return false;
    _swipeHeight > 0 ? _playerMovement->MoveUp() : _playerMovement->MoveDown();
    return true;
}

}  // namespace Olm_Core::Templates::Runner
