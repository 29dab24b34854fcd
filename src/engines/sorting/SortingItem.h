#pragma once

#include "core/app/ITouchable.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/motion/Tween.h"

namespace Fenn::Sorting {

// A thing to be put where things of its kind belong.
class SortingItem : public Behaviour, public Foundation::ITouchable {
public:
    struct ItemEvents {
        SceneEvent<> onPlacedCorrectly;
        SceneEvent<> onPlacedIncorrectly;
        SceneEvent<> onDragStarted;
        SceneEvent<> onDragEnded;  // and flown home

        BOOST_DESCRIBE_CLASS(ItemEvents, (),
                             (onPlacedCorrectly, onPlacedIncorrectly, onDragStarted, onDragEnded), (), ())
    };

    void OnWake() override;

    void Init();  // it can be picked from now on, and where it stands is its home
    void SetSortingLayer(int value);
    void Dragged(Vector2 point);
    void PlacedCorrectly();
    void PlacedIncorrectly();

    bool Interactable() const override { return interactable; }
    Listeners<> OnInitialised() { return Listeners(initialised); }

    int32_t ID = 0;                // its kind
    int32_t TargetSlotIndex = -1;  // the slot that it wants in its container; -1: any
    bool beingDragged = false;     // stays so once it is sorted
    Vector3 LocalHomePosition;

private:
    void FlyFrom(Vector3 place);

    std::string dragSortingLayer = "Default";
    bool resetSortingLayer = false;  // once it is sorted
    ItemEvents itemEvents;

    Ref<SpriteRenderer> spriteRenderer;
    bool interactable = false;
    int originalSortingOrder = 0;
    int originalSortingLayer = 0;
    Vector3 picturePlace;  // in its parent
    Tween flight;
    Signal<> initialised;

    BOOST_DESCRIBE_CLASS(SortingItem, (Behaviour), (Init, ID, TargetSlotIndex), (),
                         (dragSortingLayer, resetSortingLayer, itemEvents))
};

}  // namespace Fenn::Sorting
