/*
 * Turns drags into lane changes for PlayerMovement. While the finger moves, the lane under it is
 * applied at once; when it lets go, a flick is tried first and the lane it was dropped on comes
 * second.
 */
#include "engines/runner_template/LaneSwitchDragHandler.h"

#include "engines/runner_template/Lane.h"
#include "platform/ui/EventSystem.h"

PLATFORM_REGISTER(Olm_Core::Templates::Runner::LaneSwitchDragHandler)

namespace Olm_Core::Templates::Runner {

using Base::DragNDrop::IDroppable;

void LaneSwitchDragHandler::OnDragStart(const SwipeInput&) {
    _way = {};
    _switchedWhileDragging = false;
}

void LaneSwitchDragHandler::OnDrag(const SwipeInput& swipeInput) {
    _way = swipeInput.EndPosition - swipeInput.StartPosition;
    const Ref<Camera> camera = _cameraProvider->GetCameraController()->Camera();
    The<Physics>().HitsAt(camera->ScreenToWorld(swipeInput.EndPosition).XY(), _interactionLayerMask,
                          _raycastHits);
    for (const Hit& hit : _raycastHits) {
        const auto lane = hit ? hit.collider->Object().Find<IDroppable>().As<Lane>() : Ref<Lane>();
        if (!lane) continue;
        const int32_t before = _playerMovement->CurrentLane();
        _playerMovement->SetLane(lane->Index());
        // Asking for a lane need not change it, since the runner may be inactive or there already.
        // Only a real change rules out a flick afterwards.
        if (_playerMovement->CurrentLane() != before) _switchedWhileDragging = true;
        return;
    }
}

void LaneSwitchDragHandler::OnDrop(const Ref<IDroppable>& dropPlace) {
    if (Flick()) return;
    if (const auto lane = dropPlace.As<Lane>()) _playerMovement->SetLane(lane->Index());
}

bool LaneSwitchDragHandler::Flick() {
    const float height = std::abs(_way.y);
    // The way must be at least as tall as it is wide: 30 across and 50 up moves one lane up, 50
    // across and 30 up does nothing.
    if (_switchedWhileDragging || height < EventSystem::DragThreshold() || height < std::abs(_way.x))
        return false;
    _way.y > 0 ? _playerMovement->MoveUp() : _playerMovement->MoveDown();
    return true;
}

}  // namespace Olm_Core::Templates::Runner
