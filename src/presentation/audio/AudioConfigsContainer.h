#pragma once

#include "presentation/audio/AudioConfig.h"

namespace Olm_Core::Audio {

// What an alias stands for.
struct AudioAlias {
    std::string guid;  // the key of the clip
    std::string group;
    AudioClipUnloadType unloadType = AudioClipUnloadType::AfterPlayback;
    float volume = 0;
};

// The aliases of all configs; of two that are the same the later one counts.
class AudioConfigsContainer {
public:
    AudioConfigsContainer(std::shared_ptr<AudioGroupsListConfig> audioGroupsConfig,
                          std::shared_ptr<AliasesConfig> aliasesConfig);

    // Empty for an unknown alias.
    std::string GetAudioClipIDFromAlias(const std::string& alias) const;

    // Of a known alias; 0 when its mixer group is not listed.
    float GetVolumeFromAlias(const std::string& alias) const;

    DataStructures::ReadOnlyDictionary<std::string, AudioAlias> AudioAliases() const {
        return _audioConfigsInfo;
    }
    const std::shared_ptr<AudioGroupsListConfig>& GetAudioGroupsListConfig() const {
        return _audioGroupsConfig;
    }

private:
    std::shared_ptr<AudioGroupsListConfig> _audioGroupsConfig;
    Dictionary<std::string, AudioAlias> _audioConfigsInfo;
};

}  // namespace Olm_Core::Audio
