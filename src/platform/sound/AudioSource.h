#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/objects/Component.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/AudioMixer.h"

namespace platform {

class SourceLease;
class Voice;

// Plays sounds, all of them as loud as they are: they have no place in space. Time scale does not matter to
// it. Switched off it falls silent and forgets what it played.
class AudioSource : public Component {
public:
    AudioSource();
    ~AudioSource() override;

    const std::shared_ptr<AudioClip>& Clip() const { return clip; }
    void SetClip(std::shared_ptr<AudioClip> newClip);  // another one ends the one that plays

    bool IsLooping() const { return settings.loop; }
    void SetLooping(bool loop);
    float Volume() const { return settings.volume; }  // 0 to 1
    void SetVolume(float volume);
    float Pitch() const { return settings.pitch; }  // 2 plays twice as fast and an octave higher
    void SetPitch(float pitch);
    bool IsMuted() const { return settings.mute; }  // a muted sound runs on
    void SetMuted(bool mute);
    const std::shared_ptr<AudioMixerGroup>& Group() const { return group; }
    void SetGroup(std::shared_ptr<AudioMixerGroup> newGroup);

    // From the start, or on from where it was paused.
    void Play();
    void Stop();
    void Pause();
    void Unpause();

    // Over whatever it plays, with the source's own settings.
    void PlayOnce(std::shared_ptr<AudioClip> extra, float loudness = 1);

    bool IsPlaying() const;  // false while paused
    bool IsHeard() const;    // it plays, and is neither muted nor nearly so
    std::vector<std::shared_ptr<AudioClip>> PlayingClips() const;
    float Position() const;  // seconds in the clip; a loop starts again at 0

    // Lends the source until it is switched off, lent anew or given back. `giveBack` is called in the last
    // case only: the place to return it to a pool.
    SourceLease Lend(std::function<void()> giveBack = nullptr);

protected:
    void EnterService() override;
    void LeaveService() override;
    void CopyFrom(const Component& original, const Copier& copier) override;

private:
    friend class Sound;
    friend class SourceLease;

    struct Settings {
        bool loop = false;
        float volume = 1;
        float pitch = 1;
        bool mute = false;
    };
    struct Loan;

    float Gain(float loudness) const;
    static void BreakOff(std::unique_ptr<Voice>& voice);
    void Refresh();  // hands the settings to all that sounds, and clears away what has ended
    void EndLoan();
    void TakeBack(const std::weak_ptr<const void>& lease);

    std::shared_ptr<AudioClip> clip;
    std::shared_ptr<AudioMixerGroup> group;
    Settings settings;
    bool playsAtOnce = false;  // whenever it is switched on
    bool isSpatial = false;    // only kept: it changes nothing that is heard

    struct Extra {
        std::unique_ptr<Voice> voice;
        float loudness;
    };
    std::unique_ptr<Voice> voice;  // of its clip
    std::vector<Extra> extras;     // of sounds played once
    std::shared_ptr<Loan> loan;

    BOOST_DESCRIBE_CLASS(AudioSource, (Component),
                         (Play, Stop, Pause, Unpause, SetClip, SetLooping, SetVolume, SetPitch, SetMuted), (),
                         (clip, group, playsAtOnce, isSpatial))
    friend void Mark(Marks<AudioSource>& marks);
};

}  // namespace platform
