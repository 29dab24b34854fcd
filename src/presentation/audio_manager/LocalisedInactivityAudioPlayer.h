#pragma once

#include "presentation/audio_manager/InactivityAudioPlayer.h"
#include "presentation/audio_manager/SpokenLines.h"

namespace Fenn::AudioManager {

// Has its prompts in the selected language, and counts from their loading on.
class LocalisedInactivityAudioPlayer : public InactivityPrompter {
public:
    void OnStart() override;

protected:
    void OnInactivity() override { PlayRandomClip(inactivityClips); }

private:
    Task<> LoadPrompts();

    SpokenLines inactivityClips;

    BOOST_DESCRIBE_CLASS(LocalisedInactivityAudioPlayer, (InactivityPrompter), (), (), (inactivityClips))
};

}  // namespace Fenn::AudioManager
