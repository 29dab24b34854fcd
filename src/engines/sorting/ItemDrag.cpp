#include "engines/sorting/ItemDrag.h"

namespace Fenn::Sorting {

void ItemDrag::Move(const Input::Gestures::SwipeInput& swipe, const FindAt& findAt) {
    if (item) {
        if (swipe.InputId == finger) item->Dragged(camera->ScreenToWorld(swipe.EndPosition).XY());
        return;
    }
    item = findAt(camera->ScreenToWorld(swipe.StartPosition).XY());
    if (!item) return;
    finger = swipe.InputId;
    item->SetSortingLayer(++topSortingLayer);
}

Ref<SortingItem> ItemDrag::Drop(const Input::Gestures::SwipeInput& swipe) {
    return swipe.InputId == finger ? std::exchange(item, nullptr) : nullptr;
}

}  // namespace Fenn::Sorting
