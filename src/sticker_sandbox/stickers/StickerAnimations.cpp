/*
 * Drives the animator of a sticker's picture and tweens the sticker's own transform for its hops.
 * Initialize comes first: it fills animator and animationController together, and without an
 * animator the animation calls do nothing while the hops still run. Song events and drags compete
 * for the same bools, and isDragging decides: SetInteract and SetAction refuse while it is set,
 * and FinishDrag can bring the song's present event back. A clip is exchanged at once but entered
 * a frame later, through EnterAction.
 */
#include "sticker_sandbox/stickers/StickerAnimations.h"

#include "platform/base/Maths.h"
#include "sticker_sandbox/stickers/StickerEvents.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::Components::StickerAnimations)

namespace Fenn::Sandbox::Stickers::Components {

static const std::string ActionParam = "Action";
static constexpr AnimatorId Interact = "Interact";
static constexpr AnimatorId Action = "Action";
static constexpr AnimatorId Drag = "Drag";
static constexpr AnimatorId DragAmount = "DraggingAmount";
static constexpr AnimatorId HoldState = "HoldState";

void StickerAnimations::Initialize(Ref<SceneObject> visualObject, Ref<StickerEvents> newEvents) {
    previousX = Place().Position().x;
    previousDirection = 0;
    events = newEvents;
    scaleTransform = &visualObject->Place();
    animator = visualObject->Find<Animator>();
    animationController.reset();
    if (!animator) return;
    animationController.emplace(*animator);
    animator->SetKeepsState(false);
    SetToCurrentEvent();
}

void StickerAnimations::CleanUp() {
    if (animator) animator->Object().Destroy();
    animator = nullptr;
    animationController.reset();
    isStacking = isPlacing = isDragging = false;
}

void StickerAnimations::SetToCurrentEvent() {
    DeactivateAll();
    const auto* const event = events ? events->FindCurrentEvent() : nullptr;
    // Events with an interact trigger are left out, so just a clip is taken up again.
    // DeactivateAll has cleared "Action" by now, so AnimationAlreadyPlaying says no and even the
    // same clip is entered anew.
    if (event && event->AnimationClip() && !event->InteractTrigger()) SetAction(event->AnimationClip());
}

void StickerAnimations::SetInteract(int triggerNumber) {
    if (!animator || isDragging) return;
    if (!animationRoutines) animationRoutines = Object().Find<Utilities::AnimationRoutines>();
    if (animationRoutines) animationRoutines->TriggerAnimation(animator, Interact, triggerNumber);
}

void StickerAnimations::InterruptInteract() {
    if (animator) animator->ResetTrigger(Interact);
}

void StickerAnimations::SetAction(std::shared_ptr<AnimationClip> clip) {
    // The controller is an optional that is empty when there is no animator, so the test of
    // animator has to come before it is used.
    if (!animator || !clip || isDragging || !animationController->HasParameter(ActionParam)) return;
    if (AnimationAlreadyPlaying(clip)) return;
    DeactivateAll();
    animationController->UpdateAnimation(ActionParam, std::move(clip));
    StartRoutine(EnterAction(animator));
}

// The exchanged clip shows from the next frame on.
Routine StickerAnimations::EnterAction(Ref<Animator> dressed) {
    co_await NextFrame();
    // A frame has passed, so the picture may be gone or a drag may have begun. Setting "Action"
    // then would put it beside "Drag", which StartDrag wants alone.
    if (dressed && !isDragging) dressed->SetBool(Action, true);
}

// Clips are compared by identity, and just the first current one counts. With the "Action" bool
// off the answer is no, whatever clip is current.
bool StickerAnimations::AnimationAlreadyPlaying(const std::shared_ptr<AnimationClip>& clip) const {
    if (!animator || !animator->GetBool(Action)) return false;
    const auto clips = animator->CurrentClips();
    return !clips.empty() && clip && clips.front() == clip;
}

// Clears the bools alone; triggers, the lean and the hold state keep their values.
void StickerAnimations::DeactivateAll() {
    if (!animator) return;
    for (const AnimatorParameter& parameter : animator->Parameters())
        if (parameter.kind == AnimatorParameter::Kind::Bool) animator->SetBool(parameter.name, false);
}

void StickerAnimations::StartDrag() {
    if (!animator) return;
    isDragging = true;
    SetAnimation(Drag);
}

void StickerAnimations::UpdateDrag(float newX) {
    if (!animator || !isDragging) return;
    // The lean follows the step since the last call. With the scalar at 2, a step of 0.25 gives
    // 0.5, and 0.5 or more gives 1. Smoothing at 0.2 then goes a fifth of the way there: from 0 to
    // 0.1, and after another such step to 0.18.
    const float lean = std::clamp((newX - previousX) * dragAmountScalar, -1.0f, 1.0f);
    previousDirection = Lerp(previousDirection, lean, std::clamp(dragSmooth, 0.0f, 1.0f));
    previousX = newX;
    // A negative x scale flips the picture and its lean with it, so the sign is turned to make up
    // for that.
    const bool isMirrored = animator->Place().LocalScale().x < 0;
    animator->SetFloat(DragAmount, isMirrored ? -previousDirection : previousDirection);
}

void StickerAnimations::FinishDrag(Then then) {
    if (!animator || !isDragging) return;
    animator->SetBool(Drag, false);
    // Has to be cleared before SetToCurrentEvent, whose SetAction refuses during a drag.
    isDragging = false;
    if (then == Then::CurrentEvent) SetToCurrentEvent();
}

void StickerAnimations::Stack(Vector2 snappedToPoint, AnimationComplete onComplete) {
    isStacking = true;
    // Lands snappedToBorder below the given point: with 0.1, a y of 2 becomes 1.9.
    JumpTo(Place(), {snappedToPoint.x, snappedToPoint.y - snappedToBorder}, {.height = snappedToJumpPower},
           {.seconds = snappedToDuration, .ease = stackedEase, .onEnd = [this, onComplete] {
                isStacking = false;
                if (onComplete) onComplete();
                // Comes after onComplete, so x is centred in whatever parent the callback has left
                // the sticker with.
                Place().SetLocalPosition({0, Place().LocalPosition().y});
                Place().SetLocalRotation({});
            }});
}

void StickerAnimations::Placed(AnimationComplete onComplete) {
    isPlacing = true;
    // The target is the present position, which makes this a hop on the spot. "Interact" is
    // triggered as it starts, not when it lands.
    JumpTo(Place(), Place().Position(), {.height = placedJumpPower},
           {.seconds = placedDuration, .ease = placedEase, .onEnd = [this, onComplete] {
                isPlacing = false;
                if (onComplete) onComplete();
                Place().SetLocalRotation({});
            }});
    SetAnimationTrigger(Interact);
}

void StickerAnimations::SetAnimation(AnimatorId state) {
    DeactivateAll();
    SetAnimationBoolParam(state, true);
}

void StickerAnimations::SetAnimationBoolParam(AnimatorId state, bool value) {
    if (animator) animator->SetBool(state, value);
}

void StickerAnimations::SetAnimationTrigger(AnimatorId trigger) {
    if (animator) animator->SetTrigger(trigger);
}

void StickerAnimations::SetHoldState(int holdState) {
    if (animator) animator->SetInt(HoldState, holdState);
}

}  // namespace Fenn::Sandbox::Stickers::Components
