/*
 * Gathers hits canvas by canvas from the front, so the elements need no sorting afterwards.
 */
#include "platform/ui/HitTest.h"

#include <algorithm>
#include <ranges>

#include "platform/runtime/Runtime.h"

namespace platform {

// Overlays lie before all that stands in front of a camera.
static bool LiesBefore(const Canvas* a, const Canvas* b) {
    const bool isOverlay = !a->GetCamera(), isOtherOverlay = !b->GetCamera();
    // Two overlays count as equal here; their order comes from At.
    if (isOverlay || isOtherOverlay) return isOverlay && !isOtherOverlay;
    return DrawOrder::Compare(*a, *b) > 0;
}

// Overlays are visited from the front, and upper_bound puts each canvas behind its equals, which
// keeps that order. Canvases with a camera end up behind all overlays, sorted by DrawOrder.
std::vector<Ref<SceneObject>> HitTest::At(Vector2 screen, LayerMask layers) const {
    std::vector<const Canvas*> canvases;
    for (const Overlay* overlay : The<Overlays>().FromBehind() | std::views::reverse)
        if (const auto* canvas = dynamic_cast<const Canvas*>(overlay))
            canvases.insert(std::ranges::upper_bound(canvases, canvas, LiesBefore), canvas);

    std::vector<Ref<SceneObject>> hits;
    for (const Canvas* canvas : canvases) canvas->AddHits(hits, screen, layers);
    return hits;
}

std::vector<Ref<SceneObject>> HitTest::At(Vector2 screen, const Canvas& canvas, LayerMask layers) const {
    std::vector<Ref<SceneObject>> hits;
    canvas.AddHits(hits, screen, layers);
    return hits;
}

}  // namespace platform
