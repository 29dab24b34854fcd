/*
 * Go hands the url field, just as it stands, to the app's shared Opener.
 */
#include "core/app/GoToURL.h"

#include "platform/description/Register.h"
#include "platform/device/Opener.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(Fenn::Foundation::GoToURL)

namespace Fenn::Foundation {

void GoToURL::Go() { The<Opener>().Open(url); }

}  // namespace Fenn::Foundation
