/*
 * Keeps the tokens of one scope in a list for each layer, and passes the service's mute and unmute
 * signals on to them. The constructor creates the lists and subscribes, and Dispose ends the
 * subscription. Signals reach only tokens that are listed at that moment, so adding and removing a
 * token also ask the service for the current state.
 */
#include "presentation/audio/AudioLayersScopeContainer.h"

#include "platform/base/Log.h"

namespace Olm_Core::Audio {

AudioLayersScopeContainer::AudioLayersScopeContainer(Ref<Services::AudioLayersService> service)
    : _layersService(std::move(service)), _activeAudioLayers{{"", {}}} {
    // Indexing creates an empty list for the name. CheckAudioLayerExist goes by the presence of
    // the key, so a layer that is not entered here is refused later.
    for (const std::string& name : _layersService->Layers()) _activeAudioLayers[name];
    _layersService->OnMuteLayer().Add(this, &AudioLayersScopeContainer::MuteAudioLayer);
    _layersService->OnUnmuteLayer().Add(this, &AudioLayersScopeContainer::UnmuteAudioLayer);
}

void AudioLayersScopeContainer::Dispose() {
    if (!_layersService) return;
    _layersService->OnMuteLayer().Remove(this, &AudioLayersScopeContainer::MuteAudioLayer);
    _layersService->OnUnmuteLayer().Remove(this, &AudioLayersScopeContainer::UnmuteAudioLayer);
}

bool AudioLayersScopeContainer::CheckAudioLayerExist(const std::string& name) const {
    if (_activeAudioLayers.contains(name)) return true;
    Log::Error("AudioLayersController::CheckAudioLayerExist error: audio layer " + name + " does't exist");
    return false;
}

void AudioLayersScopeContainer::AddTokenToLayer(const AudioPlayTokenPointer& token) {
    if (!CheckAudioLayerExist(token->audioLayerName)) return;
    _activeAudioLayers[token->audioLayerName].push_back(token);
    // A layer that was muted earlier raises no new signal for this token, so it is muted as it
    // joins.
    if (_layersService->GetLayerState(token->audioLayerName)) token->Mute();
}

void AudioLayersScopeContainer::RemoveTokenFromLayer(const AudioPlayTokenPointer& token) {
    if (!CheckAudioLayerExist(token->audioLayerName)) return;
    std::erase(_activeAudioLayers[token->audioLayerName], token);
    // Once off the list the token no longer hears of an unmuted layer, so the mute that came from
    // the layer is taken back here.
    if (_layersService->GetLayerState(token->audioLayerName)) token->Unmute();
}

void AudioLayersScopeContainer::MuteAudioLayer(const std::string& name) {
    if (!CheckAudioLayerExist(name)) return;
    for (const AudioPlayTokenPointer& token : _activeAudioLayers[name]) token->Mute();
}

void AudioLayersScopeContainer::UnmuteAudioLayer(const std::string& name) {
    if (!CheckAudioLayerExist(name)) return;
    for (const AudioPlayTokenPointer& token : _activeAudioLayers[name]) token->Unmute();
}

}  // namespace Olm_Core::Audio
