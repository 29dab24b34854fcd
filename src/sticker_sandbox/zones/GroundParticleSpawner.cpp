#include "sticker_sandbox/zones/GroundParticleSpawner.h"

#include "sticker_sandbox/stickers/Stage.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::GroundParticleSpawner)

namespace Fenn::Sandbox::Stickers {

void GroundParticleSpawner::OnWake() {
    if (!objectCollider) objectCollider = Object().Find<Collider>();
    onlyActivateOnRelease = true;
}

void GroundParticleSpawner::ProcessStickerEnter(Collider& other) {
    if (hasActivated || !IsLastInteracted(other)) return;
    insideZone = lastInteracted;
    if (WasReleased()) ActivateOnSticker();
}

void GroundParticleSpawner::ProcessStickerExit(Collider& other) {
    if (!preventReset) SandboxZone::ProcessStickerExit(other);
}

void GroundParticleSpawner::ActivateOnSticker() { StartRoutine(ActivateAtFrameEnd()); }

Routine GroundParticleSpawner::ActivateAtFrameEnd() {
    co_await EndOfFrame();
    const Ref<Sticker> sticker = lastInteracted;
    const bool moves = sticker && sticker->IsOnItsWay();
    while (sticker && sticker->IsOnItsWay()) co_await NextFrame();
    if (sticker != lastInteracted || !recentlyReleased) co_return;  // the next drag has begun
    CreateParticle();
    if (moves)
        hasActivated = true;
    else
        SandboxZone::ActivateOnSticker();
}

void GroundParticleSpawner::CreateParticle() {
    if (hasActivated || !lastInteracted || !particleTemplate) return;
    const Vector2 foot = lastInteracted->Place().Position().XY();
    if (!objectCollider->Contains(foot) || !IsFrontmostAt(foot)) return;
    PutOnStage(*particleTemplate, foot, *this);
    StartRoutine(PreventReset());
    onParticleSpawn.Raise();
}

bool GroundParticleSpawner::IsFrontmostAt(Vector2 foot) const {
    const std::vector<Hit> hits = The<Physics>().HitsAt(foot, layerMask);
    if (isRearMostGround) return hits.size() <= 1;
    const int order = sortingGroup ? sortingGroup->SortingOrder() : INT_MAX;
    return std::ranges::none_of(hits, [&](const Hit& hit) {
        const auto other = hit.collider->Object().Find<SortingGroup>();
        return hit.collider != objectCollider && other && other->SortingOrder() > order;
    });
}

Routine GroundParticleSpawner::PreventReset() {
    preventReset = true;
    co_await Delay(preventResetTime);
    preventReset = hasActivated = false;
}

}  // namespace Fenn::Sandbox::Stickers
