#pragma once

#include "platform/objects/SceneEvent.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/utils/InactivityHandler.h"

namespace Fenn::AudioManager {

// Speaks whenever the child has not touched anything for a while, and counts from its switching on.
class InactivityPrompter : public Behaviour {
public:
    void OnEnable() override;
    void OnStart() override;
    void OnUpdate() override;

protected:
    virtual void OnInactivity() = 0;

    void CheckManager() const;  // says so when there is none
    void CountAnew();

    // Any one of them, in place of the voice that speaks; gives the clip that plays, or none.
    std::shared_ptr<AudioClip> PlayRandomClip(const AudioClips& clips);

    OptionalService<AudioManager> audioManager;

private:
    float inactivityTimeout = 5;  // seconds
    std::shared_ptr<Utils::Inactivity::InactivityHandler> inactivityHandler;

    BOOST_DESCRIBE_CLASS(InactivityPrompter, (Behaviour), (), (audioManager), (inactivityTimeout))
};

class InactivityAudioPlayer : public InactivityPrompter {
public:
    SceneEvent<std::shared_ptr<AudioClip>> OnAudioPlayed;

protected:
    void OnInactivity() override;

private:
    AudioClips inactivityAudioClips;

    BOOST_DESCRIBE_CLASS(InactivityAudioPlayer, (InactivityPrompter), (OnAudioPlayed), (),
                         (inactivityAudioClips))
};

}  // namespace Fenn::AudioManager
