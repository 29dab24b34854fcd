#include "sticker_sandbox/scene/CharacterShadow.h"

PLATFORM_REGISTER(Fenn::Sandbox::CharacterShadow)

namespace Fenn::Sandbox {

void CharacterShadow::OnWake() {
    characterAnimator = Object().Find<Animator>();
    shadowRenderer = shadowObject ? shadowObject->Find<SpriteRenderer>() : nullptr;
    if (!shadowRenderer) {
        Log::Error("Shadow object not correctly assigned or missing SpriteRenderer!");
        return SetEnabled(false);
    }
    originalScale = shadowObject->Place().LocalScale();
    originalColor = shadowRenderer->GetColour();
}

bool CharacterShadow::IsInAir() const {
    if (!characterAnimator) return false;
    const AnimatorStateInfo state = characterAnimator->CurrentState();
    return state.IsCalled(pickupStateName) || state.IsCalled(dragBlendStateName) ||
           state.IsCalled(jumpingStateName);
}

void CharacterShadow::OnUpdate() {
    const bool isInAir = IsInAir();
    if (std::exchange(wasInAirState, isInAir) != isInAir)
        Begin(isInAir ? Effect::Disappearing : Effect::Appearing);
    if (effect == Effect::None) return;
    effectProgress += The<Clock>().Delta() / fadeDuration;
    Show(std::clamp(effectProgress, 0.0f, 1.0f));
    if (effectProgress >= 1) Finish();
}

void CharacterShadow::Begin(Effect next) {
    effect = next;
    effectProgress = 0;
    shadowObject->SetActive(true);
}

void CharacterShadow::Show(float t) {
    const bool isLeaving = effect == Effect::Disappearing;
    const float grown = std::clamp(scaleCurve.At(t), 0.0f, 1.0f);
    const float size =
        isLeaving ? Lerp(1.0f, maxScaleMultiplier, grown) : Lerp(maxScaleMultiplier, 1.0f, grown);
    const float alpha =
        isLeaving ? fadeCurve.At(t) : originalColor.a * std::clamp(fadeCurve.At(1 - t), 0.0f, 1.0f);
    shadowObject->Place().SetLocalScale(originalScale * size);
    shadowRenderer->SetColour(originalColor.WithAlpha(alpha));
}

void CharacterShadow::Finish() {
    if (std::exchange(effect, Effect::None) == Effect::Disappearing) return shadowObject->SetActive(false);
    shadowObject->Place().SetLocalScale(originalScale);
    shadowRenderer->SetColour(originalColor);
}

}  // namespace Fenn::Sandbox
