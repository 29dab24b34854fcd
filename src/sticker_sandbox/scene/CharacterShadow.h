#pragma once

#include "platform/base/Maths.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Animator.h"

namespace Fenn::Sandbox {

// A shadow that grows and fades while its character is in the air, and comes back with it.
class CharacterShadow : public Behaviour {
public:
    void OnWake() override;
    void OnUpdate() override;

private:
    enum class Effect { None, Disappearing, Appearing };
    bool IsInAir() const;
    void Begin(Effect next);
    void Show(float t);
    void Finish();

    Ref<SceneObject> shadowObject;
    std::string pickupStateName = "Pick_up";
    std::string dragBlendStateName = "Drag_Blend";
    std::string jumpingStateName = "Jump";
    float maxScaleMultiplier = 1.5f;
    float fadeDuration = 0.5f;  // seconds
    Curve scaleCurve = Curve::EaseInOut(0, 0, 1, 1);
    Curve fadeCurve = Curve::EaseInOut(0, 1, 1, 0);

    Ref<Animator> characterAnimator;
    Ref<SpriteRenderer> shadowRenderer;
    Vector3 originalScale;
    Colour originalColor;
    float effectProgress = 0;  // 0 to 1
    bool wasInAirState = false;
    Effect effect = Effect::None;

    BOOST_DESCRIBE_CLASS(CharacterShadow, (Behaviour), (), (),
                         (shadowObject, pickupStateName, dragBlendStateName, jumpingStateName,
                          maxScaleMultiplier, fadeDuration, scaleCurve, fadeCurve))
};

}  // namespace Fenn::Sandbox
