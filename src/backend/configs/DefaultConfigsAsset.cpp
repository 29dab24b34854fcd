/*
 * Makes DefaultConfigsAsset known to the platform's register of described types.
 */
#include "backend/configs/DefaultConfigsAsset.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::EnvCore::Configs::DefaultConfigsAsset)
