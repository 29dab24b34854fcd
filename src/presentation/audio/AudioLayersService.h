#pragma once

#include <unordered_map>

#include "platform/base/Signal.h"
#include "presentation/audio/AudioConfig.h"

namespace Olm_Core::Audio::Services {

// Which layers are muted, in the whole app. The layer without a name has all sounds that name none.
class AudioLayersService : public Living {
public:
    explicit AudioLayersService(std::shared_ptr<AudioLayers> audioLayers);

    void MuteAudioLayer(const std::string& name);
    void UnmuteAudioLayer(const std::string& name);
    bool GetLayerState(const std::string& name) const;  // true for a muted one

    DataStructures::ReadOnlyList<std::string> Layers() const { return audioLayers->Layers(); }

    Listeners<const std::string&> OnMuteLayer() { return Listeners(muteLayer); }
    Listeners<const std::string&> OnUnmuteLayer() { return Listeners(unmuteLayer); }

private:
    std::shared_ptr<AudioLayers> audioLayers;
    std::unordered_map<std::string, bool> _audioLayersMuteStates;
    Signal<const std::string&> muteLayer;
    Signal<const std::string&> unmuteLayer;
};

}  // namespace Olm_Core::Audio::Services
