#include "activities/tidying/BTSortingAnimItemsIn.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::BathTime::BTSortingAnimItemsIn)

namespace Varrow::Tindle::Sorting::BathTime {

void BTSortingAnimItemsIn::AnimateIn() {
    entry.Kill();
    const Items items = Show();
    SetHeight(fromYPos);
    entry = MoveTo(Place(), Along::Y, originalYPos,
                   {.seconds = duration, .ease = ease, .onEnd = [items] { InitAll(items); }});
}

}  // namespace Varrow::Tindle::Sorting::BathTime
