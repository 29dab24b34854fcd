#pragma once

#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Animator.h"

// What moves an animator from a scene's events, or hears of it, and what its states do by themselves.

namespace Varrow::Tindle {

class AnimatorBoolSetter : public Behaviour {
public:
    void OnWake() override { animator = Object().Find<Animator>(); }
    void SetState(bool state) { animator->SetBool(boolName, state); }
    void ToggleState() { SetState(!animator->GetBool(boolName)); }

private:
    std::string boolName;
    Ref<Animator> animator;
    BOOST_DESCRIBE_CLASS(AnimatorBoolSetter, (Behaviour), (SetState, ToggleState), (), (boolName))
};

class AnimatorIntSetter : public Behaviour {
public:
    void OnWake() override { animator = Object().Find<Animator>(); }
    void SetState(int value) { animator->SetInt(intParameterName, value); }

private:
    std::string intParameterName;
    Ref<Animator> animator;
    BOOST_DESCRIBE_CLASS(AnimatorIntSetter, (Behaviour), (SetState), (), (intParameterName))
};

class AnimatorTriggerSetter : public Behaviour {
public:
    void SetTrigger() { animator->SetTrigger(triggerName); }

private:
    Ref<Animator> animator;
    std::string triggerName;
    BOOST_DESCRIBE_CLASS(AnimatorTriggerSetter, (Behaviour), (SetTrigger), (), (animator, triggerName))
};

namespace Utilities {

// Tells whenever a switch of an animator has changed; one that is on from the start counts as changed.
class AnimatorBoolParameterChangedListener : public Behaviour {
public:
    void OnUpdate() override;

private:
    std::string _parameterName;
    Ref<Animator> _animator;
    SceneEvent<> _trueValueSetted, _falseValueSetted, _valueChanged;
    bool _lastState = false;

    BOOST_DESCRIBE_CLASS(AnimatorBoolParameterChangedListener, (Behaviour), (), (),
                         (_parameterName, _animator, _trueValueSetted, _falseValueSetted, _valueChanged))
};

}  // namespace Utilities

namespace Characters {

// A trigger as an asset, so that several characters can share it.
class CharacterAnimationData : public DataAsset {
public:
    void OnLoad() override { triggerHash = AnimatorId(triggerName); }
    AnimatorId Trigger() const { return triggerHash; }

private:
    std::string triggerName;
    AnimatorId triggerHash;
    BOOST_DESCRIBE_CLASS(CharacterAnimationData, (DataAsset), (), (), (triggerName))
};

// Puts a character into a layer of the picture, and its animator into its first state.
class CharacterController : public Behaviour {
public:
    void OnStart() override;
    void UpdateAnimationState(std::shared_ptr<CharacterAnimationData> animationData);

private:
    std::string targetSortingLayer = "Default";
    int sortingOrder = 0;
    Ref<Animator> animator;
    std::shared_ptr<CharacterAnimationData> startingState;

    BOOST_DESCRIBE_CLASS(CharacterController, (Behaviour), (UpdateAnimationState), (),
                         (targetSortingLayer, sortingOrder, animator, startingState))
};

}  // namespace Characters

// Of a state: when it is entered or left.
template <class Moment>
class StateSetter : public StateBehaviour {
public:
    void OnEnter(Animator& animator, int layer) const override {
        if (state == Moment::OnEnter) Apply(animator, layer);
    }
    void OnExit(Animator& animator, int layer) const override {
        if (state == Moment::OnExit) Apply(animator, layer);
    }

protected:
    virtual void Apply(Animator& animator, int layer) const = 0;
    Moment state = Moment::OnEnter;

    BOOST_DESCRIBE_CLASS(StateSetter, (StateBehaviour), (), (state), ())
};

enum class SetBoolState { OnEnter, OnExit };
enum class SetFloatState { OnEnter, OnExit };
enum class State { OnEnter, OnExit };
BOOST_DESCRIBE_ENUM(SetBoolState, OnEnter, OnExit)
BOOST_DESCRIBE_ENUM(SetFloatState, OnEnter, OnExit)
BOOST_DESCRIBE_ENUM(State, OnEnter, OnExit)

class SetBool : public StateSetter<SetBoolState> {
    void Apply(Animator& animator, int) const override { animator.SetBool(boolParameterName, value); }

    std::string boolParameterName;
    bool value = false;
    BOOST_DESCRIBE_CLASS(SetBool, (StateSetter<SetBoolState>), (), (), (boolParameterName, value))
};

class SetFloat : public StateSetter<SetFloatState> {
    void Apply(Animator& animator, int) const override { animator.SetFloat(boolParameterName, value); }

    std::string boolParameterName;  // of a number, for all its name
    float value = 0;
    BOOST_DESCRIBE_CLASS(SetFloat, (StateSetter<SetFloatState>), (), (), (boolParameterName, value))
};

class SetLayerWeight : public StateSetter<State> {
    void Apply(Animator& animator, int layer) const override {
        animator.SetLayerWeight(layer, float(layerWeight));
    }

    int layerWeight = 0;
    BOOST_DESCRIBE_CLASS(SetLayerWeight, (StateSetter<State>), (), (), (layerWeight))
};

// Of a sub-machine: its entry transitions choose by "Randomizer", 0 to `numberOfStates`.
class ChooseRandomAnimation : public StateBehaviour {
public:
    void OnEnter(Animator& animator, int) const override {
        animator.SetInt("Randomizer", The<Random>().Whole(0, numberOfStates + 1));
    }

private:
    int numberOfStates = 0;
    BOOST_DESCRIBE_CLASS(ChooseRandomAnimation, (StateBehaviour), (), (), (numberOfStates))
};

}  // namespace Varrow::Tindle
