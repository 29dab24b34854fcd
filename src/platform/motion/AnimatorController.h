#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/motion/AnimationClip.h"

namespace platform {

class Animator;
struct AnimatorMachine;
struct AnimatorState;

// The name of a parameter or state, as a number that can be kept. Whoever asks for one passes either.
struct AnimatorId {
    int hash = 0;

    constexpr AnimatorId() = default;
    constexpr AnimatorId(int hash) : hash(hash) {}
    constexpr AnimatorId(std::string_view name) : hash(HashOf(name)) {}
    constexpr AnimatorId(const char* name) : AnimatorId(std::string_view(name)) {}
    AnimatorId(const std::string& name) : AnimatorId(std::string_view(name)) {}

    friend constexpr bool operator==(AnimatorId, AnimatorId) = default;

private:
    static constexpr int HashOf(std::string_view name) {
        uint32_t hash = 2166136261u;
        for (const char c : name) hash = (hash ^ uint8_t(c)) * 16777619u;
        return int(hash);
    }
};

struct AnimatorParameter {
    enum class Kind { Bool, Int, Float, Trigger };
    BOOST_DESCRIBE_NESTED_ENUM(Kind, Bool, Int, Float, Trigger)

    std::string name;
    Kind kind = Kind::Bool;
    float value = 0;  // at first; 1 for true

    BOOST_DESCRIBE_CLASS(AnimatorParameter, (), (name, kind, value), (), ())
};

// { "parameter": "Open" }, { "parameter": "Open", "is": "Off" } or
// { "parameter": "Speed", "is": "Above", "value": 2 }
struct AnimatorCondition {
    enum class Test { On, Off, Above, Below, Equal, Unequal };
    BOOST_DESCRIBE_NESTED_ENUM(Test, On, Off, Above, Below, Equal, Unequal)

    std::string parameter;
    Test is = Test::On;
    float value = 0;

    int place = -1;  // of the parameter, once the controller is loaded

    BOOST_DESCRIBE_CLASS(AnimatorCondition, (), (parameter, is, value), (), ())
};

struct AnimatorTransition {
    std::string to;                       // a state or sub-machine, by its name or the end of its path
    std::vector<AnimatorCondition> when;  // all of them
    bool atEnd = false;                   // waits for the end of the clip, or of a round of a looping one
    float seconds = 0;                    // in which one state passes into the other

    // One of them, once the controller is loaded.
    const AnimatorState* state = nullptr;
    const AnimatorMachine* machine = nullptr;

    BOOST_DESCRIBE_CLASS(AnimatorTransition, (), (to, when, atEnd, seconds), (), ())
};

// What happens when a state or sub-machine is entered or left. All animators with the controller share it.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;
    virtual void OnEnter(Animator&, int /*layer*/) const {}
    virtual void OnExit(Animator&, int /*layer*/) const {}  // states only

private:
    BOOST_DESCRIBE_CLASS(StateBehaviour, (), (), (), ())
};

// Something in a layer that a transition can lead to.
struct AnimatorNode {
    std::string name;
    std::vector<std::shared_ptr<StateBehaviour>> behaviours;

    std::string path;  // "Base.Dances.Twirl"

    BOOST_DESCRIBE_CLASS(AnimatorNode, (), (name, behaviours), (), ())
};

// One of several clips that are blended along a parameter: it plays alone at its place.
struct BlendedClip {
    std::shared_ptr<AnimationClip> clip;
    float at = 0;

    BOOST_DESCRIBE_CLASS(BlendedClip, (), (clip, at), (), ())
};

struct AnimatorState : AnimatorNode {
    std::shared_ptr<AnimationClip> clip;
    std::vector<BlendedClip> blend;  // in place of the clip, by place
    std::string blendParameter;
    float speed = 1;             // negative plays backwards
    std::string speedParameter;  // multiplies the speed
    std::vector<AnimatorTransition> transitions;

    // Places of its parameters, or -1, once the controller is loaded.
    int blendPlace = -1;
    int speedPlace = -1;

    BOOST_DESCRIBE_CLASS(AnimatorState, (AnimatorNode),
                         (clip, blend, blendParameter, speed, speedParameter, transitions), (), ())
};

// A group of states. Whoever enters it runs its behaviours first; then the first of its entry transitions
// that holds leads on, else it starts with the state or sub-machine named, else with its first state.
struct AnimatorMachine : AnimatorNode {
    std::vector<AnimatorState> states;
    std::vector<AnimatorMachine> machines;
    std::vector<AnimatorTransition> entry;
    std::vector<AnimatorTransition> fromAny;  // looked at first, whichever state of the layer plays
    std::string start;

    AnimatorTransition first;  // where it starts when no entry transition holds

    BOOST_DESCRIBE_CLASS(AnimatorMachine, (AnimatorNode), (states, machines, entry, fromAny, start), (), ())
};

struct AnimatorLayer : AnimatorMachine {
    float weight = 1;  // 0 to 1: how much of it covers the layers before it

    // With those of its sub-machines, once the controller is loaded.
    std::vector<const AnimatorState*> allStates;
    std::vector<const AnimatorTransition*> allFromAny;

    BOOST_DESCRIBE_CLASS(AnimatorLayer, (AnimatorMachine), (weight), (), ())
};

// What a character can do, and what leads from one thing to the next:
//
//     { "$type": "AnimatorController",
//       "parameters": [ { "name": "Wave", "kind": "Trigger" } ],
//       "layers": [ { "name": "Base", "states": [
//           { "name": "Idle", "clip": "bear idle" },
//           { "name": "Wave", "clip": "bear wave", "transitions": [ { "to": "Idle", "atEnd": true } ] } ],
//         "fromAny": [ { "to": "Wave", "when": [ { "parameter": "Wave" } ], "seconds": 0.1 } ] } ] }
class AnimatorController : public DataAsset {
public:
    const std::vector<AnimatorParameter>& Parameters() const { return parameters; }
    const std::vector<AnimatorLayer>& Layers() const { return layers; }

    // Each once, in the order of its states.
    const std::vector<std::shared_ptr<AnimationClip>>& Clips() const { return clips; }

    void OnLoad() override;

private:
    class Linker;

    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorLayer> layers;
    std::vector<std::shared_ptr<AnimationClip>> clips;

    BOOST_DESCRIBE_CLASS(AnimatorController, (DataAsset), (), (), (parameters, layers))
};

}  // namespace platform
