/*
 * Hands the stored url unchanged to the shared opener each time Go is called.
 */
#include "core/utils/GoToURL.h"

#include "platform/description/Register.h"
#include "platform/device/Opener.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(Fenn::Foundation::GoToURL)

namespace Fenn::Foundation {

void GoToURL::Go() { platform::The<platform::Opener>().Open(url); }

}  // namespace Fenn::Foundation
