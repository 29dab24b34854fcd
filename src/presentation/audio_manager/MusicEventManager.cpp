/*
 * Plays a song and compares its position with a list of timed events on each update, raising an
 * event once per pass. StartAudio takes the localised clip if one was loaded, else the plain one,
 * and keeps the lease that the updates watch. The Triggered flags hold what the current pass has
 * raised.
 */
#include "presentation/audio_manager/MusicEventManager.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

PLATFORM_REGISTER(Fenn::AudioEvents::MusicEvent)
PLATFORM_REGISTER(Fenn::AudioEvents::MusicEventHandler)
PLATFORM_REGISTER(Fenn::AudioEvents::MusicEventManager)

namespace Fenn::AudioEvents {

void Mark(Marks<MusicEventHandler>& marks) {
    marks(&MusicEventHandler::interactTrigger).Formerly("isTrigger");
}

void MusicEventManager::OnWake() {
    if (localizedAudio.IsEmpty() && !audioClip)
        return Log::Error("No audio set for MusicEventManager on " + Name());
    if (!playOnAwake) return;
    musicClip = audioClip;
    StartAudio();
}

Task<> MusicEventManager::LoadLocalisedMusic(CancellationToken cancellation) {
    cancellation.ThrowIfCancelled();
    musicClip = co_await AudioManager::LocalisedVOLoader::LoadAudioFileAsync(localizedAudio, cancellation);
}

void MusicEventManager::StartAudio() {
    if (!musicClip) {
        Log::Error("No music set for MusicEventManager before playing reverting to non-localise audio clip");
        musicClip = audioClip;
    }
    audioSource = audioManager->Play(musicClip, audioType, playbackType, volume);
    lastEvent = initialEventIndex;
    // An event index of 0 is valid; any negative one means that nothing is raised.
    if (initialEventIndex >= 0) eventTriggered.Raise(initialEventIndex);
}

void MusicEventManager::ResetEvents() {
    for (MusicEvent& event : audioEvents) event.Triggered = false;
}

void MusicEventManager::UpdateEvents(const std::vector<MusicEvent>& events) {
    audioEvents = events;
    ResetEvents();
    KeepEventsInSong();
}

void MusicEventManager::KeepEventsInSong() {
    // Without the plain clip there is no length to clamp to, so the events stay as they are. With
    // a clip of 10 seconds, an event at 12 moves to 10 and one at -1 to 0.
    if (!audioClip) return;
    for (MusicEvent& event : audioEvents) {
        event.SetEventIndex(std::max(event.EventIndex(), 0));
        event.SetEventTime(std::clamp(event.EventTime(), 0.0f, audioClip->Length()));
    }
}

void MusicEventManager::OnUpdate() {
    if (!audioSource.IsPlaying()) return;
    const float position = audioSource.Position();
    if (position < lastPosition) ResetEvents();  // the song has begun again
    lastPosition = position;

    // Due events are collected before any is raised, because a listener may call UpdateEvents and
    // replace the vector during the walk.
    std::vector<int> due;
    for (MusicEvent& event : audioEvents) {
        // Events that fall between two updates are not lost: going from 0.4 to 1.1 seconds raises
        // those at 0.5 and 1 together, in list order.
        if (event.Triggered || position < event.EventTime()) continue;
        event.Triggered = true;
        due.push_back(event.EventIndex());
    }
    for (const int eventIndex : due) {
        lastEvent = eventIndex;
        eventTriggered.Raise(eventIndex);
    }
}

}  // namespace Fenn::AudioEvents
