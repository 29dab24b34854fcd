#include "sticker_sandbox/props/StickerBrush.h"

#include <cfloat>

PLATFORM_REGISTER(Tindle::Sandbox::Stickers::StickerBrush)
PLATFORM_REGISTER(Tindle::Sandbox::Stickers::SpriteMaskDebugger)

namespace Tindle::Sandbox::Stickers {

void StickerBrush::OnEnable() {
    HearWhileEnabled(sticker->OnDrag(), &StickerBrush::OnStickerDrag);
    HearWhileEnabled(musicEventManager->EventTriggered(), &StickerBrush::MusicEventManagerOnEventTriggered);
    WipeTrack();
}

void StickerBrush::OnDisable() {
    if (traceMask) WipeTrack();
}

void StickerBrush::WipeTrack() {
    traceMask->Reset();
    if (trackEdge) trackEdge->SetSprite(traceMask->Mask()->GetSprite());
}

void StickerBrush::OnStart() {
    lastWorldPosition = sticker->Place().Position();
    const Ref<SpriteMask> mask = traceMask->Mask();
    if (!mask || !mask->GetSprite()) return Log::Error("Sprite or SpriteMask is missing.");
    const float pixels = float(traceMask->TexRez());
    traceMaskSize = traceMask->TexSize() * pixels / mask->GetSprite()->PixelsPerUnit();
    worldDrawStepSize = traceMask->DrawStepSize() / std::max(pixels, FLT_MIN) * traceMask->TexSize();
}

void StickerBrush::MusicEventManagerOnEventTriggered(int eventIndex) {
    if (eventIndex == musicEventResetIndex) WipeTrack();
}

void StickerBrush::OnStickerDrag(Sticker& dragged) {
    const Vector3 place = dragged.Place().Position();
    const float moved = Distance(std::exchange(lastWorldPosition, place), place);
    if (moved < worldDrawStepSize) return;
    traceMask->DrawDot(GetNormalizedCoordinatesFromWorldPosition(place));
    TrySpawnParticle(place, moved);
}

Vector2 StickerBrush::GetNormalizedCoordinatesFromWorldPosition(Vector3 worldPosition) const {
    const auto failed = [](const char* error) {
        Log::Error(error);
        return Vector2();
    };
    const Ref<SpriteMask> mask = traceMask->Mask();
    if (!mask) return failed("SpriteMask is missing from the TraceMask.");
    if (!mask->GetSprite()) return failed("Sprite is missing from the SpriteMask.");
    return mask->Place().PointToLocal(worldPosition).XY() * (2 / traceMaskSize);
}

void StickerBrush::TrySpawnParticle(Vector3 worldPosition, float distanceMoved) {
    if (!snowFlakeFx || distanceMoved < particleSpawnMovementTolerance) return;
    const double now = The<Clock>().Now();
    if (now - lastSpawnTime < particleSpawnCooldownSeconds) return;
    lastSpawnTime = now;
    snowFlakeFx->Place().SetPosition(worldPosition);
    snowFlakeFx->Spawn();
}

}  // namespace Tindle::Sandbox::Stickers
