#pragma once

#include "platform/tasks/Routine.h"
#include "platform/values/Pool.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/AudioQueue.h"

namespace Fenn::AudioManager {

// A channel with sources of its own, all copies of one template.
class AudioController : public platform::Behaviour {
public:
    using Clip = std::shared_ptr<platform::AudioClip>;

    AudioController();

    virtual platform::SourceLease Play(const Clip& clip, AudioManager::PlaybackType playbackType);

    platform::SourceLease PlayClip(const Clip& clip);
    platform::SourceLease QueueClip(const Clip& clip);  // gives the one source of all that is queued
    platform::SourceLease LoopClip(const Clip& clip);   // until the channel is stopped

    void StopPlayback();  // all but what is queued
    bool IsPlaying() const;
    void Mute(bool state);  // what plays now

protected:
    bool _muted = false;

private:
    using Source = platform::Ref<platform::AudioSource>;

    static constexpr float ClipDestroyExtraDelay = 0.5f;  // seconds
    static constexpr size_t MaxSize = 1000;               // idle sources

    platform::SourceLease GetSoundObject(const Clip& clip);
    void ReturnToPool(const Source& source);
    static platform::Routine ReturnToPoolAfterDelay(platform::SourceLease source, float delay);

    Source soundTemplate;
    platform::Ref<AudioQueue> queueTemplate;
    platform::Ref<AudioQueue> audioQueue;  // made for the first clip that is queued
    std::vector<Source> activeObjects;     // in the order in which they were taken
    platform::Pool<Source> objectPool;

    BOOST_DESCRIBE_CLASS(AudioController, (platform::Behaviour), (StopPlayback, Mute), (),
                         (soundTemplate, queueTemplate))
};

// The channel of voices, of which a new one interrupts the last.
class VOAudioController : public AudioController {
public:
    using AudioController::Play;
    platform::SourceLease Play(const Clip& clip);

private:
    BOOST_DESCRIBE_CLASS(VOAudioController, (AudioController), (), (), ())
};

}  // namespace Fenn::AudioManager
