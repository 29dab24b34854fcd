/*
 * Holds the two clips of a switch and its present state, so that toggles alternate between them,
 * beginning from a default set on waking.
 */
#pragma once

#include "presentation/audio_manager/AudioManager.h"

namespace Varrow::Tindle {

// The sounds of a switch.
class ToggleSoundPlayer : public Behaviour {
public:
    void ToggleSound();

    // Overwrites isOn, so the first state comes from defaultValue; with false, the first toggle
    // plays onClip.
    void OnWake() override { isOn = defaultValue; }

    float volume = 1;

private:
    std::shared_ptr<AudioClip> onClip;
    std::shared_ptr<AudioClip> offClip;
    Fenn::AudioManager::AudioManager::AudioType audioType = {};
    Fenn::AudioManager::AudioManager::PlaybackType playbackType = {};
    bool defaultValue = false;
    OptionalService<Fenn::AudioManager::AudioManager> audioManager;
    bool isOn = false;

    BOOST_DESCRIBE_CLASS(ToggleSoundPlayer, (Behaviour), (volume, ToggleSound), (),
                         (onClip, offClip, audioType, playbackType, defaultValue, audioManager))
};

}  // namespace Varrow::Tindle
