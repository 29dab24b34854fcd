/*
 * Puts a component's face on an AnimatorPlay, which holds the running state: parameter values,
 * layers and what plays on them. The play is made when something first asks for it, so parameters
 * can be set before the animator enters service. In service, the animators' phase calls Advance,
 * which hands the frame's time to Update and on to the play. Leaving service ends those calls, and
 * may also put the play back to its beginning.
 */
#include "platform/motion/Animator.h"

#include "platform/description/Register.h"
#include "platform/motion/AnimatorPlay.h"
#include "platform/motion/AnimatorWord.h"
#include "platform/runtime/Runtime.h"

namespace platform {

// Written as its name.
template <>
struct Form<AnimatorId> {
    // Keeps the hash alone, so the word has to be checked here, while the reader still has its
    // text.
    static void Read(AnimatorId& id, Reader& reader) {
        id = AnimatorId(reader.Text());
        CheckWord(AnimatorWord::kind, reader);
    }
    // A hash cannot be turned back into its name, hence null.
    static void Write(const AnimatorId&, Writer& writer) { writer.Null(); }
};

using Kind = AnimatorParameter::Kind;

// Const getters come through here too, so the play is mutable. The cast is needed because the play
// hands this animator to state behaviours, which take one they can change.
AnimatorPlay& Animator::Playing() const {
    if (!play) play = std::make_shared<AnimatorPlay>(const_cast<Animator&>(*this));
    return *play;
}

// Start does nothing on a play that is already started, so an animator that was paused goes on
// where it stopped.
void Animator::EnterService() {
    Playing().Start();
    turns = The<Phases>().At(Phase::Animators).Add(this, &Animator::Advance);
}

// With the object still active, only the component was switched off, and the play keeps its states
// and values for the next EnterService.
void Animator::LeaveService() {
    turns.End();
    if (!Object().IsActive() && !keepsState) Playing().Reset();
}

void Animator::Advance() { Update(The<Clock>().Delta()); }

void Animator::Update(float seconds) {
    if (!IsInService()) return;
    // The copy keeps the play alive until its Update returns, even if a call from within replaces
    // the member.
    const std::shared_ptr<AnimatorPlay> kept = play;  // what it calls may bring another controller
    if (kept) kept->Update(seconds);
}

std::vector<AnimatorParameter> Animator::Parameters() const {
    return controller ? controller->Parameters() : std::vector<AnimatorParameter>();
}

// All kinds are stored as float. A parameter asked for as the wrong kind reads as 0, just like an
// unknown one.
static float Get(AnimatorPlay& play, AnimatorId parameter, Kind kind) {
    const float* const value = play.Find(parameter, kind);
    return value ? *value : 0;
}

static void Set(AnimatorPlay& play, AnimatorId parameter, Kind kind, float value) {
    if (float* const known = play.Find(parameter, kind)) *known = value;
}

bool Animator::GetBool(AnimatorId parameter) const { return Get(Playing(), parameter, Kind::Bool) != 0; }
// Whole numbers pass through a float, which is exact up to 16777216 either way; a fraction is cut
// off towards zero.
int Animator::GetInt(AnimatorId parameter) const { return int(Get(Playing(), parameter, Kind::Int)); }
float Animator::GetFloat(AnimatorId parameter) const { return Get(Playing(), parameter, Kind::Float); }
void Animator::SetBool(AnimatorId parameter, bool value) { Set(Playing(), parameter, Kind::Bool, value); }
void Animator::SetInt(AnimatorId parameter, int value) { Set(Playing(), parameter, Kind::Int, float(value)); }
void Animator::SetFloat(AnimatorId parameter, float value) { Set(Playing(), parameter, Kind::Float, value); }
// Stays at 1 until a transition that asks for it is taken, so setting it twice before then counts
// once.
void Animator::SetTrigger(AnimatorId parameter) { Set(Playing(), parameter, Kind::Trigger, 1); }
void Animator::ResetTrigger(AnimatorId parameter) { Set(Playing(), parameter, Kind::Trigger, 0); }

// A layer number out of range gives the empty info, as does a layer that has not started.
AnimatorStateInfo Animator::CurrentState(int layer) const {
    const AnimatorPlay::Layer* const found = Playing().FindLayer(layer);
    return found ? Playing().Describe(found->current) : AnimatorStateInfo();
}

AnimatorStateInfo Animator::NextState(int layer) const {
    const AnimatorPlay::Layer* const found = Playing().FindLayer(layer);
    return found ? Playing().Describe(found->next) : AnimatorStateInfo();
}

bool Animator::IsInTransition(int layer) const {
    const AnimatorPlay::Layer* const found = Playing().FindLayer(layer);
    return found && found->transition;
}

// During a transition these are still the clips of the state being left.
std::vector<std::shared_ptr<AnimationClip>> Animator::CurrentClips(int layer) const {
    std::vector<std::shared_ptr<AnimationClip>> clips;
    const AnimatorPlay::Layer* const found = Playing().FindLayer(layer);
    if (!found || !found->current.state) return clips;
    for (const auto& [clip, weight] : Playing().ClipsOf(*found->current.state)) clips.push_back(clip);
    return clips;
}

void Animator::Play(AnimatorId state, int layer) { Playing().Play(state, layer); }

float Animator::LayerWeight(int layer) const {
    const AnimatorPlay::Layer* const found = Playing().FindLayer(layer);
    return found ? found->weight : 0;
}

// Lasts until the play is reset, which brings back the controller's weight.
void Animator::SetLayerWeight(int layer, float weight) {
    if (AnimatorPlay::Layer* const found = Playing().FindLayer(layer))
        found->weight = std::clamp(weight, 0.0f, 1.0f);
}

// The play looks clips up by name whenever it needs them, so a change here reaches states that are
// already playing.
void Animator::OverrideClip(const std::string& name, std::shared_ptr<AnimationClip> clip) {
    if (clip)
        overrides[name] = std::move(clip);
    else
        overrides.erase(name);
}

void Animator::PlayClip(std::shared_ptr<AnimationClip> clip, const Component& player) {
    Playing().PlayClip(std::move(clip), player);
}

}  // namespace platform

PLATFORM_REGISTER(platform::Animator)
