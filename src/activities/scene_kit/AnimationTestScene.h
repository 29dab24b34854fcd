/*
 * Three behaviours for looking at animations, loosely joined. AnimationManager holds the selection
 * and the signal, AnimationTestSceneUI finds it in the world and listens, and the music manager
 * deals only with the sound source it finds from its own object. The manager describes no fields
 * because it gathers its characters itself.
 */
#pragma once

#include "platform/motion/Animator.h"
#include "platform/sound/AudioSource.h"
#include "platform/ui/Label.h"

// A scene in which somebody who animates steps through characters and clips, by the arrow keys.

namespace Varrow::Tindle {

class AnimationManager : public Behaviour {
public:
    // Lets others listen while the signal itself stays private.
    Listeners<std::string> OnNewAnimation() { return Listeners(newAnimation); }

    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void TriggerAnimationChangeEvent();

private:
    void SetCurrentCharacterActive();
    void SwitchCharacter(int direction);
    void SwitchAnimation(int direction);
    void CheckForSwitchAnimation();
    void CheckForAnimationChange();

    std::vector<Ref<Animator>> animators;
    // Stays within animators as long as that list is not empty.
    int currentCharacterIndex = 0;
    // Empty until a clip has been seen playing, and nothing is raised until then.
    std::string currentAnimationName;
    // Belongs to the current character alone and is replaced at each switch, together with the
    // index below.
    std::vector<std::shared_ptr<AnimationClip>> animationClips;
    int currentClipIndex = 0;
    Signal<std::string> newAnimation;

    BOOST_DESCRIBE_CLASS(AnimationManager, (Behaviour), (TriggerAnimationChangeEvent), (), ())
};

// M mutes the music, R begins it again.
class AnimationTestSceneMusicManager : public Behaviour {
public:
    void OnWake() override { audioSource = Object().Find<AudioSource>(); }
    void OnStart() override { audioSource->Play(); }
    void OnUpdate() override;

private:
    Ref<AudioSource> audioSource;
    BOOST_DESCRIBE_CLASS(AnimationTestSceneMusicManager, (Behaviour), (), (), ())
};

class AnimationTestSceneUI : public Behaviour {
public:
    void OnStart() override;

private:
    void UpdateAnimationText(const std::string& animationName);

    Ref<Label> currentAnimation;
    BOOST_DESCRIBE_CLASS(AnimationTestSceneUI, (Behaviour), (), (), (currentAnimation))
};

}  // namespace Varrow::Tindle
