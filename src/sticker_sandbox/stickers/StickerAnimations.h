#pragma once

#include "platform/motion/Tween.h"
#include "sticker_sandbox/stickers/AnimationController.h"
#include "sticker_sandbox/stickers/AnimationRoutines.h"

namespace Fenn::Sandbox::Stickers::Components {

class StickerEvents;

// How a sticker moves by itself: its hops, and what its picture's animator plays. That one may know the bools
// "Drag" and "Action", the trigger "Interact", the float "DraggingAmount" (how it leans), the integer
// "HoldState", and a clip "Action" that is exchanged; what it lacks is left out.
class StickerAnimations : public Behaviour {
public:
    using AnimationComplete = std::function<void()>;

    void Initialize(Ref<SceneObject> visualObject, Ref<StickerEvents> newEvents);
    void SetSpriteToScale() { scaleTransform = spriteTransform; }
    void CleanUp();  // destroys a picture that has an animator

    const Ref<Transform>& ScaleTransform() const { return scaleTransform; }  // carries the picture's size
    bool HasAnimations() const { return bool(animator); }
    bool IsStacking() const { return isStacking; }
    bool Placing() const { return isPlacing; }
    bool IsDragging() const { return isDragging; }

    void SetToCurrentEvent();  // of the song
    void SetInteract(int triggerNumber);
    void InterruptInteract();
    void SetAction(std::shared_ptr<AnimationClip> clip);
    bool AnimationAlreadyPlaying(const std::shared_ptr<AnimationClip>& clip) const;
    void DeactivateAll();

    void StartDrag();
    void UpdateDrag(float newX);

    // Then the song's present event shows again, if it should.
    enum class Then { Nothing, CurrentEvent };
    void FinishDrag(Then then);

    void Stack(Vector2 snappedToPoint, AnimationComplete onComplete);
    void Placed(AnimationComplete onComplete);
    void HopsEnded() { isStacking = isPlacing = false; }  // by somebody who has killed them

    void SetAnimation(AnimatorId state);  // in place of all others
    void SetAnimationBoolParam(AnimatorId state, bool value);
    void SetAnimationTrigger(AnimatorId trigger);
    void SetHoldState(int holdState);

private:
    Routine EnterAction(Ref<Animator> dressed);

    Ref<Transform> spriteTransform;
    float placedDuration = 0.1f;  // seconds
    float placedJumpPower = 0.1f;
    Ease placedEase = Ease::Linear;
    float snappedToDuration = 0.1f;
    float snappedToJumpPower = 0.1f;
    float snappedToBorder = 0.1f;  // how deep it sits in the one below
    Ease stackedEase = Ease::Linear;
    float dragAmountScalar = 2;
    float dragSmooth = 0.2f;  // 0 to 1

    Ref<Animator> animator;
    std::optional<AnimationController> animationController;
    Ref<Utilities::AnimationRoutines> animationRoutines;
    Ref<StickerEvents> events;
    Ref<Transform> scaleTransform;
    bool isStacking = false;
    bool isPlacing = false;
    bool isDragging = false;
    float previousX = 0;
    float previousDirection = 0;

    BOOST_DESCRIBE_CLASS(StickerAnimations, (Behaviour), (), (),
                         (spriteTransform, placedDuration, placedJumpPower, placedEase, snappedToDuration,
                          snappedToJumpPower, snappedToBorder, stackedEase, dragAmountScalar, dragSmooth))
};

}  // namespace Fenn::Sandbox::Stickers::Components
