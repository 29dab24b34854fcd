/*
 * Each call here is passed on to the layers in the app's one LxInstances list, which keep the
 * states themselves; the manager holds only flags and signals. The signals are raised before a
 * layer changes, so listeners still find the picture as it was.
 */
#include "colouring/painting/LxStateManager.h"

#include "colouring/painting/LxInstances.h"
#include "colouring/painting/LxPaintableTexture.h"

namespace Smearcore {

static void ForEachLayer(const std::function<void(LxPaintableTexture&)>& visit) {
    The<LxInstances<LxPaintableTexture>>().ForEach(visit);
}

void LxStateManager::StoreAllStates() {
    allStatesStored = true;
    // Cleared before the layers are visited, so later AboutToPaint calls of the same stroke store
    // nothing more.
    potentiallyStoreStates = false;
    ForEachLayer([](LxPaintableTexture& layer) { layer.StoreState(); });
}

void LxStateManager::ClearAllStates() {
    ForEachLayer([](LxPaintableTexture& layer) { layer.ClearStates(); });
}

void LxStateManager::UndoAll() {
    preUndoAll.Raise();
    ForEachLayer([](LxPaintableTexture& layer) { layer.Undo(); });
}

void LxStateManager::RedoAll() {
    preRedoAll.Raise();
    ForEachLayer([](LxPaintableTexture& layer) { layer.Redo(); });
}

bool LxStateManager::CanUndo() const {
    bool can = false;
    ForEachLayer([&](LxPaintableTexture& layer) { can |= layer.CanUndo(); });
    return can;
}

bool LxStateManager::CanRedo() const {
    bool can = false;
    ForEachLayer([&](LxPaintableTexture& layer) { can |= layer.CanRedo(); });
    return can;
}

}  // namespace Smearcore
