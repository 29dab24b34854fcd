/*
 * Turns the drag of a sticker into dots on a trace mask, and now and then into a particle. Each
 * drag event is compared with the last place on the ground; if both ends are on the ground and far
 * enough apart, the way between them is filled with dots in the mask's own coordinates. OnStart
 * works out the sizes this needs, and enabling, disabling or a certain music event wipes the
 * track.
 */
#include "sticker_sandbox/props/StickerBrush.h"

#include <cfloat>

#include "platform/physics/Physics.h"

PLATFORM_REGISTER(Tindle::Sandbox::Stickers::StickerBrush)
PLATFORM_REGISTER(Tindle::Sandbox::Stickers::SpriteMaskDebugger)

namespace Tindle::Sandbox::Stickers {

void StickerBrush::OnEnable() {
    // Otherwise a new drag would draw a line from where the last one ended.
    HearWhileEnabled(sticker->OnDragStarted(), [this](Sticker&, Vector2) { lastOnGround.reset(); });
    HearWhileEnabled(sticker->OnDrag(), &StickerBrush::OnStickerDrag);
    HearWhileEnabled(musicEventManager->EventTriggered(), &StickerBrush::MusicEventManagerOnEventTriggered);
    WipeTrack();
}

void StickerBrush::OnDisable() {
    // WipeTrack uses the mask without a check, so the check is made here.
    if (traceMask) WipeTrack();
}

void StickerBrush::WipeTrack() {
    traceMask->Reset();
    // Set again after each reset, so that the tracks show the sprite the mask has then.
    for (const auto& track : tracks) track->SetSprite(traceMask->Mask()->GetSprite());
}

void StickerBrush::OnStart() {
    const Ref<SpriteMask> mask = traceMask->Mask();
    if (!mask || !mask->GetSprite()) return Log::Error("Sprite or SpriteMask is missing.");
    const float pixels = float(traceMask->TexRez());
    // With a texture size of 1, 512 pixels and 100 pixels per unit, the mask is 5.12 units wide.
    traceMaskSize = traceMask->TexSize() * pixels / mask->GetSprite()->PixelsPerUnit();
    worldDrawStepSize = traceMask->DrawStepSize() / std::max(pixels, FLT_MIN) * traceMask->TexSize();
}

void StickerBrush::MusicEventManagerOnEventTriggered(int eventIndex) {
    if (eventIndex == musicEventResetIndex) WipeTrack();
}

// Also where nothing may come to stand, such as behind a friend.
static bool IsOnGround(Vector3 place) {
    return !The<Physics>().HitsAt(place.XY(), LayerMask::Of({"Floor", "Ground"})).empty();
}

void StickerBrush::OnStickerDrag(Sticker& dragged) {
    const Vector3 place = dragged.Place().Position();
    // Emptied before the ground check: a place off the ground breaks the track, and the next one
    // on the ground only sets a new start.
    const std::optional<Vector3> last = std::exchange(lastOnGround, std::nullopt);
    if (!IsOnGround(place)) return;
    lastOnGround = place;
    const float moved = last ? Distance(*last, place) : 0;
    if (!last || moved < worldDrawStepSize) return;
    DrawTrack(*last, place);
    TrySpawnParticle(place, moved);
}

void StickerBrush::DrawTrack(Vector3 from, Vector3 to) {
    constexpr float gap = 0.03f;  // units between two dots
    // Rounded up so that gaps stay at or below 0.03: a way of 0.1 gives 4 dots, 0.025 apart.
    const int count = std::max(1, int(std::ceil(Distance(from, to) / gap)));
    std::vector<Vector2> dots;
    // Starts at 1, leaving out the starting point; the last dot falls exactly on the end.
    for (int i = 1; i <= count; ++i)
        dots.push_back(GetNormalizedCoordinatesFromWorldPosition(Lerp(from, to, float(i) / float(count))));
    traceMask->DrawDots(dots);
}

Vector2 StickerBrush::GetNormalizedCoordinatesFromWorldPosition(Vector3 worldPosition) const {
    const auto failed = [](const char* error) {
        Log::Error(error);
        return Vector2();
    };
    const Ref<SpriteMask> mask = traceMask->Mask();
    if (!mask) return failed("SpriteMask is missing from the TraceMask.");
    if (!mask->GetSprite()) return failed("Sprite is missing from the SpriteMask.");
    // The mask's origin becomes 0 and half its width becomes 1: at 5.12 units wide, a point 2.56
    // to the side gives 1.
    return mask->Place().PointToLocal(worldPosition).XY() * (2 / traceMaskSize);
}

void StickerBrush::TrySpawnParticle(Vector3 worldPosition, float distanceMoved) {
    if (!snowFlakeFx || distanceMoved < particleSpawnMovementTolerance) return;
    const double now = The<Clock>().Now();
    if (now - lastSpawnTime < particleSpawnCooldownSeconds) return;
    // Set only once both tests have passed, so steps that are turned down don't prolong the
    // cooldown.
    lastSpawnTime = now;
    // The spawner makes its particle at its own position, so it has to be moved first.
    snowFlakeFx->Place().SetPosition(worldPosition);
    snowFlakeFx->Spawn();
}

}  // namespace Tindle::Sandbox::Stickers
