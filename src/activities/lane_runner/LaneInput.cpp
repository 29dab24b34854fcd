/*
 * Maps a touched screen point into the world and raises the name of the lane whose collider
 * contains it.
 */
#include "activities/lane_runner/LaneInput.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::LaneInput)

namespace Fenn::EndlessRunner {

void LaneInput::OnEnable() {
    HearWhileEnabled(inputReader->Pressed(), &LaneInput::OnPressed);
    HearWhileEnabled(inputReader->Dragged(), &LaneInput::OnDragged);
}

void LaneInput::Touch(Vector2 screen) const {
    const Vector2 point = mainCam->ScreenToWorld(screen).XY();
    const std::pair<const char*, const Ref<Collider>&> lanes[] = {
        {"top", topLane}, {"mid", midLane}, {"bot", botLane}};
    // The first match wins, so top goes before mid and bot where areas overlap; a point outside
    // them raises nothing.
    for (const auto& [name, area] : lanes)
        if (area->Contains(point)) return laneTapped.Raise(name);
}

}  // namespace Fenn::EndlessRunner
