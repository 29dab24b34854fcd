/*
 * Lists the overlays by rising order, so that those drawn later cover the earlier ones; equals
 * keep the order in which they were added.
 */
#include "platform/drawing/Overlay.h"

#include <map>

namespace platform {

std::vector<Overlay*> Overlays::FromBehind() const {
    std::multimap<int, Overlay*> sorted;  // keeps equals in their order
    for (Overlay* overlay : all) sorted.emplace(overlay->OverlayOrder(), overlay);
    std::vector<Overlay*> fromBehind;
    for (const auto& [order, overlay] : sorted) fromBehind.push_back(overlay);
    return fromBehind;
}

}  // namespace platform
