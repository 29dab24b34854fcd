#include "support/Ears.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <numeric>

#include "platform/sound/Sound.h"

// Shared with the listener, which may outlast the ears.
Ears::Ears(TestApp&) : heard(std::make_shared<std::vector<float>>()) {
    The<Sound>().Rendered().Add([heard = heard](std::span<const float> samples) {
        const float power = std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.0f);
        heard->push_back(samples.empty() ? 0 : power / float(samples.size()));
    });
}

float Ears::Loudness(size_t frames) const {
    const size_t count = std::min(frames, heard->size());
    const float sum = std::accumulate(heard->end() - ptrdiff_t(count), heard->end(), 0.0f);
    return count == 0 ? 0 : std::sqrt(sum / float(count));
}

std::vector<std::string> Ears::Playing() const {
    std::vector<std::string> playing;
    for (const Ref<AudioSource>& source : The<Sound>().Playing()) {
        const std::string group = source->Group() ? " (" + source->Group()->Name() + ")" : "";
        for (const auto& clip : source->PlayingClips()) playing.push_back(clip->Name() + group);
    }
    return playing;
}

bool Ears::HearVoice() const {
    return std::ranges::any_of(Playing(), [](const auto& clip) { return clip.ends_with("(VO)"); });
}

std::shared_ptr<AudioClip> Ears::Tone(const std::string& name, float seconds, float hertz) {
    AudioClip::Samples samples;
    samples.values.resize(size_t(seconds * float(samples.rate)));
    for (size_t i = 0; i < samples.values.size(); ++i)
        samples.values[i] = int16_t(
            32767 * std::sin(2 * std::numbers::pi * double(hertz) * double(i) / double(samples.rate)));
    return AudioClip::FromSamples(name, std::move(samples));
}
