#pragma once

#include "platform/services/Container.h"
#include "presentation/audio/AudioLayersService.h"
#include "presentation/audio/AudioPlayToken.h"

namespace Olm_Core::Audio {

// The sounds of one scope by their layers: each is muted while its layer is.
class AudioLayersScopeContainer : public Living, public Disposable {
public:
    explicit AudioLayersScopeContainer(Ref<Services::AudioLayersService> layersService);

    void AddTokenToLayer(const AudioPlayTokenPointer& token);
    void RemoveTokenFromLayer(const AudioPlayTokenPointer& token);

    void MuteAudioLayer(const std::string& name);
    void UnmuteAudioLayer(const std::string& name);
    bool CheckAudioLayerExist(const std::string& name) const;  // or an error line

    void Dispose() override;

private:
    using Tokens = std::vector<AudioPlayTokenPointer>;  // in the order in which they started

    Ref<Services::AudioLayersService> _layersService;
    std::unordered_map<std::string, Tokens> _activeAudioLayers;
};

}  // namespace Olm_Core::Audio
