#pragma once

#include "platform/objects/Behaviour.h"
#include "platform/physics/Contacts.h"
#include "presentation/audio/AudioService.h"
#include "presentation/audio/EventActions.h"

namespace Olm_Core::Audio {
namespace AudioPlayers {

class BaseAudio : public Behaviour {
public:
    const AudioData& GetAudioData() const { return _audioData; }

    void OnWake() override;  // says so when there is no sound to play

protected:
    // False, with an error line, when there is none.
    bool HasClip() const;

private:
    AudioData _audioData;

    BOOST_DESCRIBE_CLASS(BaseAudio, (Behaviour), (), (), (_audioData))
};

// Plays one sound. Playing it again does not stop the one before, and only the latest can be stopped.
class AudioPlayer : public BaseAudio {
public:
    virtual AudioPlayTokenPointer PlayAudio() = 0;
    virtual void StopAudio() = 0;

    // For scene events.
    void InvokePlayAudio() { PlayAudio(); }
    void InvokeStopAudio() { StopAudio(); }

private:
    BOOST_DESCRIBE_CLASS(AudioPlayer, (BaseAudio), (InvokePlayAudio, InvokeStopAudio), (), ())
};

class CoreSoundPlayer2D : public AudioPlayer {
public:
    AudioPlayTokenPointer PlayAudio() override;
    void StopAudio() override;

private:
    Service<AudioService> _soundController2D;
    AudioPlayTokenPointer _audioPlayToken;

    BOOST_DESCRIBE_CLASS(CoreSoundPlayer2D, (AudioPlayer), (), (), (_soundController2D))
};

// Plays whenever its event action says so:
//
//     { "$type": "UISoundPlayer", "_audioData": { "_audioConfig": "Sounds", "_audioIndex": 0 },
//       "_eventAction": { "$type": "ButtonClickedEventAction", "_targetButton": "." } }
class UISoundPlayer : public CoreSoundPlayer2D {
public:
    const std::shared_ptr<IEventAction>& EventAction() const { return _eventAction; }

    void OnWake() override;

private:
    std::shared_ptr<IEventAction> _eventAction;

    BOOST_DESCRIBE_CLASS(UISoundPlayer, (CoreSoundPlayer2D), (), (), (_eventAction))
};

// Plays on the audio source of its own object.
class CoreSoundPlayer3D : public AudioPlayer {
public:
    AudioPlayTokenPointer PlayAudio() override;
    void StopAudio() override;

    // Of the latest sound; none, with an error line, before the first one.
    Ref<AudioSource> GetAudioSource() const;

private:
    Service<CorePlaybackAudioController> _audioController;
    AudioPlayTokenPointer audioPlayToken;
    bool _isLoopSound = false;

    BOOST_DESCRIBE_CLASS(CoreSoundPlayer3D, (AudioPlayer), (), (), (_audioController, _isLoopSound))
};

enum class AmbientInvokeType { AlwaysPlaying = 0, OnVolumeEnterPlaying = 1, Manual = 2 };
BOOST_DESCRIBE_ENUM(AmbientInvokeType, AlwaysPlaying, OnVolumeEnterPlaying, Manual)

// The sound of a place: it plays always, while the listener is in its trigger, or when somebody says so.
class AmbientSoundPlayer : public CoreSoundPlayer3D, public TriggerListener {
public:
    AmbientInvokeType InvokeType() const { return _invokeType; }

    virtual void EnterTriggerHandle() { PlayAudio(); }
    virtual void EmergencyStopPlayer() { StopAudio(); }

    void OnWake() override;
    void OnDestroy() override { EmergencyStopPlayer(); }
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    bool ReactsTo(const Collider& other) const;

    AmbientInvokeType _invokeType = AmbientInvokeType::AlwaysPlaying;

    BOOST_DESCRIBE_CLASS(AmbientSoundPlayer, (CoreSoundPlayer3D), (), (), (_invokeType))
};

}  // namespace AudioPlayers

namespace Player {

// Marks the object whose coming and going starts and stops the sounds of places.
class PlayerAudioListiner : public Behaviour {
    BOOST_DESCRIBE_CLASS(PlayerAudioListiner, (Behaviour), (), (), ())
};

}  // namespace Player
}  // namespace Olm_Core::Audio
