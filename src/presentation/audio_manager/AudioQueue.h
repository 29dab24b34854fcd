#pragma once

#include <deque>

#include "platform/objects/Behaviour.h"
#include "platform/sound/SourceLease.h"

namespace Fenn::AudioManager {

// Plays clips one after the other on the source of its own object.
class AudioQueue : public Behaviour {
public:
    void Play(std::shared_ptr<AudioClip> clip) { clipQueue.push_back(std::move(clip)); }
    void SetVolume(float volume) { audioSource->SetVolume(volume); }
    SourceLease GetAudioSource() const { return SourceLease(audioSource); }

    void OnWake() override;
    void OnUpdate() override;

private:
    float pause = 0;  // seconds between two clips
    float silence = std::numeric_limits<float>::max();
    Ref<AudioSource> audioSource;
    std::deque<std::shared_ptr<AudioClip>> clipQueue;

    BOOST_DESCRIBE_CLASS(AudioQueue, (Behaviour), (SetVolume), (), (pause))
};

}  // namespace Fenn::AudioManager
