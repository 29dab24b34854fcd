/*
 * Collects the clips that have an alias into one table when it is built, and answers later lookups
 * from that table. The list of mixer groups is consulted only when a volume is asked for, so an
 * alias with an unlisted group still gives its clip id, but volume 0.
 */
#include "presentation/audio/AudioConfigsContainer.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Log.h"

namespace Olm_Core::Audio {

AudioConfigsContainer::AudioConfigsContainer(std::shared_ptr<AudioGroupsListConfig> audioGroupsConfig,
                                             std::shared_ptr<AliasesConfig> aliasesConfig)
    : _audioGroupsConfig(std::move(audioGroupsConfig)) {
    for (const auto& config : aliasesConfig->AllAliasesAudioConfigs())
        for (const AudioConfigs::AudioClipConfig& clip : config->AudioClipConfigs())
            if (!clip.Alias().empty())
                _audioConfigsInfo[clip.Alias()] = {clip.Guid(), config->AudioGroupName(), clip.UnloadType(),
                                                   clip.Volume()};
}

std::string AudioConfigsContainer::GetAudioClipIDFromAlias(const std::string& alias) const {
    // An empty alias comes back as it is, without an error line; only a name that is missing from
    // the table is logged.
    if (alias.empty()) return alias;
    if (const AudioAlias* const known = _audioConfigsInfo.Find(alias)) return known->guid;
    Log::Error("AudioConfigsContainer::GetAudioClipIDFromAlias error: cannot play sound with unknown alias " +
               alias);
    return {};
}

float AudioConfigsContainer::GetVolumeFromAlias(const std::string& alias) const {
    const AudioAlias& known = AudioAliases()[alias];
    const std::vector<std::string>& groups = _audioGroupsConfig->AudioGroupNames();
    // With a volume of 0.8 in group "SFX" the result is 0.8 if "SFX" is listed, else 0 and an
    // error line.
    if (std::ranges::find(groups, known.group) != groups.end()) return known.volume;
    Log::Error(fmt::format(
        "AudioConfigsContainer::GetVolumeFromAlias error: 'audioGroupName' {} is not found", known.group));
    return 0;
}

}  // namespace Olm_Core::Audio
