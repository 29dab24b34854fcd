#pragma once

#include "presentation/audio_manager/SpokenLines.h"

namespace Fenn::AudioManager {

// Plays any one of some sounds that each language has for itself. They load at its start; until they are
// there it plays nothing.
class LocalisedClipsPlayer : public Behaviour {
public:
    virtual void Play();
    void Stop() { audioSource.Stop(); }

    void OnStart() override { Detach(LoadLines(*this, Lifetime())); }

protected:
    SourceLease audioSource;  // of the last play

private:
    SpokenLines localisedAudioClips;
    AudioManager::AudioType audioType = {};
    AudioManager::PlaybackType playbackType = {};
    OptionalService<AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(LocalisedClipsPlayer, (Behaviour), (Play, Stop), (),
                         (localisedAudioClips, audioType, playbackType, audioManager))
};

class LocalisedSoundPlayer : public LocalisedClipsPlayer {
    BOOST_DESCRIBE_CLASS(LocalisedSoundPlayer, (LocalisedClipsPlayer), (), (), ())
};

// Never plays over itself.
class SoundPlayerAvailableAfterPlay : public LocalisedClipsPlayer {
public:
    void Play() override;

private:
    BOOST_DESCRIBE_CLASS(SoundPlayerAvailableAfterPlay, (LocalisedClipsPlayer), (), (), ())
};

}  // namespace Fenn::AudioManager
