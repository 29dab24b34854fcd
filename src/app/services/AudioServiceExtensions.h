#pragma once

#include <vector>

#include "presentation/audio/AudioService.h"

// One of several sounds, by chance; none when there are none. The service is a `LocalizedAudioService` for
// sounds that each language has for itself.
namespace Varrow::Tindle::Utils::AudioServiceExtensions {

using Olm_Core::Audio::AudioPlayTokenPointer;

template <class AudioService, class AudioData>
AudioPlayTokenPointer PlayRandom(AudioService& audioService, const std::vector<AudioData>& audioData,
                                 bool isLoop = false, CancellationToken cancellationToken = {}) {
    if (audioData.empty()) return nullptr;
    const int index = The<Random>().Whole(0, int(audioData.size()));
    return audioService.PlayAudio(audioData[size_t(index)], isLoop, std::move(cancellationToken));
}

// Ends when the sound has been heard once, and gives it.
Task<AudioPlayTokenPointer> WaitForClip(AudioPlayTokenPointer token, CancellationToken cancellationToken);

template <class AudioService, class AudioData>
Task<AudioPlayTokenPointer> PlayRandomAsync(AudioService& audioService,
                                            const std::vector<AudioData>& audioData, bool isLoop = false,
                                            CancellationToken cancellationToken = {}) {
    return WaitForClip(PlayRandom(audioService, audioData, isLoop, cancellationToken), cancellationToken);
}

}  // namespace Varrow::Tindle::Utils::AudioServiceExtensions
