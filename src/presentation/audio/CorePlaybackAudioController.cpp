/*
 * Turns a request to play into a token and follows that token through loading, playing and
 * clean-up. PlayAudio lists the token and starts a detached task, which loads the clip, starts the
 * source, waits for the end and then calls TryToUnloadAudioClip. StopAudio only stops the source
 * and marks the token invalid; the waiting task notices and does the rest. A token's place in
 * `_audioPlaybacks` shows that its clean-up is still due, so the task and Dispose cannot both do
 * it.
 */
#include "presentation/audio/CorePlaybackAudioController.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Olm_Core::Audio::CorePlaybackAudioController)

namespace Olm_Core::Audio {

AudioPlayTokenPointer CorePlaybackAudioController::PlayAudio(const AudioData& audioData, bool isLoop,
                                                             SourceLease audioSource,
                                                             CancellationToken cancellationToken) {
    return PlayAudio({.audioSource = std::move(audioSource),
                      .audioClipID = audioData.AudioClipID(),
                      .audioClipUnloadType = audioData.GetAudioClipUnloadType(),
                      .audioGroupName = audioData.AudioGroupName(),
                      .audioLayerName = audioData.AudioLayerName(),
                      .clipVolume = audioData.AudioVolume(),
                      .isLoop = isLoop,
                      .cancellationToken = std::move(cancellationToken)});
}

// What is taken here, `TryToUnloadAudioClip` gives back.
AudioPlayTokenPointer CorePlaybackAudioController::PlayAudio(AudioPlayPlan plan) {
    const auto token = std::make_shared<AudioPlayToken>(std::move(plan));
    // The token is listed and counted before its task starts, because the clean-up at the end of
    // the task passes over tokens that are not in the list.
    _audioPlaybacks.push_back(token);
    _audioClipsUsageContainer->IncreaseAssetReferenceUsageCount(*token);
    _audioLayersController->AddTokenToLayer(token);
    Detach(PrepareAndPlayAudioClip(token));
    return token;
}

Task<> CorePlaybackAudioController::PrepareAndPlayAudioClip(AudioPlayTokenPointer token) {
    std::shared_ptr<AudioClip> clip;
    std::shared_ptr<AudioMixerGroup> group;
    // Without its mixer group the clip is not even loaded; it stays null and takes the same path
    // as a failed load.
    if (_audioMixersProvider->AudioMixerGroupsDictionary().TryGetValue(token->audioGroupName, group))
        clip = co_await PrepareAudioClip(token);
    else
        Log::Warning(fmt::format("There is no mixer group '{}'.", token->audioGroupName));

    // A null clip is an error only while the token is valid; one that was stopped during the load
    // passes quietly.
    if (!clip && token->IsValid()) {
        Log::Error(fmt::format("[{}] PrepareAudioClip completed with Faulted result!",
                               SimpleName(TypeName(typeid(*this)))));
        token->MarkInvalid();
    }
    if (token->IsWanted()) {
        AudioSource& source = *token->audioSource.Source();
        source.SetClip(clip);
        source.SetGroup(group);
        source.SetLooping(token->isLoop);
        source.SetVolume(token->clipVolume);
        source.Play();
        if (token->IsPaused()) source.Pause();
        token->MarkPlaying();
    }
    // Paused is asked for separately, so that a pause is not taken for the end of the sound. A
    // token that was not started for want of a clip or a wish passes at once.
    co_await WaitUntil(
        [token] { return !token->IsWanted() || !(token->audioSource.IsPlaying() || token->IsPaused()); });
    TryToUnloadAudioClip(token);
}

// A failed load becomes a null clip, so the caller still reaches its clean-up and the token does
// not stay in the list.
Task<std::shared_ptr<AudioClip>> CorePlaybackAudioController::PrepareAudioClip(AudioPlayTokenPointer token) {
    try {
        co_return co_await _audioClipLoader->LoadAudioClip(*token);
    } catch (const std::exception&) {
        co_return nullptr;  // the reason was logged where it failed
    }
}

// The token comes by value, since the erase drops the list's own pointer to it while it is still
// needed here.
void CorePlaybackAudioController::TryToUnloadAudioClip(AudioPlayTokenPointer token) {
    if (std::erase(_audioPlaybacks, token) == 0) return;  // it ended with the container
    _audioLayersController->RemoveTokenFromLayer(token);
    token->MarkInvalid();
    token->audioSource.GiveBack();

    _audioClipsUsageContainer->DecreaseAssetReferenceUsageCount(*token);
    // The count is lowered first, so the last user sees 0. With two sounds of one clip, the first
    // to end leaves 1 and the clip stays; the second leaves 0 and unloads it.
    if (token->audioClipUnloadType == AudioClipUnloadType::AfterPlayback &&
        _audioClipsUsageContainer->GetAudioReferencesUsagesCount(*token) == 0) {
        _audioClipsUsageContainer->RemoveAudioClipID(*token);
        _audioClipLoader->UnloadAudioClip(*token);
    }
    // Raised last, when the source is back and the counts are settled, so a listener may start the
    // next sound.
    audioEnded.Raise(token);
}

void CorePlaybackAudioController::StopAudio(const AudioPlayTokenPointer& token) {
    if (!token || !token->IsValid() || std::ranges::find(_audioPlaybacks, token) == _audioPlaybacks.end())
        return;
    if (token->IsLoading() && !token->isLoop) return;
    token->audioSource.Stop();
    token->MarkInvalid();
}

void CorePlaybackAudioController::PauseAllAudioPlaybacks() {
    for (const AudioPlayTokenPointer& token : _audioPlaybacks)
        if (token->IsValid() && !token->IsLoading()) token->Pause();
}

void CorePlaybackAudioController::UnpauseAllAudioPlaybacks() {
    for (const AudioPlayTokenPointer& token : _audioPlaybacks)
        if (token->IsValid() && !token->IsLoading()) token->UnPause();
}

void CorePlaybackAudioController::Dispose() {
    // Goes through a copy, because each call erases its token from the list.
    for (const AudioPlayTokenPointer& token : std::vector(_audioPlaybacks)) TryToUnloadAudioClip(token);
}

}  // namespace Olm_Core::Audio
