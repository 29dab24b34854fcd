#pragma once

#include <algorithm>

#include "platform/locales/LocalisedReference.h"
#include "platform/motion/AnimationClip.h"
#include "presentation/audio_manager/AudioManager.h"

namespace Fenn::AudioEvents {

// A moment of a song.
class MusicEvent {
public:
    MusicEvent() = default;
    MusicEvent(float eventTime, int eventIndex) : eventTime(eventTime), eventIndex(eventIndex) {}

    float EventTime() const { return eventTime; }  // seconds from the start of the song
    void SetEventTime(float time) { eventTime = time; }
    int EventIndex() const { return eventIndex; }
    void SetEventIndex(int index) { eventIndex = index; }

    bool Triggered = false;  // in this pass through the song

private:
    float eventTime = 0;
    int eventIndex = 0;

    BOOST_DESCRIBE_CLASS(MusicEvent, (), (), (), (eventTime, eventIndex))
};

// What a listener does at some of the events.
class MusicEventHandler {
public:
    const std::vector<int>& EventIDs() const { return eventIDs; }
    const std::shared_ptr<platform::AnimationClip>& AnimationClip() const { return animationClip; }
    bool InteractTrigger() const { return interactTrigger; }          // fires a trigger in place of the clip
    int TriggerNumber() const { return std::max(triggerNumber, 1); }  // how many times
    const std::shared_ptr<platform::AudioClip>& AudioClip() const { return audioClip; }

    bool ContainsEventID(int eventID) const { return std::ranges::find(eventIDs, eventID) != eventIDs.end(); }

private:
    std::vector<int> eventIDs;
    std::shared_ptr<platform::AnimationClip> animationClip;
    bool interactTrigger = false;
    int triggerNumber = 0;
    std::shared_ptr<platform::AudioClip> audioClip;

    BOOST_DESCRIBE_CLASS(MusicEventHandler, (), (), (),
                         (eventIDs, animationClip, interactTrigger, triggerNumber, audioClip))
    friend void Mark(Marks<MusicEventHandler>& marks);
};

// Plays a song and tells its listeners whenever it comes to one of its events:
//
//     { "$type": "MusicEventManager", "audioClip": "song", "audioType": "MUSIC", "playbackType": "LOOP",
//       "audioEvents": [{ "eventTime": 0.5, "eventIndex": 1 }, { "eventTime": 1, "eventIndex": 2 }] }
class MusicEventManager : public Behaviour {
public:
    // With the event's index.
    Listeners<int> EventTriggered() { return Listeners(eventTriggered); }

    int LastEvent() const { return lastEvent; }
    void SetLastEvent(int index) { lastEvent = index; }

    const std::shared_ptr<platform::AudioClip>& AudioClip() const { return audioClip; }
    void SetAudioClip(std::shared_ptr<platform::AudioClip> clip) { audioClip = std::move(clip); }

    // The song of the selected language, for the next start; without one the plain clip is played.
    Task<> LoadLocalisedMusic(CancellationToken cancellation);

    // Does not stop a song that plays already.
    void StartAudio();

    void ResetEvents();
    void UpdateEvents(const std::vector<MusicEvent>& events);

    void OnWake() override;
    void OnUpdate() override;

protected:
    void OnDataLoaded() override { KeepEventsInSong(); }

private:
    void KeepEventsInSong();

    Signal<int> eventTriggered;
    LocalisedReference localizedAudio;
    std::shared_ptr<platform::AudioClip> audioClip;
    float volume = 1;
    bool playOnAwake = true;     // the plain clip
    int initialEventIndex = -1;  // raised when the music starts; -1: none
    AudioManager::AudioManager::AudioType audioType = {};
    AudioManager::AudioManager::PlaybackType playbackType = {};
    std::vector<MusicEvent> audioEvents;
    Service<AudioManager::AudioManager> audioManager;
    int lastEvent = 0;
    SourceLease audioSource;
    float lastPosition = 0;  // seconds
    std::shared_ptr<platform::AudioClip> musicClip;

    BOOST_DESCRIBE_CLASS(MusicEventManager, (Behaviour), (StartAudio, ResetEvents), (),
                         (localizedAudio, audioClip, volume, playOnAwake, initialEventIndex, audioType,
                          playbackType, audioEvents, audioManager))
};

}  // namespace Fenn::AudioEvents
