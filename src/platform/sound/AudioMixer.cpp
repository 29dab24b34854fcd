/*
 * Turns the tree of mixer groups from the data into gains and finds groups by name or parameter.
 * OnLoad walks the tree into a flat list of pointers, checks the names, and links groups to their
 * parents and to those they yield to; the lookups then search that list. Gain reads these links
 * and the presence that Follow moves over time. Groups handed out share ownership of the mixer, as
 * they live inside it.
 */
#include "platform/sound/AudioMixer.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Text.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(platform::AudioMixerGroup)
PLATFORM_REGISTER(platform::AudioMixer)

namespace platform {

float AudioMixerGroup::Gain() const {
    // With volume -6, yieldsBy 8 and a favoured presence of 0.5 this is -10 decibels, a factor of
    // about 0.316, which the parents' gains then multiply. Minus infinity gives a factor of 0.
    const float decibels = volume - (favoured ? yieldsBy * favoured->presence : 0);
    return std::pow(10.0f, decibels / 20) * (parent ? parent->Gain() : 1);
}

bool AudioMixerGroup::Follow(bool isHeard, float seconds) {
    constexpr float rise = 0.08f, fall = 1.5f;  // seconds
    // Steps in proportion to the time passed and stays within 0 and 1: 0.02 seconds of being heard
    // add 0.25, while 0.15 seconds of silence take away 0.1.
    presence =
        isHeard ? std::min(presence + seconds / rise, 1.0f) : std::max(presence - seconds / fall, 0.0f);
    return presence > 0;
}

void AudioMixer::OnLoad() {
    all.clear();
    for (AudioMixerGroup& group : groups) Enlist(group, nullptr);
    // A second pass, because a group may yield to one that comes later in the tree.
    for (AudioMixerGroup* group : all) {
        if (group->yieldsTo.empty()) continue;
        const auto favoured = std::ranges::find(all, group->yieldsTo, &AudioMixerGroup::name);
        if (favoured == all.end())
            throw FormatError(fmt::format("The mixer group '{}' yields to '{}', which is not there.",
                                          group->name, group->yieldsTo));
        group->favoured = *favoured;
    }
}

void AudioMixer::Enlist(AudioMixerGroup& group, const AudioMixerGroup* parent) {
    // Names and parameters are what the lookups go by, so a double would hide the later group. An
    // empty parameter may occur many times.
    const auto isTaken = [&](const AudioMixerGroup* other) {
        return other->name == group.name || (!group.parameter.empty() && other->parameter == group.parameter);
    };
    if (group.name.empty() || std::ranges::any_of(all, isTaken))
        throw FormatError(
            fmt::format("The mixer group '{}' needs a name and parameter of its own.", group.name));
    group.parent = parent;
    // Listed before its children, hence parents first. The pointers lead into the vectors of
    // groups, so those must not grow, shrink or move afterwards without listing anew.
    all.push_back(&group);
    for (AudioMixerGroup& child : group.groups) Enlist(child, &group);
}

std::vector<std::shared_ptr<AudioMixerGroup>> AudioMixer::Groups() const {
    std::vector<std::shared_ptr<AudioMixerGroup>> held;
    // Points at the group but counts as an owner of the mixer. The mixer itself must be held by a
    // shared_ptr for this.
    for (AudioMixerGroup* group : all) held.emplace_back(shared_from_this(), group);
    return held;
}

std::shared_ptr<AudioMixerGroup> AudioMixer::FindGroup(std::string_view name) const {
    const auto found = std::ranges::find(all, name, &AudioMixerGroup::name);
    return found == all.end() ? nullptr : std::shared_ptr<AudioMixerGroup>(shared_from_this(), *found);
}

AudioMixerGroup* AudioMixer::FindExposed(std::string_view parameter) const {
    const auto found = std::ranges::find(all, parameter, &AudioMixerGroup::parameter);
    // An empty name would match the first group that has no parameter, so it finds nothing.
    return found == all.end() || parameter.empty() ? nullptr : *found;
}

std::optional<float> AudioMixer::FindParameter(std::string_view parameter) const {
    const AudioMixerGroup* const group = FindExposed(parameter);
    return group ? std::optional(group->volume) : std::nullopt;
}

bool AudioMixer::SetParameter(std::string_view parameter, float decibels) {
    // Let through, it would spread into the gain of the group and of those below it. Infinities
    // pass, since minus infinity means silence.
    if (std::isnan(decibels))
        throw ArgumentError(fmt::format("The volume '{}' cannot be set to what is no number.", parameter));
    AudioMixerGroup* const group = FindExposed(parameter);
    if (group) group->volume = decibels;
    return group != nullptr;
}

void Form<std::shared_ptr<AudioMixerGroup>>::Read(std::shared_ptr<AudioMixerGroup>& value, Reader& reader) {
    value = nullptr;
    if (reader.IsNull()) return;
    const std::string text = reader.Text();
    // Split at the last slash, so the mixer's name may hold slashes and the group's may not:
    // "Sounds/Main/Music" is the group "Music" in "Sounds/Main".
    const size_t slash = text.rfind('/');
    if (slash == text.npos || !reader.Rules().references)
        reader.Fail(fmt::format("'{}' should be a mixer and its group, such as \"Mixer/Music\"", text));
    const std::shared_ptr<Asset> asset = reader.Rules().references->FindAsset(text.substr(0, slash));
    if (!asset) return;  // it has been reported
    const auto mixer = std::dynamic_pointer_cast<AudioMixer>(asset);
    if (!mixer) reader.Fail(fmt::format("'{}' is no mixer", text.substr(0, slash)));
    value = mixer->FindGroup(text.substr(slash + 1));
    if (value) return;
    std::vector<std::string> names;
    for (const auto& group : mixer->Groups()) names.push_back(group->Name());
    reader.Fail(
        fmt::format("there is no mixer group '{}'{}", text, DidYouMean(text.substr(slash + 1), names)));
}

void Form<std::shared_ptr<AudioMixerGroup>>::Write(const std::shared_ptr<AudioMixerGroup>& value,
                                                   Writer& writer) {
    value ? writer.Text(value->Name()) : writer.Null();
}

}  // namespace platform
