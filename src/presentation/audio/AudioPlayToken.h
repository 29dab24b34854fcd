#pragma once

#include <memory>
#include <string>

#include "platform/base/Guid.h"
#include "platform/sound/SourceLease.h"
#include "platform/tasks/Task.h"
#include "presentation/audio/AudioConfig.h"

namespace Olm_Core::Audio {

// What is to be played, where and how.
struct AudioPlayPlan {
    SourceLease audioSource;
    std::string audioClipID;  // the key of the clip
    AudioClipUnloadType audioClipUnloadType = AudioClipUnloadType::AfterPlayback;
    std::string audioGroupName;
    std::string audioLayerName;  // empty for the layer without a name
    float clipVolume = 1;        // 0 to 1
    bool isLoop = false;
    CancellationToken cancellationToken;
};

// One playing of a sound, from before its clip is loaded to its end. Whoever started it can wait for the end:
//
//     if (const auto token = _audioService->PlayAudio(_praise)) co_await *token;
//
// Once it has ended, its source reads as none, and all that is asked of it does nothing.
class AudioPlayToken : public AudioPlayPlan, public std::enable_shared_from_this<AudioPlayToken> {
public:
    AudioPlayToken() = default;  // of a sound that cannot be played: it has ended
    explicit AudioPlayToken(AudioPlayPlan plan) : AudioPlayPlan(std::move(plan)), stage(Stage::Loading) {}

    const Guid uniqueId = The<Random>().NewGuid();

    bool IsValid() const { return stage != Stage::Ended && audioSource; }
    bool IsLoading() const { return stage == Stage::Loading; }
    bool IsPaused() const { return isPaused; }
    bool IsWanted() const { return IsValid() && !cancellationToken.IsCancelled(); }

    // A sound that is paused while it loads waits at its start.
    void Pause();
    void UnPause();

    void Mute() { audioSource.SetMuted(true); }
    void Unmute() { audioSource.SetMuted(false); }

    void MarkPlaying() { stage = Stage::Playing; }
    void MarkInvalid() { stage = Stage::Ended; }

    // Completes at the end of the sound, whatever has ended it.
    Task<> GetAwaiter();
    auto operator co_await() { return GetAwaiter().operator co_await(); }

private:
    enum class Stage { Loading, Playing, Ended };

    Stage stage = Stage::Ended;
    bool isPaused = false;
};

using AudioPlayTokenPointer = std::shared_ptr<AudioPlayToken>;

}  // namespace Olm_Core::Audio
