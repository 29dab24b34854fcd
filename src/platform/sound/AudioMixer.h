#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/base/Describe.h"

namespace platform {

class Reader;
class Writer;
template <class T>
struct Form;

// A part of the mix that sources play through, such as the music. It belongs to its mixer, which lives as
// long as somebody holds one of its groups.
class AudioMixerGroup {
public:
    const std::string& Name() const { return name; }
    const AudioMixerGroup* Parent() const { return parent; }

    float Volume() const {
        return volume;
    }  // decibels; 0 leaves the sound as it is, minus infinity is silence
    float Gain() const;  // a factor, with all groups above it

private:
    friend class AudioMixer;
    friend class Sound;

    // Comes to the fore quickly while it is heard, and leaves it slowly. False once it has.
    bool Follow(bool isHeard, float seconds);

    std::string name;
    float volume = 0;
    std::string parameter;      // the name under which the volume can be set; none when it cannot
    std::string yieldsTo;       // the group behind which it is softer, or none
    float yieldsBy = 8;         // decibels
    bool isBackground = false;  // nobody sits there only to hear it
    std::vector<AudioMixerGroup> groups;
    const AudioMixerGroup* parent = nullptr;
    const AudioMixerGroup* favoured = nullptr;
    float presence = 0;  // 1 is at the fore

    BOOST_DESCRIBE_CLASS(AudioMixerGroup, (), (), (),
                         (name, volume, parameter, yieldsTo, yieldsBy, isBackground, groups))
};

// The groups of a mix, in a tree, and the volumes that can be set by name:
//
//     { "$type": "AudioMixer", "groups": [
//         { "name": "Master", "parameter": "MasterVolume", "groups": [
//             { "name": "Music", "parameter": "MusicVolume", "volume": -6, "yieldsTo": "Speech" },
//             { "name": "Speech" } ] } ] }
//
// Other data names a group by mixer and name: "Mixer/Music".
class AudioMixer : public DataAsset {
public:
    std::vector<std::shared_ptr<AudioMixerGroup>> Groups() const;  // all of them, parents first
    std::shared_ptr<AudioMixerGroup> FindGroup(std::string_view name) const;

    // In decibels; none when the mixer has no such parameter.
    std::optional<float> FindParameter(std::string_view parameter) const;

    // False when the mixer has no such parameter. What is not a number is refused with an `ArgumentError`.
    [[nodiscard]] bool SetParameter(std::string_view parameter, float decibels);

    void OnLoad() override;

private:
    void Enlist(AudioMixerGroup& group, const AudioMixerGroup* parent);
    AudioMixerGroup* FindExposed(std::string_view parameter) const;

    std::vector<AudioMixerGroup> groups;
    std::vector<AudioMixerGroup*> all;  // parents first

    BOOST_DESCRIBE_CLASS(AudioMixer, (DataAsset), (), (), (groups))
};

template <>
struct Form<std::shared_ptr<AudioMixerGroup>> {
    static void Read(std::shared_ptr<AudioMixerGroup>& value, Reader& reader);
    static void Write(const std::shared_ptr<AudioMixerGroup>& value, Writer& writer);
    static bool IsNone(const std::shared_ptr<AudioMixerGroup>& value) { return !value; }
};

}  // namespace platform
