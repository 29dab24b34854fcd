#pragma once

#include "engines/sorting/ItemDrag.h"
#include "engines/sorting/SortingContainer.h"
#include "presentation/input/InputReader.h"

namespace Fenn::Sorting {

// A level made by hand: the things and containers below it. A thing is sorted when it is dropped on a
// container of its kind.
class SortingGame : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnStart() override { InitItems(); }

    void SetGameCompleteDelay(float delay) { gameComleteDelay = delay; }
    int GetMaxNumberOfItems() const;
    void Teardown() { Detach(GoSoon()); }

    // With the thing, what its container holds now, and how many are sorted in all.
    Listeners<const SortingItem&, int, int> ItemPlacedCorrectly() { return Listeners(itemPlacedCorrectly); }
    Listeners<> ItemPlacedIncorrectly() { return Listeners(itemPlacedIncorrectly); }
    // Raised first, when it was dropped on one of another kind.
    Listeners<> ItemPlacedInWrongContainer() { return Listeners(itemPlacedInWrongContainer); }

    bool IsComplete = false;
    SceneEvent<> GameComplete;

protected:
    void InitItems();
    bool IsSolved() const { return correctlySortedItemsCount == GetMaxNumberOfItems(); }
    virtual void CheckWinCondition() { Detach(Complete()); }

private:
    Ref<SortingItem> FindItemAt(Vector2 place) const;
    void OnDragged(const Input::Gestures::SwipeInput& swipe);
    void OnReleased(const Input::Gestures::SwipeInput& swipe);
    void OnItemPlaced(Vector2 position, SortingItem& item);
    void PlaceItemInSlot(SortingItem& item, SortingContainer& container);
    Task<> Complete();
    Task<> GoSoon();

    Service<Input::InputReader> inputReader;
    std::vector<Ref<SortingItem>> items;
    std::vector<Ref<SortingContainer>> containers;
    Ref<Camera> mainCam;
    ItemDrag drag;
    int correctlySortedItemsCount = 0;
    float gameComleteDelay = 0;  // seconds

    Signal<const SortingItem&, int, int> itemPlacedCorrectly;
    Signal<> itemPlacedIncorrectly, itemPlacedInWrongContainer;

    BOOST_DESCRIBE_CLASS(SortingGame, (Behaviour), (Teardown, GameComplete), (), (inputReader))
};

}  // namespace Fenn::Sorting
