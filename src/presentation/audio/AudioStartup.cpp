/*
 * Hands out the preload configs a single time, and draws random times between two bounds.
 */
#include "presentation/audio/AudioStartup.h"

#include "platform/description/Register.h"
#include "platform/runtime/Random.h"

PLATFORM_REGISTER(Olm_Core::Audio::AudioStartup)
PLATFORM_REGISTER(Olm_Core::Audio::Utils::SoundTimer)

namespace Olm_Core::Audio {

bool AudioStartup::TryUnpack(AudioConfigList& configs) {
    // The list is overwritten at each call, so a later caller gets an empty one and not its old
    // contents.
    configs = _unpacked ? AudioConfigList() : AudioConfigList(_preloadConfigs);
    return !std::exchange(_unpacked, true);
}

float Utils::SoundTimer::RandomTime() const {
    return The<Random>().Decimal(_timeMinSeconds, _timeMaxSeconds);
}

}  // namespace Olm_Core::Audio
