#include "engines/sorting/SortingItemScroller.h"

#include "core/drawing/CameraExtensions.h"

PLATFORM_REGISTER(Fenn::Sorting::SortingItemScroller)

namespace Fenn::Sorting {

void SortingItemScroller::OnWake() {
    sortingItem = Object().Find<SortingItem>();
    const auto [left, right] = Foundation::Camera::CameraExtensions::XBounds(*Camera::Main());
    entryPoint = left + offset;
    exitPoint = right - offset;
}

void SortingItemScroller::OnEnable() {
    HearWhileEnabled(sortingItem->OnInitialised(), &SortingItemScroller::Init);
}

void SortingItemScroller::Init() { position = Place().Position(); }

void SortingItemScroller::OnUpdate() {
    if (!position) return;
    position->x += scrollSpeed * The<Clock>().Delta();
    if (position->x > exitPoint) position->x = entryPoint;

    const Transform* const parent = Place().Parent();
    sortingItem->LocalHomePosition = parent ? parent->PointToLocal(*position) : *position;
    if (!sortingItem->beingDragged) Place().SetPosition(*position);
}

}  // namespace Fenn::Sorting
