#pragma once

#include "platform/tasks/Routine.h"
#include "platform/values/Pool.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/AudioQueue.h"

namespace Fenn::AudioManager {

// A channel with sources of its own, all copies of one template.
class AudioController : public Behaviour {
public:
    using Clip = std::shared_ptr<AudioClip>;

    AudioController();

    virtual SourceLease Play(const Clip& clip, AudioManager::PlaybackType playbackType);

    SourceLease PlayClip(const Clip& clip);
    SourceLease QueueClip(const Clip& clip);  // gives the one source of all that is queued
    SourceLease LoopClip(const Clip& clip);   // until the channel is stopped

    void StopPlayback();  // all but what is queued
    bool IsPlaying() const;
    void Mute(bool state);  // what plays now

protected:
    bool _muted = false;

private:
    using Source = Ref<AudioSource>;

    static constexpr float ClipDestroyExtraDelay = 0.5f;  // seconds
    static constexpr size_t MaxSize = 1000;               // idle sources

    SourceLease GetSoundObject(const Clip& clip);
    void ReturnToPool(const Source& source);
    static Routine ReturnToPoolAfterDelay(SourceLease source, float delay);

    Source soundTemplate;
    Ref<AudioQueue> queueTemplate;
    Ref<AudioQueue> audioQueue;         // made for the first clip that is queued
    std::vector<Source> activeObjects;  // in the order in which they were taken
    Pool<Source> objectPool;

    BOOST_DESCRIBE_CLASS(AudioController, (Behaviour), (StopPlayback, Mute), (),
                         (soundTemplate, queueTemplate))
};

// The channel of voices, of which a new one interrupts the last.
class VOAudioController : public AudioController {
public:
    using AudioController::Play;
    SourceLease Play(const Clip& clip);

private:
    BOOST_DESCRIBE_CLASS(VOAudioController, (AudioController), (), (), ())
};

}  // namespace Fenn::AudioManager
