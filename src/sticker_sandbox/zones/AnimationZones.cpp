/*
 * Switches animation parameters on for one sticker at a time and off again when it leaves, is
 * picked up or despawns. A sticker is first claimed as zoneSticker and activated only once it has
 * been let go, which may happen on entering or during a later stay. The derived zones decide whose
 * animator receives the parameters: one of the scene or the sticker's own.
 */
#include "sticker_sandbox/zones/AnimationZones.h"

PLATFORM_REGISTER(Fenn::Sandbox::Zones::AnimationZone)
PLATFORM_REGISTER(Varrow::Tindle::InvokeStickerAnimationZone)
PLATFORM_REGISTER(Varrow::Tindle::Sandbox::Stickers::SwitchAnimationZone)

namespace Fenn::Sandbox::Zones {

void AnimationZone::OnWake() {
    SandboxZone::OnWake();
    onlyActivateOnRelease = true;
}

bool AnimationZone::CheckInteractable() const { return zoneSticker && IsInteractable(*zoneSticker); }

// The finger lifts before the physics steps of its frame, and the sticker's own release comes at the frame's
// end. That clears all that its animator was told before.
bool AnimationZone::LiesStill(const Sticker& sticker) const {
    return recentlyReleased && !sticker.IsActive();
}

void AnimationZone::ProcessStickerEnter(Collider& other) {
    if (zoneSticker) return;
    // Claimed before the check because CheckInteractable() reads zoneSticker, and given up again
    // if it does not fit or another zone holds it.
    zoneSticker = Stickers::StickerOf(other);
    if (!CheckInteractable() || zoneSticker->HeldByZone())
        zoneSticker = nullptr;
    else
        ActivateOnSticker();
}

// One that was picked up in the zone and put down again has never left it.
void AnimationZone::ProcessStickerStay(Collider& other) {
    if (zoneSticker)
        ActivateOnSticker();
    else if (IsLastInteracted(other) && LiesStill(*lastInteracted))
        ProcessStickerEnter(other);
}

void AnimationZone::ActivateOnSticker() {
    // Stay events keep calling this, and isZoneBusy lets the parameters be set once per visit. A
    // claimed sticker that is still in the hand is tried again at the next one.
    if (!zoneSticker || isZoneBusy || !LiesStill(*zoneSticker)) return;
    isZoneBusy = true;
    SetAnimationParameters(true);
}

void AnimationZone::ProcessStickerExit(Collider& other) {
    // The exit of any other collider leaves the current sticker's animation alone.
    if (zoneSticker && zoneSticker->Collider().Get() == &other) Leave();
}

void AnimationZone::OnStickerInteracted(Sticker& sticker) {
    SandboxZone::OnStickerInteracted(sticker);
    if (zoneSticker == &sticker) Leave();
}

void AnimationZone::OnStickerDespawned(Sticker& sticker) {
    SandboxZone::OnStickerDespawned(sticker);
    if (zoneSticker == &sticker) Leave();
}

// The parameters must go first: SwitchAnimationZone reaches the animator through zoneSticker, and
// once that is cleared the bool would stay on.
void AnimationZone::Leave() {
    SetAnimationParameters(false);
    zoneSticker = nullptr;
    isZoneBusy = false;
}

void AnimationZone::SetAnimationParameters(bool value) {
    // The trigger has no off state, so it fires for either value, while the bool follows the
    // value.
    if (!_triggerParam.empty()) SetTrigger(AnimatorId(_triggerParam));
    if (!_boolParam.empty()) SetBool(AnimatorId(_boolParam), value);
}

}  // namespace Fenn::Sandbox::Zones

namespace Varrow::Tindle {

void InvokeStickerAnimationZone::SetTrigger(AnimatorId trigger) {
    if (_animator) _animator->SetTrigger(trigger);
}

void InvokeStickerAnimationZone::SetBool(AnimatorId parameter, bool value) {
    if (_animator) _animator->SetBool(parameter, value);
}

}  // namespace Varrow::Tindle

namespace Varrow::Tindle::Sandbox::Stickers {

void SwitchAnimationZone::SetTrigger(AnimatorId trigger) {
    if (zoneSticker) zoneSticker->Animations().SetAnimationTrigger(trigger);
}

void SwitchAnimationZone::SetBool(AnimatorId parameter, bool value) {
    if (zoneSticker) zoneSticker->Animations().SetAnimationBoolParam(parameter, value);
}

}  // namespace Varrow::Tindle::Sandbox::Stickers
