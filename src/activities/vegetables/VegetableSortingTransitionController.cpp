/*
 * Moves the view vertically between two heights, at once or as a glide; a glide still running is
 * ended first.
 */
#include "activities/vegetables/VegetableSortingTransitionController.h"

PLATFORM_REGISTER(Varrow::Tindle::VegetableSortingTransitionController)

namespace Varrow::Tindle {

void VegetableSortingTransitionController::SnapToCharacterView() {
    sequence.Kill();
    const Vector3 place = Place().Position();
    Place().SetPosition({place.x, characterViewYPos, place.z});
}

// Holds arrived by reference until the glide ends, so it must live that long; both callers pass a
// member of this object.
void VegetableSortingTransitionController::Glide(float height, const SceneEvent<>& arrived) {
    sequence.Kill();
    sequence = MoveTo(Place(), Along::Y, height,
                      {.seconds = duration, .ease = ease, .onEnd = [&arrived] { arrived.Raise(); }});
}

}  // namespace Varrow::Tindle
