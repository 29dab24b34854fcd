/*
 * Bends the usual drag and release of a sticker to a horizontal line. The height is taken once at
 * the start and put back on every drag, while x follows the finger within the ends. Each drag and
 * the release arrange the balloons again, and sounds accompany picking up and letting go.
 */
#include "sticker_sandbox/wagons/WagonSticker.h"

#include "sticker_sandbox/balloons/ObjectsGrouper.h"

PLATFORM_REGISTER(Varrow::Tindle::WagonSticker)

namespace Varrow::Tindle {

void WagonSticker::OnStart() {
    audioSource = Object().Find<AudioSource>();
    initialPos = Place().Position().XY();
    for (const auto& rider : characterTemplates)
        if (rider) The<World>().Copy(rider->Root(), {.parent = &Object()});
}

void WagonSticker::Selected(Vector2 selectPoint) {
    Sticker::Selected(selectPoint);
    PlayAudioOneShot(startSound);
    PlayAudio(true);
}

void WagonSticker::ExternalDrag(Vector2) { Sticker::ExternalDrag(Place().Position().XY()); }

void WagonSticker::Dragged(Vector2 position) {
    isDragged = true;
    dragOffset.y = 0;
    // The base moves the sticker first, and the position set below then overrides it with the
    // limited x and the line's height.
    Sticker::Dragged({position.x, 0});
    const bool hasEnds = boundaryMin != boundaryMax;
    // With ends at -2 and 6, a finger at 8 gives 6.
    const float x = hasEnds ? std::min(std::max(position.x, boundaryMin), boundaryMax) : position.x;
    Place().SetPosition({x, initialPos.y, 0});
    ArrangeBalloons();
}

// Its line holds it as a zone would, or it would look for a floor to fall on.
void WagonSticker::Released(std::function<void(Sticker&)> callback) {
    // Cleared before the balloons are arranged, since BalloonGrouper asks for it to choose between
    // moving them now or later.
    isDragged = false;
    EnteredZone(false, 0);
    Sticker::Released(std::move(callback));
    ExitZoneHold();
    Placed();
    ArrangeBalloons();
    PlayAudio(false);  // silences all that the source plays
    PlayAudioOneShot(stopSound);
}

void WagonSticker::ArrangeBalloons() {
    if (const Ref<ObjectsGrouper> grouper = Object().FindBelow<ObjectsGrouper>()) grouper->ArrangeObjects();
}

void WagonSticker::PlayAudio(bool enable) {
    if (!audioSource) return;
    if (enable)
        audioSource->Play();
    else
        audioSource->Stop();
}

void WagonSticker::PlayAudioOneShot(const std::shared_ptr<AudioClip>& clip) {
    if (audioSource && clip) audioSource->PlayOnce(clip);
}

}  // namespace Varrow::Tindle
