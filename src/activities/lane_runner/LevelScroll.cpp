/*
 * Scrolls the layers of the scenery together. LevelScroll gathers them once at the start and,
 * while enabled, hands them the same distance per frame, which each layer multiplies by its own
 * speed.
 */
#include "activities/lane_runner/LevelScroll.h"

#include "platform/base/Maths.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::SpriteUVScroll)
PLATFORM_REGISTER(Fenn::EndlessRunner::ObjectScroll)
PLATFORM_REGISTER(Fenn::EndlessRunner::LevelScroll)

namespace Fenn::EndlessRunner {

void SpriteUVScroll::Scroll(float value) {
    // Wrapped at 1, a whole picture: 0.95 + 0.1 becomes 0.05.
    offset = {Repeat(offset.x + scrollSpeedU * value, 1), Repeat(offset.y + scrollSpeedV * value, 1)};
    rend->SetTextureOffset(offset);
}

void ObjectScroll::Scroll(float value) {
    pos.x -= scrollSpeed * value;
    // resetX must lie to the left of startX, or the layer would be put back at each step.
    if (pos.x < resetX) pos.x = startX;
    Place().SetLocalPosition(pos);
}

void LevelScroll::OnStart() {
    sprites = Object().FindAllBelow<SpriteUVScroll>();
    objects = Object().FindAllBelow<ObjectScroll>();
}

void LevelScroll::OnUpdate() {
    if (!isEnabled) return;
    const float value = The<Clock>().Delta() * scrollSpeed;
    for (const auto& sprite : sprites) sprite->Scroll(value);
    for (const auto& object : objects) object->Scroll(value);
}

}  // namespace Fenn::EndlessRunner
