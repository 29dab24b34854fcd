/*
 * Moves every registered item by the distance of this frame, speed times elapsed time, while
 * scrolling is enabled.
 */
#include "engines/runner_template/LevelScroll.h"

#include "engines/runner_template/LevelController.h"

PLATFORM_REGISTER(Olm_Core::Templates::Runner::LevelScroll)
PLATFORM_REGISTER(Olm_Core::Templates::Runner::LevelController)

namespace Olm_Core::Templates::Runner {

void LevelScroll::Remove(const Ref<IScrollableItem>& item) {
    const auto found = std::ranges::find(_objects, item);
    // Removing an item that is not in the list does nothing.
    if (found != _objects.end()) _objects.erase(found);
}

// Some may come and go on the way.
void LevelScroll::OnUpdate() {
    if (!_isEnabled) return;
    const float value = The<Clock>().Delta() * _scrollSpeed;
    // The size is read anew at each turn, so an item added during a Scroll call still moves in
    // this frame.
    for (size_t i = 0; i < _objects.size(); ++i)
        if (const Ref<IScrollableItem> item = _objects[i]) item->Scroll(value);
}

}  // namespace Olm_Core::Templates::Runner
