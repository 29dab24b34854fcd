#pragma once

#include "core/Words.h"
#include "platform/base/Signal.h"

namespace Smearcore {

// Undo for all layers together: The<LxStateManager>().
class LxStateManager {
public:
    // The first real paint that follows stores the states; a stroke that never paints stores none.
    void PotentiallyStoreAllStates() { potentiallyStoreStates = true; }
    void StoreAllStates();
    void ClearAllStates();
    void UndoAll();
    void RedoAll();
    bool CanUndo() const;
    bool CanRedo() const;

    bool AllStatesStored() const { return allStatesStored; }
    void AboutToPaint() {
        if (potentiallyStoreStates) StoreAllStates();
    }

    Listeners<> OnPreUndoAll() { return Listeners(preUndoAll); }
    Listeners<> OnPreRedoAll() { return Listeners(preRedoAll); }

private:
    bool allStatesStored = false;
    bool potentiallyStoreStates = false;
    Signal<> preUndoAll, preRedoAll;
};

}  // namespace Smearcore
