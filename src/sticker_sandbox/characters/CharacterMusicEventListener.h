#pragma once

#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/MusicEventListener.h"
#include "sticker_sandbox/stickers/AnimationController.h"
#include "sticker_sandbox/stickers/AnimationRoutines.h"

namespace Fenn::Sandbox::Characters {

// Lets somebody who is no sticker move and sound along with the song. The animator may know the trigger
// "Interact", the bool "Action", and a clip "Action" that is exchanged.
class CharacterMusicEventListener : public Varrow::Tindle::Sandbox::MusicEventListener {
public:
    void OnAudioEventEventTriggered(int eventID) override;
    void DeactivateAll();

    void OnWake() override;

private:
    void SetInteract(int triggerNumber);
    void SetAction(std::shared_ptr<AnimationClip> clip);

    Ref<Animator> animator;
    std::vector<AudioEvents::MusicEventHandler> musicEvents;
    Service<Fenn::AudioManager::AudioManager> audioManager;

    std::optional<Stickers::AnimationController> animationController;
    Ref<Utilities::AnimationRoutines> animationRoutines;

    BOOST_DESCRIBE_CLASS(CharacterMusicEventListener, (MusicEventListener), (DeactivateAll), (),
                         (animator, musicEvents, audioManager))
};

}  // namespace Fenn::Sandbox::Characters
