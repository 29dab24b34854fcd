#pragma once

#include "platform/motion/Animator.h"
#include "platform/motion/Puppet.h"

namespace platform {

// An animator's controller at work.
class AnimatorPlay {
public:
    explicit AnimatorPlay(Animator& animator);

    void Start();  // in the first states, unless it has already
    void Reset();  // to the first parameters, and to the first states when it is started again

    // The parameter's value, or none when there is none of this name and kind.
    float* Find(AnimatorId parameter, AnimatorParameter::Kind kind);

    void Update(float seconds);
    void Play(AnimatorId state, int layer);
    void PlayClip(std::shared_ptr<AnimationClip> clip, const Component& player);

    struct StateRun {
        const AnimatorState* state = nullptr;
        double time = 0;    // in rounds
        double before = 0;  // this step
    };
    struct Layer {
        const AnimatorLayer* plan;
        float weight;
        StateRun current;
        StateRun next;  // while in transition
        const AnimatorTransition* transition = nullptr;
        double passed = 0;  // seconds of the transition
    };
    Layer* FindLayer(int layer);
    AnimatorStateInfo Describe(const StateRun& run) const;

    // Those that the state plays at the moment, with weights that add up to 1.
    using WeightedClips = std::vector<std::pair<std::shared_ptr<AnimationClip>, float>>;
    WeightedClips ClipsOf(const AnimatorState& state) const;

private:
    void Step(int layer, double seconds);
    void Advance(StateRun& run, double seconds);
    bool HasEnded(const StateRun& run) const;
    bool Holds(const AnimatorCondition& condition) const;
    bool Holds(const AnimatorTransition& transition) const;
    bool IsDue(const AnimatorTransition& transition, const StateRun& run) const;
    const AnimatorTransition* FindDue(const Layer& layer) const;
    bool UsesTrigger(const AnimatorTransition& transition) const;
    void UseUp(const AnimatorTransition& transition);

    const AnimatorState& Lead(const AnimatorTransition& transition, int layer);
    void Take(const AnimatorTransition& transition, int layer);
    StateRun Begin(const AnimatorState& state) const;
    void Enter(const AnimatorState& state, int layer);
    void Show();

    static bool IsLooping(const AnimatorState& state);
    double LengthOf(const AnimatorState& state) const;  // seconds of a round, at speed 1
    float SpeedOf(const AnimatorState& state) const;
    void Tell(const AnimatorNode& node, void (StateBehaviour::*step)(Animator&, int) const, int layer);

    Animator& animator;
    std::shared_ptr<const AnimatorController> controller;  // or none
    std::vector<AnimatorId> names;                         // of the parameters
    std::vector<float> values;
    std::vector<Layer> layers;
    bool isStarted = false;

    std::shared_ptr<AnimationClip> ownClip;  // played from outside
    Ref<const Component> player;
    double ownTime = 0;

    Puppet puppet;
    std::vector<ClipEvent> passed;  // in this step
};

}  // namespace platform
