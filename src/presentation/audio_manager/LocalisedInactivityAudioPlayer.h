#pragma once

#include "platform/locales/LocalisedReference.h"
#include "presentation/audio_manager/InactivityAudioPlayer.h"

namespace Fenn::AudioManager {

// Has its prompts in the selected language, and counts from their loading on.
class LocalisedInactivityAudioPlayer : public InactivityPrompter {
public:
    void OnStart() override;

protected:
    void OnInactivity() override { PlayRandomClip(inactivityAudioClips); }

private:
    Task<> LoadPrompts();

    std::vector<LocalisedReference> inactivityClips;
    AudioClips inactivityAudioClips;

    BOOST_DESCRIBE_CLASS(LocalisedInactivityAudioPlayer, (InactivityPrompter), (), (), (inactivityClips))
};

}  // namespace Fenn::AudioManager
