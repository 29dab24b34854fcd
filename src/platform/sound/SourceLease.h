#pragma once

#include "platform/sound/AudioSource.h"

namespace platform {

// What somebody holds who has been given a playing source that others use after him. It ends when the
// source's object is switched off or goes, when the source is lent anew, or when it is given back; the source
// then has the loop, volume, pitch and mute that it had before.
//
// An ended lease reads as none, and all that is asked of it does nothing.
class SourceLease {
public:
    SourceLease() = default;
    SourceLease(std::nullptr_t) {}

    // A source that nobody takes back: it reads as none once that has gone.
    explicit SourceLease(Ref<AudioSource> source) : source(std::move(source)) {}

    explicit operator bool() const { return bool(source); }
    const Ref<AudioSource>& Source() const { return source; }

    void Play() const { Do(&AudioSource::Play); }
    void Stop() const { Do(&AudioSource::Stop); }
    void Pause() const { Do(&AudioSource::Pause); }
    void Unpause() const { Do(&AudioSource::Unpause); }
    void SetLooping(bool loop) const { Do(&AudioSource::SetLooping, loop); }
    void SetVolume(float volume) const { Do(&AudioSource::SetVolume, volume); }
    void SetPitch(float pitch) const { Do(&AudioSource::SetPitch, pitch); }
    void SetMuted(bool mute) const { Do(&AudioSource::SetMuted, mute); }

    bool IsPlaying() const { return source && source->IsPlaying(); }
    float Position() const { return source ? source->Position() : 0; }
    float Volume() const { return source ? source->Volume() : 0; }
    std::shared_ptr<AudioClip> Clip() const { return source ? source->Clip() : nullptr; }

    // Stops the source and hands it to whoever lent it.
    void GiveBack();

    friend bool operator==(const SourceLease&, const SourceLease&) = default;

private:
    template <class... Params>
    void Do(void (AudioSource::*method)(Params...), Params... values) const {
        if (AudioSource* const lent = source.Get()) (lent->*method)(values...);
    }

    Ref<AudioSource> source;  // it lives as long as the lease
};

}  // namespace platform
