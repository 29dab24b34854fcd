#include "support/Clarity.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "platform/base/Files.h"
#include "platform/sound/Sound.h"
#include "platform/sound/VorbisReader.h"

using namespace platform;

// How loud a clip is at each moment. It is read as far as it is heard.
class Clarity::Recording {
public:
    explicit Recording(const std::string& key)
        : file(ReadFile(TINDLE_CONTENT "/" + key + ".ogg").value_or("")),
          reader(file.empty() ? nullptr : std::make_unique<VorbisReader>(file)) {}

    float Power(float second) {
        const size_t place = size_t(second / moment);
        while (reader && powers.size() <= place) Measure(reader->Read(moment));
        return place < powers.size() ? powers[place] : 0;
    }

private:
    static constexpr float moment = 0.01f;  // seconds

    void Measure(const AudioClip::Samples& piece) {
        if (piece.values.empty()) return reader.reset();
        float sum = 0;
        for (const int16_t value : piece.values) sum += float(value) * float(value) / 32768 / 32768;
        const float sides = piece.channels == 1 ? 2 : 1;  // that share what there is
        powers.push_back(sum / float(piece.values.size()) / sides);
    }

    const std::string file;
    std::unique_ptr<VorbisReader> reader;  // until the end is reached
    std::vector<float> powers;
};

Clarity::Clarity() = default;
Clarity::~Clarity() = default;

float Clarity::Power(const AudioSource& source) {
    if (source.IsMuted() || !source.Clip()) return 0;
    std::unique_ptr<Recording>& recording = recordings[source.Clip()->Key()];
    if (!recording) recording = std::make_unique<Recording>(source.Clip()->Key());
    const float gain = source.Volume() * (source.Group() ? source.Group()->Gain() : 1);
    return gain * gain * recording->Power(source.Position());
}

static bool IsVoice(const AudioSource& source) {
    return source.Group() && source.Group()->Name() == "VO" && source.Clip() && !source.IsLooping();
}

void Clarity::Listen() {
    constexpr float breath = 1e-5f;  // softer moments say nothing
    std::map<const AudioSource*, float> powers;
    for (const Ref<AudioSource>& source : The<Sound>().Playing()) powers[source.Get()] = Power(*source);

    std::map<const AudioSource*, Word> before = std::exchange(words, {});
    for (const auto& [speaker, power] : powers) {
        if (!IsVoice(*speaker)) continue;
        Word& word = words[speaker];
        const auto known = before.find(speaker);
        if (known != before.end() && known->second.clip == speaker->Clip() &&
            known->second.position <= speaker->Position())
            word = std::move(before.extract(known).mapped());
        word.clip = speaker->Clip();
        word.position = speaker->Position();
        if (power < breath) continue;
        word.power += power;
        for (const auto& [other, otherPower] : powers) {
            if (other == speaker || !other->Clip()) continue;
            word.others[other->Clip()->Name()] += otherPower;
            if (IsVoice(*other) && otherPower > breath) ++word.shared;
        }
    }
    for (const auto& [source, word] : before) Judge(word);
}

void Clarity::Judge(const Word& word) {
    constexpr float leastDistance = 9;  // decibels
    constexpr int mostShared = 6;       // frames, while one of them fades
    if (word.shared > mostShared)
        ADD_FAILURE() << fmt::format("'{}' is not alone for {} frames.", word.clip->Name(), word.shared);

    if (word.position < word.clip->Length() - 0.1f) return;  // the child has gone on
    float rest = 1e-9f;
    std::string others;
    for (const auto& [name, power] : word.others) {
        rest += power;
        others += fmt::format(" {} ({:.0f})", name, 10 * std::log10(word.power / (power + 1e-9f)));
    }
    const float distance = 10 * std::log10(word.power / rest);
    if (distance < leastDistance)
        ADD_FAILURE() << fmt::format("'{}' stands only {:.1f} dB above all else:{}.", word.clip->Name(),
                                     distance, others);
}
