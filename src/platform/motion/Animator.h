#pragma once

#include <map>

#include "platform/base/Signal.h"
#include "platform/motion/AnimatorController.h"
#include "platform/objects/Component.h"

namespace platform {

class AnimatorPlay;

// What plays on a layer; of an animator that plays nothing, all is 0.
struct AnimatorStateInfo {
    AnimatorId fullPath;  // "Base.Dances.Twirl"
    AnimatorId name;      // "Twirl"
    float time = 0;       // in rounds: 1 at the end of the first, and on
    float length = 0;     // seconds of a round, at the state's speed

    bool IsCalled(AnimatorId either) const { return either == name || either == fullPath; }
};

// Brings an object and all below it to life, by a controller of states and clips. Names that the controller
// does not know are ignored everywhere, and read as 0.
//
// When its object is switched off, it starts again from the first state, with the controller's own
// parameters; when only the component is, it pauses.
class Animator : public Component {
public:
    const std::shared_ptr<AnimatorController>& Controller() const { return controller; }

    std::vector<AnimatorParameter> Parameters() const;  // none without a controller
    bool GetBool(AnimatorId parameter) const;
    int GetInt(AnimatorId parameter) const;
    float GetFloat(AnimatorId parameter) const;
    void SetBool(AnimatorId parameter, bool value);
    void SetInt(AnimatorId parameter, int value);
    void SetFloat(AnimatorId parameter, float value);
    void SetTrigger(AnimatorId parameter);  // until a transition uses it up
    void ResetTrigger(AnimatorId parameter);

    AnimatorStateInfo CurrentState(int layer = 0) const;
    AnimatorStateInfo NextState(int layer = 0) const;  // while in transition
    bool IsInTransition(int layer = 0) const;
    std::vector<std::shared_ptr<AnimationClip>> CurrentClips(int layer = 0) const;  // the weightiest first

    // From its start, without a transition.
    void Play(AnimatorId state, int layer = 0);

    // Goes on by so many seconds at once; 0 takes a transition that is due.
    void Update(float seconds);

    float Speed() const { return speed; }
    void SetSpeed(float newSpeed) { speed = newSpeed; }
    bool KeepsState() const { return keepsState; }  // while its object is switched off
    void SetKeepsState(bool keeps) { keepsState = keeps; }
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);

    // Plays another clip wherever this animator's controller has the one of that name; none brings back its
    // own. Seen from the next frame on.
    void OverrideClip(const std::string& name, std::shared_ptr<AnimationClip> clip);
    const std::map<std::string, std::shared_ptr<AnimationClip>>& Overrides() const { return overrides; }

    // Plays a clip over all layers, in place of the last one so played. It ends with its player.
    void PlayClip(std::shared_ptr<AnimationClip> clip, const Component& player);

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    AnimatorPlay& Playing() const;
    void Advance();

    std::shared_ptr<AnimatorController> controller;
    float speed = 1;
    bool keepsState = false;
    std::map<std::string, std::shared_ptr<AnimationClip>> overrides;  // by the clip that each replaces

    mutable std::shared_ptr<AnimatorPlay> play;  // made when it is first needed
    Subscription turns;

    BOOST_DESCRIBE_CLASS(Animator, (Component),
                         (SetBool, SetInt, SetFloat, SetTrigger, ResetTrigger, Play, SetSpeed,
                          SetLayerWeight),
                         (), (controller, speed, keepsState, overrides))
};

}  // namespace platform
