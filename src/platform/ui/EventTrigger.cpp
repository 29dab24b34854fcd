/*
 * Raises the entries from the data before the listeners in code, and says beforehand whether a
 * kind has either.
 */
#include "platform/ui/EventTrigger.h"

#include <algorithm>

#include "platform/description/Register.h"

PLATFORM_REGISTER(platform::EventTrigger)

namespace platform {

bool EventTrigger::Hears(PointerEventKind kind) const {
    // An entry counts by its kind alone, whatever its event calls.
    return signals[size_t(kind)].HasListeners() ||
           std::ranges::find(entries, kind, &Entry::kind) != entries.end();
}

void EventTrigger::Tell(PointerEventKind kind, PointerEvent& event) {
    for (const Entry& entry : entries)
        if (entry.kind == kind) entry.called.Raise();
    signals[size_t(kind)].Raise(event);
}

}  // namespace platform
