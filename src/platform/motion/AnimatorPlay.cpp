/*
 * Plays a controller for one animator. Each Update moves the current state of every layer on, and
 * the next one during a transition, collects the clip events passed on the way, and takes a
 * transition that is due. Then it hands the weighted clips to the puppet, layer by layer, with the
 * clip of PlayClip last, and finally calls the events. Behaviours are told in the midst of this
 * and may call back into the animator, so fields are set before they are told, and isStarted is
 * looked at again afterwards.
 */
#include "platform/motion/AnimatorPlay.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Log.h"

namespace platform {

// Times are sums of frame fractions: ten steps of 0.1 add up to slightly less than 1, and without
// slack the end would be noticed a frame late.
constexpr double roundingSlack = 1e-6;

// The names and the values that Reset fills run parallel to the controller's parameters, so one
// index serves all three. Without a controller there are no layers, but PlayClip still works.
AnimatorPlay::AnimatorPlay(Animator& animator)
    : animator(animator), controller(animator.Controller()), puppet(animator.Object()) {
    if (!controller) return;
    for (const AnimatorParameter& parameter : controller->Parameters()) names.emplace_back(parameter.name);
    for (const AnimatorLayer& layer : controller->Layers()) layers.push_back({.plan = &layer});
    Reset();
}

// Tells no behaviour that its state is left. Clearing isStarted also stops an Update that is under
// way, if a behaviour caused the reset.
void AnimatorPlay::Reset() {
    isStarted = false;
    ownClip = nullptr;
    passed.clear();
    if (!controller) return;
    values.clear();
    for (const AnimatorParameter& parameter : controller->Parameters()) values.push_back(parameter.value);
    for (Layer& layer : layers) layer = {.plan = layer.plan, .weight = layer.plan->weight};
}

void AnimatorPlay::Start() {
    // The flag is set before anything is entered, since a behaviour may call Play, which calls
    // Start again.
    if (std::exchange(isStarted, true)) return;
    for (size_t i = 0; i < layers.size(); ++i) {
        // A made-up transition into the layer itself lets Lead tell the layer's behaviours and
        // follow its entry transitions, as for any sub-machine.
        AnimatorTransition start;
        start.machine = layers[i].plan;
        Enter(Lead(start, int(i)), int(i));
    }
}

// Null for an unknown name and also for one of another kind, so a float can't be written into a
// trigger.
float* AnimatorPlay::Find(AnimatorId parameter, AnimatorParameter::Kind kind) {
    const auto found = std::ranges::find(names, parameter);
    if (found == names.end()) return nullptr;
    const size_t place = size_t(found - names.begin());
    return controller->Parameters()[place].kind == kind ? &values[place] : nullptr;
}

AnimatorPlay::Layer* AnimatorPlay::FindLayer(int layer) {
    return layer >= 0 && size_t(layer) < layers.size() ? &layers[size_t(layer)] : nullptr;
}

// Looked up by the name of the controller's clip, at each use.
static std::shared_ptr<AnimationClip> Overridden(const Animator& animator,
                                                 const std::shared_ptr<AnimationClip>& clip) {
    if (!clip || animator.Overrides().empty()) return clip;
    const auto found = animator.Overrides().find(clip->Name());
    return found == animator.Overrides().end() ? clip : found->second;
}

AnimatorPlay::WeightedClips AnimatorPlay::ClipsOf(const AnimatorState& state) const {
    if (state.blend.empty()) {
        if (!state.clip) return {};
        return {{Overridden(animator, state.clip), 1.0f}};
    }
    const float at = values[size_t(state.blendPlace)];
    // Finds the first clip placed beyond the value, which needs the blend sorted by place. Before
    // the first and after the last clip, that one plays alone.
    const auto next = std::ranges::upper_bound(state.blend, at, {}, &BlendedClip::at);
    if (next == state.blend.begin()) return {{Overridden(animator, next->clip), 1.0f}};
    const BlendedClip& last = *(next - 1);
    if (next == state.blend.end()) return {{Overridden(animator, last.clip), 1.0f}};

    // The divisor is above 0, as next lies beyond the value and last does not. With places 0 and 2
    // and a value of 1.5 the share is 0.75: the clip at 2 gets 0.75, the one at 0 gets 0.25, and
    // they swap so that the heavier comes first.
    const float share = (at - last.at) / (next->at - last.at);
    WeightedClips clips = {{Overridden(animator, last.clip), 1 - share},
                           {Overridden(animator, next->clip), share}};
    if (share > 0.5f) std::swap(clips[0], clips[1]);
    return clips;
}

// The first clip of a blend decides for the whole of it.
bool AnimatorPlay::IsLooping(const AnimatorState& state) {
    const std::shared_ptr<AnimationClip>& clip = state.blend.empty() ? state.clip : state.blend.front().clip;
    return clip && clip->IsLooping();
}

// Blended by weight: 1 second at 0.25 and 2 seconds at 0.75 make a round of 1.75. The result is
// never 0, because Advance divides by it; a state without clips counts as one second.
double AnimatorPlay::LengthOf(const AnimatorState& state) const {
    constexpr double shortest = 0.001;
    const WeightedClips clips = ClipsOf(state);
    if (clips.empty()) return 1;
    double length = 0;
    for (const auto& [clip, weight] : clips)
        if (clip) length += double(clip->Length() * weight);
    return std::max(length, shortest);
}

float AnimatorPlay::SpeedOf(const AnimatorState& state) const {
    return state.speed * (state.speedPlace < 0 ? 1 : values[size_t(state.speedPlace)]);
}

AnimatorStateInfo AnimatorPlay::Describe(const StateRun& run) const {
    if (!run.state) return {};
    // The direction does not matter to the length: 2 seconds at speed -0.5 give 4. At speed 0 the
    // plain length is given instead of dividing by it.
    const float speed = std::abs(SpeedOf(*run.state));
    return {.fullPath = run.state->path,
            .name = run.state->name,
            .time = float(run.time),
            .length = float(LengthOf(*run.state)) / (speed > 0 ? speed : 1)};
}

bool AnimatorPlay::Holds(const AnimatorCondition& condition) const {
    using Test = AnimatorCondition::Test;
    const float value = values[size_t(condition.place)];
    switch (condition.is) {
        case Test::On:
            return value != 0;
        case Test::Off:
            return value == 0;
        case Test::Above:
            return value > condition.value;
        case Test::Below:
            return value < condition.value;
        case Test::Equal:
            return value == condition.value;
        case Test::Unequal:
            return value != condition.value;
    }
    return false;
}

// Also true when there are no conditions; IsDue then makes the transition wait for the end.
bool AnimatorPlay::Holds(const AnimatorTransition& transition) const {
    return std::ranges::all_of(transition.when, [this](const auto& condition) { return Holds(condition); });
}

// What plays once stays ended. A loop has ended only in the step that crosses a whole round: from
// 0.98 to 1.01 the floor goes from 0 to 1. Backwards from 0.02 to -0.01, the negated ceiling goes
// from -1 to 0.
bool AnimatorPlay::HasEnded(const StateRun& run) const {
    const bool isBackwards = SpeedOf(*run.state) < 0;
    if (!IsLooping(*run.state))
        return isBackwards ? run.time <= roundingSlack : run.time >= 1 - roundingSlack;
    const auto round = [&](double time) {
        return isBackwards ? -std::ceil(time - roundingSlack) : std::floor(time + roundingSlack);
    };
    return round(run.time) > round(run.before);
}

bool AnimatorPlay::IsDue(const AnimatorTransition& transition, const StateRun& run) const {
    // Without conditions it would otherwise be taken as soon as its state began.
    const bool waitsForEnd = transition.atEnd || transition.when.empty();
    return Holds(transition) && (!waitsForEnd || HasEnded(run));
}

bool AnimatorPlay::UsesTrigger(const AnimatorTransition& transition) const {
    return std::ranges::any_of(transition.when, [this](const AnimatorCondition& condition) {
        return controller->Parameters()[size_t(condition.place)].kind == AnimatorParameter::Kind::Trigger;
    });
}

// Puts back triggers only; other parameters keep their values.
void AnimatorPlay::UseUp(const AnimatorTransition& transition) {
    for (const AnimatorCondition& condition : transition.when)
        if (controller->Parameters()[size_t(condition.place)].kind == AnimatorParameter::Kind::Trigger)
            values[size_t(condition.place)] = 0;
}

// For a sub-machine, any state below it counts, at any depth. The dot keeps \"Base.Dance\" from
// matching \"Base.Dances.Twirl\".
static bool LeadsTo(const AnimatorTransition& transition, const AnimatorState& state) {
    return transition.machine ? state.path.starts_with(transition.machine->path + ".")
                              : transition.state == &state;
}

const AnimatorTransition* AnimatorPlay::FindDue(const Layer& layer) const {
    // Only a trigger starts what plays already anew: a switch that stays on would do so each frame.
    for (const AnimatorTransition* transition : layer.plan->allFromAny)
        if (IsDue(*transition, layer.current) &&
            (UsesTrigger(*transition) || !LeadsTo(*transition, *layer.current.state)))
            return transition;
    // The state's own transitions come second, in their written order.
    for (const AnimatorTransition& transition : layer.current.state->transitions)
        if (IsDue(transition, layer.current)) return &transition;
    return nullptr;
}

void AnimatorPlay::Tell(const AnimatorNode& node, void (StateBehaviour::*step)(Animator&, int) const,
                        int layer) {
    for (const std::shared_ptr<StateBehaviour>& behaviour : node.behaviours) {
        try {
            (behaviour.get()->*step)(animator, layer);
        } catch (...) {
            // One behaviour that throws is logged under its node's path, and the rest are still
            // told.
            Log::CurrentException(node.path);
        }
    }
}

// Through sub-machines to a state.
const AnimatorState& AnimatorPlay::Lead(const AnimatorTransition& transition, int layer) {
    const AnimatorTransition* way = &transition;
    while (way->machine) {
        const AnimatorMachine& machine = *way->machine;
        Tell(machine, &StateBehaviour::OnEnter, layer);
        // Conditions are read after OnEnter, so a parameter that the machine's behaviour sets
        // already counts for the choice.
        const auto open = std::ranges::find_if(machine.entry, [this](const auto& t) { return Holds(t); });
        way = open == machine.entry.end() ? &machine.first : &*open;
        UseUp(*way);
    }
    return *way->state;
}

void AnimatorPlay::Take(const AnimatorTransition& transition, int place) {
    // Comes before Lead, so the trigger that caused this transition is spent and can't open an
    // entry transition as well.
    UseUp(transition);
    const AnimatorState& state = Lead(transition, place);
    if (transition.seconds <= 0) return Enter(state, place);
    Layer& layer = layers[size_t(place)];
    // From here both states run side by side. The new one is told of its start now, the old one of
    // its end when Step completes the transition. As only a positive duration gets here, Show can
    // divide by it.
    layer.transition = &transition;
    layer.passed = 0;
    layer.next = Begin(state);
    Tell(state, &StateBehaviour::OnEnter, place);
}

void AnimatorPlay::Enter(const AnimatorState& state, int place) {
    Layer& layer = layers[size_t(place)];
    const AnimatorState* const left = layer.current.state;
    // The layer is complete before anyone is told, so a behaviour that asks for the current state
    // sees the new one, and one that calls Play is not overwritten. There is nothing to leave on
    // the very first entry.
    layer.current = Begin(state);
    layer.next = {};
    layer.transition = nullptr;
    if (left) Tell(*left, &StateBehaviour::OnExit, place);
    Tell(state, &StateBehaviour::OnEnter, place);
}

// What is played backwards and only once starts at its end.
AnimatorPlay::StateRun AnimatorPlay::Begin(const AnimatorState& state) const {
    const double time = SpeedOf(state) < 0 && !IsLooping(state) ? 1 : 0;
    // With before equal to time, a new run has not yet crossed a round.
    return {.state = &state, .time = time, .before = time};
}

void AnimatorPlay::Advance(StateRun& run, double seconds) {
    run.before = run.time;
    // Time counts in rounds, so a blend whose length changes keeps its place in the round. Half a
    // second at speed 2 in a state of 4 seconds adds 0.25.
    run.time += seconds * double(SpeedOf(*run.state)) / LengthOf(*run.state);
    for (const auto& [clip, weight] : ClipsOf(*run.state))
        if (clip && weight > 0)
            clip->CollectEvents(run.before * clip->Length(), run.time * clip->Length(), passed);
}

void AnimatorPlay::Step(int place, double seconds) {
    Layer& layer = layers[size_t(place)];
    Advance(layer.current, seconds);
    if (layer.transition) {
        Advance(layer.next, seconds);
        // Taken as an absolute value, so a transition also completes when the animator runs
        // backwards.
        layer.passed += std::abs(seconds);
        // No other transition is looked for until this one is done. One of 0.1 seconds at 0.04 a
        // frame ends in the third, at 0.12, and the state it led to may then leave in that same
        // frame.
        if (layer.passed < layer.transition->seconds - roundingSlack) return;
        const AnimatorState* const left = layer.current.state;
        layer.current = std::exchange(layer.next, {});
        layer.transition = nullptr;
        Tell(*left, &StateBehaviour::OnExit, place);
    }
    if (!isStarted) return;  // who was told has switched the object off
    if (const AnimatorTransition* const due = FindDue(layer)) Take(*due, place);
}

void AnimatorPlay::Update(float frame) {
    const double seconds = double(frame) * animator.Speed();
    Start();
    for (size_t i = 0; i < layers.size() && isStarted; ++i) Step(int(i), seconds);
    if (!isStarted) return;  // a state has switched the object off
    // Checked after the layers, whose behaviours may have ended the player.
    if (ownClip && (!player || player->IsGoing())) ownClip = nullptr;
    if (ownClip) {
        ownClip->CollectEvents(ownTime, ownTime + seconds, passed);
        ownTime += seconds;
    }
    // The pose comes before the events, so that the methods they call run after this frame's clips
    // are applied.
    Show();
    // The list is emptied before the calls, so one that updates the animator again gathers into a
    // new list and not into the one being walked.
    for (const ClipEvent& event : std::exchange(passed, {})) event.CallOn(animator.Object());
}

void AnimatorPlay::Show() {
    const auto add = [this](const StateRun& run, float share) {
        for (const auto& [clip, weight] : ClipsOf(*run.state))
            if (clip) puppet.Add(clip, clip->PlaceAt(run.time * clip->Length()), weight * share);
    };
    for (const Layer& layer : layers) {
        // After 0.025 of 0.1 seconds the share is 0.25: the old state's clips count 0.75 and the
        // new one's 0.25, each multiplied by its weight within its blend.
        const float share = layer.transition ? float(layer.passed) / layer.transition->seconds : 0;
        add(layer.current, 1 - share);
        if (layer.transition) add(layer.next, share);
        puppet.CloseLayer(layer.weight);
    }
    // Added as a last layer of full weight, which does not depend on the weights of the others.
    if (ownClip) {
        puppet.Add(ownClip, ownClip->PlaceAt(ownTime), 1);
        puppet.CloseLayer(1);
    }
    puppet.Show();
}

void AnimatorPlay::Play(AnimatorId name, int place) {
    const Layer* const layer = FindLayer(place);
    if (!layer) return;
    // Without this, a later Start would put the first state in place of the one asked for.
    Start();
    // A name that occurs in several sub-machines means the first one enlisted; the full path tells
    // them apart. A state that already plays begins anew.
    for (const AnimatorState* state : layer->plan->allStates)
        if (name == AnimatorId(state->name) || name == AnimatorId(state->path)) return Enter(*state, place);
}

// Runs in seconds, unlike the states, and follows the animator's speed but no state's. A null clip
// just ends the one playing.
void AnimatorPlay::PlayClip(std::shared_ptr<AnimationClip> clip, const Component& newPlayer) {
    ownClip = std::move(clip);
    player = &newPlayer;
    ownTime = 0;
}

}  // namespace platform
