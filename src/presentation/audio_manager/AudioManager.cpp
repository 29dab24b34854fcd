/*
 * Sends each sound to the music, effects or voice channel and keeps the timing between voices.
 * Sounds of all kinds pass through Play, which notes a voice's clip and the time of its end.
 * TakeBreath uses that time to space sentences, and AnyOf uses the clip to avoid a repetition. The
 * asynchronous methods wait for the length of the clip and do not watch the source. The volumes of
 * whole channels are set on the mixer in decibels, that of a single sound on its source.
 */
#include "presentation/audio_manager/AudioManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include <fmt/format.h>

#include "core/values/ListUtils.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"
#include "presentation/audio_manager/AudioController.h"

PLATFORM_REGISTER(Fenn::AudioManager::AudioManager)

namespace Fenn::AudioManager {

void AudioManager::OnEnable() {
    HearWhileEnabled(The<World>().SceneUnloaded(), [this](const Scene&) { StopAll(); });
}

SourceLease AudioManager::Play(const std::shared_ptr<AudioClip>& clip, AudioType audioType,
                               PlaybackType playbackType, float volume, bool useQueueForVO) {
    if (!clip) {
        Log::Error(fmt::format("Failed to play sound. ({})", NameOf(this)));
        return nullptr;
    }
    SourceLease source;
    switch (audioType) {
        case AudioType::VO: {
            lastVoice = clip;
            // A voice of 3 seconds that starts at 10 ends at 13. One that interrupts it overwrites
            // this.
            lastWord = The<Clock>().Now() + clip->Length();
            // Both conditions are needed; otherwise the playback type is dropped, and even a LOOP
            // is played once by the overload that interrupts.
            const bool isQueued = playbackType == PlaybackType::QUEUE && useQueueForVO;
            source = isQueued ? vOController->Play(clip, playbackType) : vOController->Play(clip);
            break;
        }
        case AudioType::SFX:
            source = sFXController->Play(clip, playbackType);
            break;
        case AudioType::MUSIC:
            source = musicController->Play(clip, playbackType);
            break;
        case AudioType::NONE:
            break;
    }
    // 0 is a volume like others and silences the sound; only -1 or less leaves the source as it
    // is.
    if (volume > -1) source.SetVolume(volume);
    return source;
}

Task<> AudioManager::PlayAsync(std::shared_ptr<AudioClip> clip, AudioType audioType,
                               PlaybackType playbackType) {
    Play(clip, audioType, playbackType);
    // Play has already logged a missing clip, which has no length to wait for. A clip of 1.25
    // seconds gives 1250 milliseconds.
    if (clip) co_await DelayMilliseconds(clip->Length() * 1000, {}, TimeKind::Real);
}

Task<> AudioManager::PlayAsync(std::shared_ptr<AudioClip> clip, AudioType audioType,
                               CancellationToken cancellation, float volume) {
    // The breath has to come before Play, which overwrites `lastWord` with the end of the new
    // voice.
    if (audioType == AudioType::VO) co_await TakeBreath(cancellation);
    Play(clip, audioType, PlaybackType::ONESHOT, volume);
    if (clip) co_await Delay(clip->Length(), cancellation);
}

// Whoever interrupts somebody needs none.
Task<> AudioManager::TakeBreath(CancellationToken cancellation) const {
    // If the last voice ended at 13 and it is 13.1 now, 0.3 seconds are left to wait. At 12 the
    // silence is -1: that voice is being interrupted, and there is no wait. The initial -1 of
    // `lastWord` keeps the first voice from waiting, even at time 0.
    const double silence = The<Clock>().Now() - lastWord;
    if (silence >= 0 && silence < Breath) co_await Delay(Breath - silence, cancellation);
}

// The list must not be empty, which the callers check. The result refers into the list and must
// not outlive it.
const std::shared_ptr<AudioClip>& AudioManager::AnyOf(const AudioClips& clips) const {
    // If the last voice is not among the clips, the place passed on equals their number, 3 for
    // three clips, and so is the place of none.
    const auto last = std::ranges::find(clips, lastVoice.lock());
    return clips[Utils::ListUtils::AnotherPlace(int(clips.size()), int(last - clips.begin()))];
}

static bool IsEmpty(const AudioClips& clips) {
    if (clips.empty()) Log::Warning("AudioClip list is empty.");
    return clips.empty();
}

SourceLease AudioManager::PlayRandom(const AudioClips& clips, AudioType audioType,
                                     PlaybackType playbackType) {
    return IsEmpty(clips) ? nullptr : Play(AnyOf(clips), audioType, playbackType);
}

Task<> AudioManager::PlayRandomAsync(const AudioClips& clips, AudioType audioType,
                                     PlaybackType playbackType) {
    // PlayAsync takes the clip by value, so the list need not live until the task ends.
    return IsEmpty(clips) ? Task<>() : PlayAsync(AnyOf(clips), audioType, playbackType);
}

Task<> AudioManager::PlayRandomAsync(const AudioClips& clips, AudioType audioType,
                                     CancellationToken cancellation) {
    // Here an empty list is passed over without a warning.
    return clips.empty() ? Task<>() : PlayAsync(AnyOf(clips), audioType, cancellation, 1);
}

// The lines come by value because they are used only after the fanfare, when the caller's list may
// be gone.
Task<> AudioManager::Praise(AudioClips lines, CancellationToken cancellation) {
    constexpr float fanfare = 0.6f;  // seconds
    if (lines.empty()) co_return;
    co_await Delay(fanfare, cancellation);
    co_await PlayRandomAsync(lines, AudioType::VO, cancellation);
}

// Asks the sources and not `lastWord`, so a voice that was stopped early counts as silent.
bool AudioManager::IsSpeaking() const { return vOController && vOController->IsPlaying(); }

Task<> AudioManager::WaitForSilence(CancellationToken cancellation) {
    constexpr float patience = 8;  // with a child who lets friends answer on and on
    float silence = 0;
    // The silence has to last without a break, as any voice sets it back to 0; a short gap between
    // two voices does not end the wait. With frames of 0.25 seconds, two silent ones in a row make
    // 0.5 and are enough. `waited` grows in either case and ends the loop after 8 seconds.
    for (float waited = 0; silence < Breath && waited < patience; co_await NextFrame(cancellation)) {
        waited += The<Clock>().Delta();
        silence = IsSpeaking() ? 0 : silence + The<Clock>().Delta();
    }
}

void AudioManager::Stop(AudioType audioType) {
    switch (audioType) {
        case AudioType::MUSIC:
            return musicController->StopPlayback();
        case AudioType::SFX:
            return sFXController->StopPlayback();
        case AudioType::VO:
            return vOController->StopPlayback();
        case AudioType::NONE:
            return;
    }
}

void AudioManager::StopAll() {
    for (const AudioType audioType : {AudioType::MUSIC, AudioType::SFX, AudioType::VO}) Stop(audioType);
}

void AudioManager::MuteAudio(AudioType audioType, bool state) {
    if (audioType == AudioType::VO) vOController->Mute(state);
    if (audioType == AudioType::MUSIC) musicController->Mute(state);
}

void AudioManager::SetVolume(const char* parameter, float decibels) {
    // A missing mixer and a parameter that it does not accept end in the same warning, and the
    // volume stays as it was.
    if (!audioMixer || !audioMixer->SetParameter(parameter, decibels))
        Log::Warning(fmt::format("{} has no mixer with a '{}'.", NameOf(this), parameter));
}

static float Decibels(float level) {
    // Level 1 gives 0 decibels, 0.5 about -6 and 0.1 gives -20. The logarithm of a negative level
    // would be no number, so it is treated as silence, like 0.
    return level > 0 ? 20 * std::log10(level) : -std::numeric_limits<float>::infinity();
}

void AudioManager::SetMasterVolume(float level) { SetVolume("MasterVolume", Decibels(level)); }
void AudioManager::SetMusicVolume(float level) { SetVolume("MusicVolume", Decibels(level)); }
void AudioManager::SetSFXVolume(float level) { SetVolume("SFXVolume", Decibels(level)); }

void AudioManager::SetVOVolume(float level) {
    // Level 0.5 gives -40 decibels here, where the other channels get about -6. The clamp keeps
    // levels outside 0 to 1 within the bounds: 2 gives 0 decibels, as 1 does.
    SetVolume("VOVolume", std::lerp(LowerVolumeBound, UpperVolumeBound, std::clamp(level, 0.0f, 1.0f)));
}

}  // namespace Fenn::AudioManager
