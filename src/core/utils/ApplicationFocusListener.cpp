/*
 * Passes focus changes on to subscribers and answers a low-memory notice by logging usage and
 * trimming the heap. Both sides of the focus signal meet at the shared FocusEvent, not at a member
 * of the listener.
 */
#include "core/utils/ApplicationFocusListener.h"

#include <malloc.h>

#include "core/utils/PerformanceTester.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(Fenn::Foundation::ApplicationFocusListener)

namespace Fenn::Foundation {

namespace {

struct FocusEvent {
    platform::Signal<bool> changed;
};

}  // namespace

platform::Listeners<bool> ApplicationFocusListener::OnFocusChanged() {
    return platform::Listeners(platform::The<FocusEvent>().changed);
}

void ApplicationFocusListener::OnStart() {
    platform::Runtime::Running().notices.LowMemory().Add(this, &ApplicationFocusListener::LowMemory);
}

void ApplicationFocusListener::OnFocus(bool hasFocus) { platform::The<FocusEvent>().changed.Raise(hasFocus); }

void ApplicationFocusListener::LowMemory() {
    platform::Log::Warning("LOW MEMORY");
    PerformanceTester::LogMemoryUsage();
    // Freed blocks can linger in the C heap; this returns them to the system, after the usage was
    // logged.
    malloc_trim(0);
}

}  // namespace Fenn::Foundation
