/*
 * Gives out mixer groups by name through an interface, so that its users need not know where the
 * groups come from. The implementation indexes a given list once, when it is built.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/results/ReadOnlyCollections.h"
#include "platform/sound/AudioMixer.h"

namespace Olm_Core::Audio {

using AudioMixerGroups = DataStructures::ReadOnlyDictionary<std::string, std::shared_ptr<AudioMixerGroup>>;

class IAudioMixersProvider {
public:
    virtual ~IAudioMixersProvider() = default;
    virtual AudioMixerGroups AudioMixerGroupsDictionary() const = 0;  // by name
};

}  // namespace Olm_Core::Audio

namespace Varrow::Tindle::Audio {

class AudioMixersProvider : public Olm_Core::Audio::IAudioMixersProvider {
public:
    explicit AudioMixersProvider(const std::vector<std::shared_ptr<AudioMixerGroup>>& audioMixerGroups) {
        // Each pointer must be set, as its name is read here. Of two groups with the same name the
        // later one counts.
        for (const auto& group : audioMixerGroups) groups[group->Name()] = group;
    }

    Olm_Core::Audio::AudioMixerGroups AudioMixerGroupsDictionary() const override { return groups; }

private:
    Dictionary<std::string, std::shared_ptr<AudioMixerGroup>> groups;
};

}  // namespace Varrow::Tindle::Audio
