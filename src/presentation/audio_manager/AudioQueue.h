#pragma once

#include <deque>

#include "platform/objects/Behaviour.h"
#include "platform/sound/SourceLease.h"

namespace Fenn::AudioManager {

// Plays clips one after the other on the source of its own object.
class AudioQueue : public platform::Behaviour {
public:
    void Play(std::shared_ptr<platform::AudioClip> clip) { clipQueue.push_back(std::move(clip)); }
    void SetVolume(float volume) { audioSource->SetVolume(volume); }
    platform::SourceLease GetAudioSource() const { return platform::SourceLease(audioSource); }

    void OnWake() override;
    void OnUpdate() override;

private:
    platform::Ref<platform::AudioSource> audioSource;
    std::deque<std::shared_ptr<platform::AudioClip>> clipQueue;

    BOOST_DESCRIBE_CLASS(AudioQueue, (platform::Behaviour), (SetVolume), (), ())
};

}  // namespace Fenn::AudioManager
