/*
 * Registers four types from two namespaces with the platform's type descriptions, and has no other
 * logic of its own.
 */
#include "core/utils/SceneMarks.h"

#include "core/utils/PreloadedSingletonConfigAsset.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::Utils::AutoTemplateUnpack)
PLATFORM_REGISTER(Olm_Core::Utils::PreloadedSingletonConfigAsset)
PLATFORM_REGISTER(Fenn::Foundation::PreventPositionUpdates)
PLATFORM_REGISTER(Fenn::Foundation::CustomTagManager)
