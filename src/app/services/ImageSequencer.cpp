/*
 * Cycles an image through a list of sprites at a fixed interval, and logs pointer presses.
 */
#include "app/services/ImageSequencer.h"

#include "platform/base/Log.h"
#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::Utils::ImageSequencer)
PLATFORM_REGISTER(Varrow::Tindle::PointerTest)

namespace Varrow::Tindle {

Routine Utils::ImageSequencer::Cycle() {
    // An empty list ends the routine before the modulo can divide by zero. With three pictures the
    // indices run 0, 1, 2, 0.
    for (size_t i = 0; !_sequence.empty(); ++i) {
        _image->SetSprite(_sequence[i % _sequence.size()]);
        co_await Delay(_interval);
    }
}

void PointerTest::OnPointerDown(PointerEvent&) {
    Log::Info("[PointerTest] Pointer down detected on Redirector.");
}

}  // namespace Varrow::Tindle
