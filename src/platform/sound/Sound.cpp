#include "platform/sound/Sound.h"

#include <algorithm>

#include "platform/runtime/Runtime.h"
#include "platform/sound/SoundDevice.h"
#include "platform/sound/Voice.h"

namespace platform {

Sound::Sound() {
    SetOutput(The<Clock>().IsByHand() ? Output::Rendered : Output::Speakers);
    The<Phases>().At(Phase::Drawing).Add([this] { Step(); });
    The<Notices>().PauseChanged().Add([this](bool paused) { device->SetPaused(paused); });
}

Sound::~Sound() = default;

Sound::Output Sound::GetOutput() const { return device->Output(); }

void Sound::SetOutput(Output output) {
    if (device && device->Output() == output) return;
    for (AudioSource* source : sources) source->Stop();
    fading.clear();
    device = nullptr;  // before the next one opens: the library knows one at a time
    device = std::make_shared<SoundDevice>(output);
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
    const auto isIn = [](const auto& groups, const auto& group) {
        return std::ranges::find(groups, group) != groups.end();
    };
    for (const auto& group : heard)
        if (!isIn(present, group)) present.push_back(group);
    std::erase_if(present, [&](const auto& group) { return !group->Follow(isIn(heard, group), seconds); });
}

// Long frames go in slices, so that sounds are unpacked ahead of their playing.
void Sound::Render(double seconds) {
    constexpr size_t slice = renderRate / 10;
    owed += seconds * renderRate;
    std::vector<float> samples(2 * size_t(owed + 0.001));
    owed -= double(samples.size() / 2);
    for (size_t start = 0; start < samples.size(); start += 2 * slice) {
        if (start > 0)
            for (AudioSource* source : sources) source->Refresh();
        device->Render(std::span(samples).subspan(start, std::min(2 * slice, samples.size() - start)));
    }
    rendered.Raise(samples);
}

}  // namespace platform
