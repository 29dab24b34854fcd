/*
 * Passes focus changes to a single signal for the app, and answers notices of low memory.
 */
#include "core/app/ApplicationFocusListener.h"

#include <malloc.h>

#include "core/checks/PerformanceTester.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(Fenn::Foundation::ApplicationFocusListener)

namespace Fenn::Foundation {

namespace {

// Belongs to no component, so listeners need not know which one raises it.
struct FocusEvent {
    Signal<bool> changed;
};

}  // namespace

Listeners<bool> ApplicationFocusListener::OnFocusChanged() { return Listeners(The<FocusEvent>().changed); }

void ApplicationFocusListener::OnStart() {
    The<Notices>().LowMemory().Add(this, &ApplicationFocusListener::LowMemory);
}

void ApplicationFocusListener::OnFocus(bool hasFocus) { The<FocusEvent>().changed.Raise(hasFocus); }

void ApplicationFocusListener::LowMemory() {
    Log::Warning("LOW MEMORY");
    PerformanceTester::LogMemoryUsage();
    // Gives free heap pages back to the system; the usage logged above is from before that.
    malloc_trim(0);
}

}  // namespace Fenn::Foundation
