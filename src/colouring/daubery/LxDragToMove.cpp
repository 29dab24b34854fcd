/*
 * Moves its object by the world distance between the pointer's present and previous screen places,
 * using only x and y; without a main camera the drag does nothing.
 */
#include "colouring/daubery/LxDragToMove.h"

#include "colouring/daubery/LxTapEvent.h"

PLATFORM_REGISTER(Daubery::LxDragToMove)
PLATFORM_REGISTER(Daubery::LxTapEvent)

namespace Daubery {

void LxDragToMove::OnDrag(PointerEvent& event) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    const Vector3 way =
        camera->ScreenToWorld(event.position) - camera->ScreenToWorld(event.position - event.delta);
    Place().SetPosition(Place().Position() + Vector3(way.XY()));
}

}  // namespace Daubery
