/*
 * Supplies the switched-on sources and owns the device they are heard through. In the events phase
 * it looks whether that device is still connected, falling back to rendered output and searching
 * for speakers. In the drawing phase it balances the groups, refreshes the sources, fades what was
 * broken off and, for rendered output, computes the frame's samples. A change of output passes
 * through one place, which brings only loops over to the new device.
 */
#include "platform/sound/Sound.h"

#include <algorithm>

#include "platform/runtime/Rest.h"
#include "platform/runtime/Runtime.h"
#include "platform/sound/SoundDevice.h"
#include "platform/sound/Voice.h"

namespace platform {

Sound::Sound() {
    SetOutput(The<Clock>().IsByHand() ? Output::Rendered : Output::Speakers);
    The<Phases>().At(Phase::Events).Add([this] { StayHeard(); });
    The<Phases>().At(Phase::Drawing).Add([this] { Step(); });
    The<Notices>().PauseChanged().Add([this](bool paused) { device->SetPaused(paused); });
}

Sound::~Sound() = default;

Sound::Output Sound::GetOutput() const { return device->Output(); }

void Sound::SetOutput(Output output) {
    if (device && device->Output() == output) return;
    std::vector<AudioSource*> loops, pausedLoops;
    for (AudioSource* source : sources) {
        if (source->voice && source->IsLooping())
            (source->voice->IsPaused() ? pausedLoops : loops).push_back(source);
        source->Stop();
    }
    // Fading voices delete their library sources as they go, which needs the old context to be
    // current still.
    fading.clear();
    device = nullptr;  // before the next one opens: the library knows one at a time
    device = std::make_shared<SoundDevice>(output);
    for (AudioSource* loop : loops) loop->Play();
    for (AudioSource* loop : pausedLoops) {
        loop->Play();
        loop->Pause();
    }
}

// A sound server may restart, and a headset be pulled out. Until others are found, sounds play unheard.
void Sound::StayHeard() {
    constexpr double pause = 1;  // seconds
    if (The<Notices>().IsPaused()) return;
    const double now = The<Clock>().RealNow();
    if (!device->IsConnected()) {
        SetOutput(Output::Rendered);
        // This makes the search below run in the same call. Speakers lost at 12.0 are looked for
        // at 12.0, then at 13.0.
        nextSearch = now;
    }
    if (now < nextSearch) return;
    nextSearch = now + pause;
    if (!SoundDevice::HasSpeakers()) return;
    // Ends the searching until the next loss sets a time again.
    nextSearch = std::numeric_limits<double>::infinity();
    SetOutput(Output::Speakers);
}

std::vector<Ref<AudioSource>> Sound::Playing() const {
    std::vector<Ref<AudioSource>> playing;
    for (AudioSource* source : sources)
        if (source->IsPlaying()) playing.emplace_back(source);
    return playing;
}

void Sound::FadeOut(std::unique_ptr<Voice> voice) { fading.push_back(std::move(voice)); }

void Sound::Step() {
    constexpr float longestStep = 0.05f;  // seconds: what fades does not jump behind a long frame
    const float seconds = std::min(The<Clock>().UnscaledDelta(), longestStep);
    Balance(seconds);
    for (AudioSource* source : sources) source->Refresh();
    std::erase_if(fading, [&](const auto& voice) { return !voice->Fade(seconds); });
    if (device->Output() == Output::Rendered) Render(The<Clock>().UnscaledDelta());
}

void Sound::Balance(float seconds) {
    std::vector<std::shared_ptr<AudioMixerGroup>> heard;
    for (const AudioSource* source : sources)
        if (source->Group() && source->IsHeard()) heard.push_back(source->Group());
    // With nothing heard this holds for the empty list, so silence does not count as a show.
    if (!std::ranges::all_of(heard, &AudioMixerGroup::isBackground)) The<Rest>().HearShow();
    const auto isIn = [](const auto& groups, const auto& group) {
        return std::ranges::find(groups, group) != groups.end();
    };
    for (const auto& group : heard)
        if (!isIn(present, group)) present.push_back(group);
    // A group that is no longer heard stays in the list until `Follow` returns false, so it can
    // find its way back.
    std::erase_if(present, [&](const auto& group) { return !group->Follow(isIn(heard, group), seconds); });
}

// Long frames go in slices, so that sounds are unpacked ahead of their playing.
void Sound::Render(double seconds) {
    constexpr size_t slice = renderRate / 10;
    owed += seconds * renderRate;
    // The small addition keeps a sum like 799.9999 from being cut to 799. A sum of 801.6 gives 801
    // moments and leaves 0.6 for the next frame.
    const auto moments = size_t(owed + 0.001);
    owed -= double(moments);
    std::vector<float> samples(2 * moments);
    for (size_t start = 0; start < samples.size(); start += 2 * slice) {
        // `Step` has refreshed the sources for the first slice already. A frame of 0.25 seconds
        // goes as 4800, 4800 and 2400 moments.
        if (start > 0)
            for (AudioSource* source : sources) source->Refresh();
        device->Render(std::span(samples).subspan(start, std::min(2 * slice, samples.size() - start)));
    }
    rendered.Raise(samples);
}

}  // namespace platform
