/*
 * Registers the base type for settings, which adds no members.
 */
#include "core/app/PreloadedSingletonConfigAsset.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::Utils::PreloadedSingletonConfigAsset)
