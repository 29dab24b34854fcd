/*
 * Turns changes of an animator's bool into scene events, and gives a character its sorting and
 * first animation. The listener polls at each update, while the character is set up once at its
 * start, sorting first, so that one without an animator is still layered.
 */
#include "activities/scene_kit/AnimatorParts.h"

PLATFORM_REGISTER(Varrow::Tindle::AnimatorBoolSetter)
PLATFORM_REGISTER(Varrow::Tindle::AnimatorIntSetter)
PLATFORM_REGISTER(Varrow::Tindle::AnimatorTriggerSetter)
PLATFORM_REGISTER(Varrow::Tindle::Utilities::AnimatorBoolParameterChangedListener)
PLATFORM_REGISTER(Varrow::Tindle::Characters::CharacterAnimationData)
PLATFORM_REGISTER(Varrow::Tindle::Characters::CharacterController)
PLATFORM_REGISTER(Varrow::Tindle::SetBool)
PLATFORM_REGISTER(Varrow::Tindle::SetFloat)
PLATFORM_REGISTER(Varrow::Tindle::SetLayerWeight)
PLATFORM_REGISTER(Varrow::Tindle::ChooseRandomAnimation)

namespace Varrow::Tindle {

void Utilities::AnimatorBoolParameterChangedListener::OnUpdate() {
    if (!_animator) return;
    const bool value = _animator->GetBool(_parameterName);
    // Compares and stores in one step: going from false to true raises the true event and then the
    // general one, and staying true returns here.
    if (value == std::exchange(_lastState, value)) return;
    (value ? _trueValueSetted : _falseValueSetted).Raise();
    _valueChanged.Raise();
}

void Characters::CharacterController::OnStart() {
    // Hidden parts are included, so they are sorted correctly when shown later.
    for (const Ref<SpriteRenderer>& part : Object().FindAllBelow<SpriteRenderer>(Inactive::Included)) {
        // Added, not assigned: parts at 0, 1 and 2 with an order of 10 become 10, 11 and 12 and
        // keep their sequence.
        part->SetSortingOrder(part->SortingOrder() + sortingOrder);
        part->SetSortingLayer(targetSortingLayer);
    }
    if (!animator) {
        Log::Info("Missing animation controller on " + Name());
        return SetEnabled(false);
    }
    if (startingState) UpdateAnimationState(startingState);
}

void Characters::CharacterController::UpdateAnimationState(
    std::shared_ptr<CharacterAnimationData> animationData) {
    animator->SetTrigger(animationData->Trigger());
}

}  // namespace Varrow::Tindle
