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
    for (const auto& track : tracks) track->SetSprite(traceMask->Mask()->GetSprite());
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
    const Vector3 last = std::exchange(lastWorldPosition, place);
    const float moved = Distance(last, place);
    if (moved < worldDrawStepSize) return;
    DrawTrack(last, place);
    TrySpawnParticle(place, moved);
}

void StickerBrush::DrawTrack(Vector3 from, Vector3 to) {
    constexpr float gap = 0.08f;  // units between two dots
    const int count = std::max(1, int(std::ceil(Distance(from, to) / gap)));
    std::vector<Vector2> dots;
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
