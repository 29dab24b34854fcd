/*
 * Registers three scene components, of which only CustomTagManager holds data.
 */
#include "core/app/SceneMarks.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Olm_Core::Utils::AutoTemplateUnpack)
PLATFORM_REGISTER(Fenn::Foundation::PreventPositionUpdates)
PLATFORM_REGISTER(Fenn::Foundation::CustomTagManager)
