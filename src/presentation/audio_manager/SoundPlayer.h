#pragma once

#include "presentation/audio_manager/AudioManager.h"

namespace Varrow::Tindle {

// Plays any one of its clips: at its start, whenever it is enabled, or when somebody says so. With both flags
// set it waits for somebody.
class SoundPlayer : public Behaviour {
public:
    void Play();
    void Play(int index);
    void Stop() { audioSource.Stop(); }
    void Toggle(bool enable);         // on: the last sound again, else the first clip
    void SetVolume(float newVolume);  // of the last sound

    void OnEnable() override;
    void OnStart() override;

    float volume = 1;  // of the sounds to come

private:
    Fenn::AudioManager::AudioClips audioClips;
    Fenn::AudioManager::AudioManager::AudioType audioType = {};
    Fenn::AudioManager::AudioManager::PlaybackType playbackType = {};
    bool playOnAwake = false;
    bool playOnEnable = false;
    OptionalService<Fenn::AudioManager::AudioManager> audioManager;
    SourceLease audioSource;

    BOOST_DESCRIBE_CLASS(SoundPlayer, (Behaviour), (volume, (void())Play, Stop, Toggle, SetVolume), (),
                         (audioClips, audioType, playbackType, playOnAwake, playOnEnable, audioManager))
};

}  // namespace Varrow::Tindle
