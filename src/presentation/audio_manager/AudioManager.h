#pragma once

#include "platform/objects/Behaviour.h"
#include "platform/sound/SourceLease.h"
#include "platform/tasks/Task.h"

namespace Fenn::AudioManager {

class AudioController;
class VOAudioController;

using AudioClips = std::vector<std::shared_ptr<AudioClip>>;

// Plays the sounds of a scene on three channels. All of them fall silent whenever a scene is unloaded.
//
// Whoever plays a sound may change or stop it until its channel takes the source back; from then on his lease
// reads as none.
class AudioManager : public Behaviour {
public:
    enum class AudioType { NONE = 0, MUSIC = 1, SFX = 2, VO = 3 };
    BOOST_DESCRIBE_NESTED_ENUM(AudioType, NONE, MUSIC, SFX, VO)
    enum class PlaybackType { NONE = 0, ONESHOT = 1, QUEUE = 2, LOOP = 3 };
    BOOST_DESCRIBE_NESTED_ENUM(PlaybackType, NONE, ONESHOT, QUEUE, LOOP)

    // A voice interrupts the one before it and never loops, unless it is queued and `useQueueForVO` is set:
    // then it waits for its turn beside the others. A volume of -1 keeps that of the channel.
    SourceLease Play(const std::shared_ptr<AudioClip>& clip, AudioType audioType,
                     PlaybackType playbackType = PlaybackType::ONESHOT, float volume = 1,
                     bool useQueueForVO = false);

    // Until the clip is over by real time, in whole milliseconds; whoever stops the sound earlier still
    // waits.
    Task<> PlayAsync(std::shared_ptr<AudioClip> clip, AudioType audioType, PlaybackType playbackType);

    // Once, until the clip is over by game time. A cancellation ends the wait, not the sound. A voice that
    // follows another takes a breath first.
    Task<> PlayAsync(std::shared_ptr<AudioClip> clip, AudioType audioType, CancellationToken cancellation,
                     float volume);

    // The same with any one of the clips, but for the voice that was heard last: nobody repeats himself.
    SourceLease PlayRandom(const AudioClips& clips, AudioType audioType, PlaybackType playbackType);
    Task<> PlayRandomAsync(const AudioClips& clips, AudioType audioType, PlaybackType playbackType);
    Task<> PlayRandomAsync(const AudioClips& clips, AudioType audioType, CancellationToken cancellation);

    // Any one of the lines, behind a fanfare that begins now: together they are not understood.
    Task<> Praise(AudioClips lines, CancellationToken cancellation);

    bool IsSpeaking() const;

    // Until all voices have ended, and a breath longer; for some seconds at most.
    Task<> WaitForSilence(CancellationToken cancellation);

    // What is queued plays on.
    void Stop(AudioType audioType);
    void StopAll();

    void MuteAudio(AudioType audioType, bool state);  // music and voice only

    // From 0, silence, to 1, as it was recorded.
    void SetMasterVolume(float level);
    void SetMusicVolume(float level);
    void SetSFXVolume(float level);
    void SetVOVolume(float level);  // evenly in decibels

    void OnEnable() override;

private:
    static constexpr float LowerVolumeBound = -80;  // decibels, of a voice at level 0
    static constexpr float UpperVolumeBound = 0;
    static constexpr float Breath = 0.4f;  // seconds between two sentences

    void SetVolume(const char* parameter, float decibels);
    const std::shared_ptr<AudioClip>& AnyOf(const AudioClips& clips) const;
    Task<> TakeBreath(CancellationToken cancellation) const;

    std::shared_ptr<AudioMixer> audioMixer;
    Ref<AudioController> musicController;
    Ref<AudioController> sFXController;
    Ref<VOAudioController> vOController;
    std::weak_ptr<AudioClip> lastVoice;
    double lastWord = -1;  // when that ends, by the app's clock

    BOOST_DESCRIBE_CLASS(AudioManager, (Behaviour),
                         (Stop, StopAll, MuteAudio, SetMasterVolume, SetMusicVolume, SetSFXVolume,
                          SetVOVolume),
                         (), (audioMixer, musicController, sFXController, vOController))
};

}  // namespace Fenn::AudioManager
