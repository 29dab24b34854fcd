/*
 * Plays a clip through one main voice and further sounds over it through extra voices. Setters
 * change the settings and call Refresh, which passes the resulting gain and pitch to the voices
 * that still sound. Voices that are cut off while sounding go to Sound to fade out. A loan
 * remembers the settings from before it and puts them back when it ends, whether by leaving
 * service, by a new loan or by the lease being given back.
 */
#include "platform/sound/AudioSource.h"

#include <algorithm>

#include "platform/description/Register.h"
#include "platform/objects/SceneObject.h"
#include "platform/runtime/Runtime.h"
#include "platform/sound/Sound.h"
#include "platform/sound/SourceLease.h"
#include "platform/sound/Voice.h"

PLATFORM_REGISTER(platform::AudioSource)

namespace platform {

// What one loan has to restore and call. Its shared pointer also serves as the loan's identity,
// which TakeBack compares.
struct AudioSource::Loan {
    Settings before;
    std::function<void()> giveBack;
};

AudioSource::AudioSource() = default;
AudioSource::~AudioSource() = default;

void Mark(Marks<AudioSource>& marks) {
    marks.Property<bool>("loop", &AudioSource::IsLooping, &AudioSource::SetLooping);
    marks.Property<float>("volume", &AudioSource::Volume, &AudioSource::SetVolume);
    marks.Property<float>("pitch", &AudioSource::Pitch, &AudioSource::SetPitch);
    marks.Property<bool>("mute", &AudioSource::IsMuted, &AudioSource::SetMuted);
}

void AudioSource::EnterService() {
    The<Sound>().Add(*this);
    if (playsAtOnce) Play();
}

void AudioSource::LeaveService() {
    The<Sound>().Remove(*this);
    Stop();
    // Restores the settings but does not call giveBack, which is kept for a lease that is given
    // back.
    EndLoan();
}

void AudioSource::CopyFrom(const Component& original, const Copier& copier) {
    Component::CopyFrom(original, copier);
    // The settings are not among the described fields, so they are copied by hand. A loan and the
    // voices are not taken over here.
    settings = static_cast<const AudioSource&>(original).settings;
}

void AudioSource::SetClip(std::shared_ptr<AudioClip> newClip) {
    // Setting the same clip again lets it play on undisturbed.
    if (newClip == clip) return;
    clip = std::move(newClip);
    BreakOff(voice);
}

void AudioSource::SetLooping(bool loop) {
    settings.loop = loop;
    Refresh();
}

void AudioSource::SetVolume(float volume) {
    // Held to 0 to 1, so 1.7 becomes 1. What is not a number fails the comparison and becomes 0.
    settings.volume = volume > 0 ? std::min(volume, 1.0f) : 0;
    Refresh();
}

void AudioSource::SetPitch(float pitch) {
    settings.pitch = pitch > 0 ? pitch : 0;
    Refresh();
}

void AudioSource::SetMuted(bool mute) {
    settings.mute = mute;
    Refresh();
}

void AudioSource::SetGroup(std::shared_ptr<AudioMixerGroup> newGroup) {
    group = std::move(newGroup);
    Refresh();
}

float AudioSource::Gain(float loudness) const {
    // Volume 0.5, loudness 0.5 and a group gain of 0.5 make 0.125. Muting gives 0 rather than
    // stopping, so the voice keeps its place.
    return settings.mute ? 0 : settings.volume * loudness * (group ? group->Gain() : 1);
}

void AudioSource::Refresh() {
    // Ended voices go first, so that the loop below tunes those that remain. Extras are not given
    // the loop setting.
    std::erase_if(extras, [](const Extra& extra) { return extra.voice->HasEnded(); });
    for (const Extra& extra : extras)
        extra.voice->Tune({.gain = Gain(extra.loudness), .pitch = settings.pitch});
    if (voice && voice->HasEnded()) voice = nullptr;
    if (voice) voice->Tune({.gain = Gain(1), .pitch = settings.pitch, .loop = settings.loop});
}

void AudioSource::Play() {
    // A paused voice belongs to the present clip, since SetClip breaks off the old one, so it can
    // simply go on.
    if (voice && voice->IsPaused()) return voice->Unpause();
    if (!IsInService() || !clip || clip->Length() <= 0) return;
    const Voice::Tuning tuning = {.gain = Gain(1), .pitch = settings.pitch, .loop = settings.loop};
    BreakOff(voice);
    voice = std::make_unique<Voice>(clip, tuning);
}

void AudioSource::PlayOnce(std::shared_ptr<AudioClip> extra, float loudness) {
    if (!IsInService() || !extra || extra->Length() <= 0) return;
    const Voice::Tuning tuning = {.gain = Gain(loudness), .pitch = settings.pitch};
    // The loudness is kept beside the voice because Refresh needs it to work out the gain again.
    extras.push_back({std::make_unique<Voice>(std::move(extra), tuning), loudness});
}

void AudioSource::Stop() {
    BreakOff(voice);
    for (Extra& extra : extras) BreakOff(extra.voice);
    extras.clear();
}

void AudioSource::BreakOff(std::unique_ptr<Voice>& voice) {
    // A voice that has begun to sound is handed over to fade out; one that is paused, ended or
    // still at 0 is dropped at once. The pointer is null afterwards in either case.
    if (voice && voice->IsPlaying() && voice->Position() > 0) The<Sound>().FadeOut(std::move(voice));
    voice = nullptr;
}

void AudioSource::Pause() {
    if (voice) voice->Pause();
    for (const Extra& extra : extras) extra.voice->Pause();
}

void AudioSource::Unpause() {
    if (voice) voice->Unpause();
    for (const Extra& extra : extras) extra.voice->Unpause();
}

bool AudioSource::IsPlaying() const {
    return (voice && voice->IsPlaying()) ||
           std::ranges::any_of(extras, [](const Extra& extra) { return extra.voice->IsPlaying(); });
}

bool AudioSource::IsHeard() const {
    constexpr float leastGain = 0.01f;
    // Judged by the source's own gain, without the loudness of extras. The limit of 0.01 equals
    // -40 decibels.
    return IsPlaying() && Gain(1) > leastGain;
}

std::vector<std::shared_ptr<AudioClip>> AudioSource::PlayingClips() const {
    std::vector<std::shared_ptr<AudioClip>> playing;
    if (voice && voice->IsPlaying()) playing.push_back(voice->Clip());
    for (const Extra& extra : extras)
        if (extra.voice->IsPlaying()) playing.push_back(extra.voice->Clip());
    return playing;
}

float AudioSource::Position() const { return voice ? voice->Position() : 0; }

SourceLease AudioSource::Lend(std::function<void()> giveBack) {
    // Ends an earlier loan first, so that the settings saved next are the source's own and not
    // those of the last borrower.
    EndLoan();
    loan = std::make_shared<Loan>(Loan{settings, std::move(giveBack)});
    return SourceLease(Ref<AudioSource>(this, loan));
}

void AudioSource::EndLoan() {
    if (!loan) return;
    settings = loan->before;
    loan = nullptr;
    Refresh();
}

void AudioSource::TakeBack(const std::weak_ptr<const void>& lease) {
    Stop();
    if (!loan || lease.lock() != loan) return;
    // Taken out before EndLoan lets go of the loan, and called last, when the settings are
    // restored and the source can be lent again.
    const std::function<void()> giveBack = std::move(loan->giveBack);
    EndLoan();
    if (giveBack) giveBack();
}

void SourceLease::GiveBack() {
    // Emptied before anything else happens, so a second call, even from within giveBack, does
    // nothing.
    const Ref<AudioSource> lent = std::exchange(source, nullptr);
    if (lent) lent->TakeBack(lent.Life());
}

}  // namespace platform
