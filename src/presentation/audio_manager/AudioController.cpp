/*
 * Plays the clips of one channel on pooled copies of a template source. One-shots and loops go
 * through GetSoundObject, which takes a source, lists it in `activeObjects` and lends it out;
 * ReturnToPool undoes this. A one-shot comes back by a timed routine, a loop when its lease is
 * given back or the channel is stopped. Queued clips bypass the pool and go to a single
 * AudioQueue.
 */
#include "presentation/audio_manager/AudioController.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Fenn::AudioManager::AudioController)
PLATFORM_REGISTER(Fenn::AudioManager::VOAudioController)

namespace Fenn::AudioManager {

// The pool is there before anything wakes: a song may start in the wake of another object.
AudioController::AudioController()
    : objectPool(
          {.make = [this]() -> Source { return The<World>().Copy(*soundTemplate, {.parent = &Object()}); },
           .take = [](Source& source) { source->Object().SetActive(true); },
           .giveBack = [](Source& source) { source->Object().SetActive(false); },
           .destroy = [](Source& source) { source->Object().Destroy(); },
           .mostIdle = MaxSize}) {}

SourceLease AudioController::Play(const Clip& clip, AudioManager::PlaybackType playbackType) {
    using PlaybackType = AudioManager::PlaybackType;
    switch (playbackType) {
        case PlaybackType::ONESHOT:
            return PlayClip(clip);
        case PlaybackType::QUEUE:
            return QueueClip(clip);
        case PlaybackType::LOOP:
            return LoopClip(clip);
        case PlaybackType::NONE:
            break;
    }
    Log::Warning("Unexpected type NONE");
    return nullptr;
}

SourceLease AudioController::GetSoundObject(const Clip& clip) {
    const Source source = objectPool.Take();
    activeObjects.push_back(source);
    source->SetClip(clip);
    return source->Lend([channel = Ref<AudioController>(this), source] { channel->ReturnToPool(source); });
}

// Switched off, the source ends its lease and is again as its template has it.
void AudioController::ReturnToPool(const Source& source) {
    // The erase comes before the check, so a destroyed source leaves the list too; the loop in
    // StopPlayback ends only because each call shortens the list.
    std::erase(activeObjects, source);
    if (source) objectPool.Return(source);  // else somebody has destroyed it
}

// Takes the lease by value, since the routine outlives the call that started it.
Routine AudioController::ReturnToPoolAfterDelay(SourceLease source, float delay) {
    co_await Delay(delay);
    source.GiveBack();
}

SourceLease AudioController::PlayClip(const Clip& clip) {
    const SourceLease source = GetSoundObject(clip);
    source.Play();
    // A clip of 2 seconds has its source taken back after 2.5.
    StartRoutine(ReturnToPoolAfterDelay(source, clip->Length() + ClipDestroyExtraDelay));
    return source;
}

SourceLease AudioController::LoopClip(const Clip& clip) {
    const SourceLease source = GetSoundObject(clip);
    source.SetLooping(true);
    source.Play();
    return source;
}

SourceLease AudioController::QueueClip(const Clip& clip) {
    if (!audioQueue) audioQueue = The<World>().Copy(*queueTemplate, {.parent = &Object()});
    audioQueue->Play(clip);
    return audioQueue->GetAudioSource();
}

// The routines go first, so no timer is left for a source that is already back. Each source is
// copied before its return, because the erase would otherwise change the very element that it
// compares with.
void AudioController::StopPlayback() {
    StopRoutines();
    while (!activeObjects.empty()) ReturnToPool(Source(activeObjects.back()));
}

bool AudioController::IsPlaying() const {
    // Looks at all sources below this object and not at `activeObjects`, so that the queue, which
    // is made below it too, is searched as well.
    return std::ranges::any_of(Object().FindAllBelow<AudioSource>(),
                               [](const Source& source) { return source->IsPlaying(); });
}

void AudioController::Mute(bool state) {
    // Remembered for VOAudioController, which applies it to each new voice; the loop reaches only
    // the sources that are in use now.
    _muted = state;
    for (const Source& source : activeObjects)
        if (source) source->SetMuted(state);
}

SourceLease VOAudioController::Play(const Clip& clip) {
    StopPlayback();
    const SourceLease source = PlayClip(clip);
    // A source from the pool does not know that the channel is muted, so this is set anew for each
    // voice.
    source.SetMuted(_muted);
    return source;
}

}  // namespace Fenn::AudioManager
