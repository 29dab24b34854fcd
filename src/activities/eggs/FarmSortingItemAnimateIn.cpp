#include "activities/eggs/FarmSortingItemAnimateIn.h"

PLATFORM_REGISTER(Varrow::Tindle::FarmSortingItemAnimateIn)

namespace Varrow::Tindle {

void FarmSortingItemAnimateIn::OnStart() {
    onAnimStart.Raise();
    MoveTo(Place(), Along::Y, endYPos, {.seconds = duration, .ease = ease, .onEnd = [this] { Land(); }});
}

void FarmSortingItemAnimateIn::Land() {
    Object().Find<Fenn::Sorting::SortingItem>()->Init();
    onAnimComplete.Raise();
}

}  // namespace Varrow::Tindle
