#pragma once

#include <functional>
#include <vector>

#include "platform/objects/Layers.h"
#include "platform/ui/Canvas.h"

namespace platform {

// What lies under a point of the screen: The<HitTest>().
class HitTest {
public:
    // All elements of the UI, the frontmost first: of every canvas, or of one.
    std::vector<Ref<SceneObject>> At(Vector2 screen, LayerMask layers = LayerMask::All()) const;
    std::vector<Ref<SceneObject>> At(Vector2 screen, const Canvas& canvas,
                                     LayerMask layers = LayerMask::All()) const;

    // Things of the world that hear pointer events, too, though they are no UI: those with colliders. The
    // physics tell here how the frontmost one at a point of the world is found.
    using Finder = std::function<Ref<SceneObject>(Vector2 world)>;
    void SetWorldFinder(Finder finder) { findInWorld = std::move(finder); }
    Ref<SceneObject> InWorld(Vector2 world) const { return findInWorld ? findInWorld(world) : nullptr; }

private:
    Finder findInWorld;
};

}  // namespace platform
