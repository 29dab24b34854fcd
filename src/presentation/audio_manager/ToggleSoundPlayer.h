#pragma once

#include "presentation/audio_manager/AudioManager.h"

namespace Varrow::Tindle {

// The sounds of a switch.
class ToggleSoundPlayer : public platform::Behaviour {
public:
    void ToggleSound();

    void OnWake() override { isOn = defaultValue; }

    float volume = 1;

private:
    std::shared_ptr<platform::AudioClip> onClip;
    std::shared_ptr<platform::AudioClip> offClip;
    Fenn::AudioManager::AudioManager::AudioType audioType = {};
    Fenn::AudioManager::AudioManager::PlaybackType playbackType = {};
    bool defaultValue = false;
    platform::Ref<Fenn::AudioManager::AudioManager> audioManager;
    bool isOn = false;

    BOOST_DESCRIBE_CLASS(ToggleSoundPlayer, (platform::Behaviour), (volume, ToggleSound), (),
                         (onClip, offClip, audioType, playbackType, defaultValue, audioManager))
    friend void Mark(platform::Marks<ToggleSoundPlayer>& marks);
};

}  // namespace Varrow::Tindle
