/*
 * Turns the names in a freshly loaded controller into pointers and indices, so that playing it
 * needs no search by name. OnLoad runs a Linker over each layer, which works in two passes: Enlist
 * walks the tree of machines, gives every state and sub-machine its path and gathers clips and
 * any-state transitions; Link then resolves what transitions, conditions and blends refer to. A
 * name that is unknown or ambiguous, or a machine with nothing in it, throws a FormatError. The
 * results point into the controller's own vectors, so these must not grow or move afterwards.
 */
#include "platform/motion/AnimatorController.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Text.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(platform::StateBehaviour)
PLATFORM_REGISTER(platform::AnimatorController)

namespace platform {

// Finds what the names in one layer mean.
class AnimatorController::Linker {
public:
    // All the work happens in the constructor. Enlist has to finish first, because a transition
    // may name a state that stands later in the layer. The layer itself is not among the nodes, so
    // no transition can name it.
    Linker(AnimatorController& controller, AnimatorLayer& layer) : controller(controller), layer(layer) {
        layer.path = layer.name;
        Enlist(layer);
        Link(layer);
    }

private:
    // Either the state or the machine is set, and the other is null.
    struct Node {
        const AnimatorState* state;
        const AnimatorMachine* machine;
        std::string path;
    };

    // Builds paths from the outside in: \"Base\", then \"Base.Dances\", then
    // \"Base.Dances.Twirl\". The path of a machine must therefore be set before the call for it.
    void Enlist(AnimatorMachine& machine) {
        for (AnimatorState& state : machine.states) {
            state.path = machine.path + "." + state.name;
            nodes.push_back({&state, nullptr, state.path});
            layer.allStates.push_back(&state);
            AddClip(state.clip);
            for (const BlendedClip& blended : state.blend) AddClip(blended.clip);
        }
        for (AnimatorMachine& inner : machine.machines) {
            inner.path = machine.path + "." + inner.name;
            nodes.push_back({nullptr, &inner, inner.path});
            Enlist(inner);
        }
        // Comes after the recursion, so the any-state transitions of inner machines stand before
        // those of the machine around them, and are looked at first in play.
        for (const AnimatorTransition& transition : machine.fromAny) layer.allFromAny.push_back(&transition);
    }

    // The list belongs to the controller, so a clip used in several layers is still listed once.
    void AddClip(const std::shared_ptr<AnimationClip>& clip) {
        if (clip && std::ranges::find(controller.clips, clip) == controller.clips.end())
            controller.clips.push_back(clip);
    }

    // Places that are not needed stay -1. A blend without a known parameter fails here, which lets
    // the play index its values unchecked.
    void Link(AnimatorMachine& machine) {
        for (AnimatorState& state : machine.states) {
            if (!state.blend.empty()) state.blendPlace = FindParameter(state.blendParameter);
            if (!state.speedParameter.empty()) state.speedPlace = FindParameter(state.speedParameter);
            Link(state.transitions, machine);
        }
        Link(machine.entry, machine);
        Link(machine.fromAny, machine);
        if (!machine.start.empty()) {
            // A named start goes through the same lookup as any transition. The other cases set
            // the target directly; one of them must apply, since entering a machine follows this
            // transition when no entry holds.
            machine.first.to = machine.start;
            Link(machine.first, machine);
        } else if (!machine.states.empty()) {
            machine.first.state = &machine.states.front();
        } else if (!machine.machines.empty()) {
            machine.first.machine = &machine.machines.front();
        } else {
            throw FormatError(fmt::format("'{}' has no states", machine.path));
        }
        for (AnimatorMachine& inner : machine.machines) Link(inner);
    }

    void Link(std::vector<AnimatorTransition>& transitions, const AnimatorMachine& machine) {
        for (AnimatorTransition& transition : transitions) Link(transition, machine);
    }

    // One in the same machine comes first; else the name, or end of a path, may mean only one.
    void Link(AnimatorTransition& transition, const AnimatorMachine& machine) {
        for (AnimatorCondition& condition : transition.when)
            condition.place = FindParameter(condition.parameter);
        // The leading dot makes whole names match: \".Twirl\" fits \"Base.Dances.Twirl\" but not
        // \"Base.FastTwirl\". For a transition in \"Base.Dances\", the path \"Base.Dances.Twirl\"
        // is tried first, and wins even if \"Base.Twirl\" exists.
        const std::string end = "." + transition.to;
        const auto beside = std::ranges::find(nodes, machine.path + end, &Node::path);
        const auto isMeant = [&](const Node& node) { return node.path.ends_with(end); };
        if (beside == nodes.end() && std::ranges::count_if(nodes, isMeant) > 1)
            throw FormatError(fmt::format("'{}' has several states '{}'", layer.name, transition.to));
        const auto found = beside != nodes.end() ? beside : std::ranges::find_if(nodes, isMeant);
        if (found == nodes.end()) FailUnknown("state", transition.to, NodeNames());
        // Copies both, null included: a set machine tells the play to lead on into it, a null one
        // that the state is final.
        transition.state = found->state;
        transition.machine = found->machine;
    }

    // The index also fits the play's values, which are filled in the order of the controller's
    // parameters.
    int FindParameter(const std::string& name) const {
        const auto& parameters = controller.parameters;
        const auto found = std::ranges::find(parameters, name, &AnimatorParameter::name);
        if (found != parameters.end()) return int(found - parameters.begin());
        std::vector<std::string> names;
        for (const AnimatorParameter& parameter : parameters) names.push_back(parameter.name);
        FailUnknown("parameter", name, names);
    }

    // Cuts each path to the part after its last dot, for the suggestion in the error text.
    std::vector<std::string> NodeNames() const {
        std::vector<std::string> names;
        for (const Node& node : nodes) names.push_back(node.path.substr(node.path.rfind('.') + 1));
        return names;
    }

    // Being noreturn, it lets FindParameter end without a value.
    [[noreturn]] void FailUnknown(const char* what, const std::string& name,
                                  const std::vector<std::string>& known) const {
        throw FormatError(
            fmt::format("'{}' has no {} '{}'{}", layer.name, what, name, DidYouMean(name, known)));
    }

    AnimatorController& controller;
    AnimatorLayer& layer;
    std::vector<Node> nodes;
};

void AnimatorController::OnLoad() {
    // Each layer gets its own Linker and so its own nodes: a transition cannot lead into another
    // layer.
    for (AnimatorLayer& layer : layers) Linker(*this, layer);
}

}  // namespace platform
