#include "engines/sorting/SortingItem.h"

PLATFORM_REGISTER(Fenn::Sorting::SortingItem)

namespace Fenn::Sorting {

void SortingItem::OnWake() {
    spriteRenderer = Object().FindBelow<SpriteRenderer>(Inactive::Included);
    originalSortingOrder = spriteRenderer->SortingOrder();
    originalSortingLayer = spriteRenderer->SortingLayer();
    picturePlace = spriteRenderer->Place().LocalPosition();
}

void SortingItem::Init() {
    LocalHomePosition = Place().LocalPosition();
    interactable = true;
    initialised.Raise();
}

void SortingItem::SetSortingLayer(int value) {
    spriteRenderer->SetSortingOrder(value + originalSortingOrder);
    spriteRenderer->SetSortingLayer(dragSortingLayer);
}

void SortingItem::Dragged(Vector2 point) {
    Place().SetPosition(point);
    if (std::exchange(beingDragged, true)) return;
    itemEvents.onDragStarted.Raise();
}

void SortingItem::PlacedCorrectly() {
    itemEvents.onPlacedCorrectly.Raise();
    if (resetSortingLayer) {
        spriteRenderer->SetSortingOrder(originalSortingOrder);
        spriteRenderer->SetSortingLayer(originalSortingLayer);
    }
    interactable = false;
}

void SortingItem::PlacedIncorrectly() {
    itemEvents.onPlacedIncorrectly.Raise();
    const Vector3 dropped = spriteRenderer->Place().Position();
    Place().SetLocalPosition(LocalHomePosition);
    FlyFrom(dropped);
    spriteRenderer->SetSortingLayer(originalSortingLayer);
    beingDragged = false;
    itemEvents.onDragEnded.Raise();
}

// The thing is home at once. Its picture flies after it, if that is a part of its own.
void SortingItem::FlyFrom(Vector3 place) {
    Transform& picture = spriteRenderer->Place();
    if (&picture == &Place()) return;
    flight.Kill();
    picture.SetPosition(place);
    flight = MoveTo(picture, picturePlace, {.seconds = 0.3f}, Space::Local);
}

}  // namespace Fenn::Sorting
