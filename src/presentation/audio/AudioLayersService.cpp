/*
 * Keeps a muted flag for each layer and signals each request to mute or unmute, also one that
 * changes nothing.
 */
#include "presentation/audio/AudioLayersService.h"

#include "platform/base/Errors.h"

namespace Olm_Core::Audio::Services {

AudioLayersService::AudioLayersService(std::shared_ptr<AudioLayers> layers)
    : audioLayers(std::move(layers)), _audioLayersMuteStates{{"", false}} {
    // The unnamed layer is in the map already, so a listed empty name throws just as a repeated
    // one does.
    for (const std::string& name : Layers())
        if (!_audioLayersMuteStates.emplace(name, false).second)
            throw ArgumentError("There are two audio layers with the name '" + name + "'.");
}

void AudioLayersService::MuteAudioLayer(const std::string& name) {
    // The flag is set before the signal, so that a listener who asks GetLayerState gets the new
    // state.
    _audioLayersMuteStates[name] = true;
    muteLayer.Raise(name);
}

void AudioLayersService::UnmuteAudioLayer(const std::string& name) {
    _audioLayersMuteStates[name] = false;
    unmuteLayer.Raise(name);
}

bool AudioLayersService::GetLayerState(const std::string& name) const {
    // A lookup with find adds no entry; an unknown layer reads as not muted.
    const auto state = _audioLayersMuteStates.find(name);
    return state != _audioLayersMuteStates.end() && state->second;
}

}  // namespace Olm_Core::Audio::Services
