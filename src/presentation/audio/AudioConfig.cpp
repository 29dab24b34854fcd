/*
 * Registers with the platform the described types that hold sound settings: clips, configs of
 * clips, group names, aliases and layers.
 */
#include "presentation/audio/AudioConfig.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::Audio::AudioConfigs::AudioClipConfig)
PLATFORM_REGISTER(Olm_Core::Audio::AudioConfigs::AudioConfig)
PLATFORM_REGISTER(Olm_Core::Audio::AudioGroupsListConfig)
PLATFORM_REGISTER(Olm_Core::Audio::AliasesConfig)
PLATFORM_REGISTER(Olm_Core::Audio::AudioLayers)
