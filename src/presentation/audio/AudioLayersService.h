#pragma once

#include <unordered_map>

#include "platform/base/Signal.h"
#include "presentation/audio/AudioConfig.h"

namespace Olm_Core::Audio::Services {

// Which layers are muted, in the whole app. The layer without a name has all sounds that name none.
class AudioLayersService : public platform::Living {
public:
    explicit AudioLayersService(std::shared_ptr<AudioLayers> audioLayers);

    void MuteAudioLayer(const std::string& name);
    void UnmuteAudioLayer(const std::string& name);
    bool GetLayerState(const std::string& name) const;  // true for a muted one

    DataStructures::ReadOnlyList<std::string> Layers() const { return audioLayers->Layers(); }

    platform::Listeners<const std::string&> OnMuteLayer() { return platform::Listeners(muteLayer); }
    platform::Listeners<const std::string&> OnUnmuteLayer() { return platform::Listeners(unmuteLayer); }

private:
    std::shared_ptr<AudioLayers> audioLayers;
    std::unordered_map<std::string, bool> _audioLayersMuteStates;
    platform::Signal<const std::string&> muteLayer;
    platform::Signal<const std::string&> unmuteLayer;
};

}  // namespace Olm_Core::Audio::Services
