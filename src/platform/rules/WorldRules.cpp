/*
 * Hands one asset's settings to services of the whole app: layer names while it is being read,
 * sorting layers and collisions in OnLoad.
 */
#include "platform/rules/WorldRules.h"

#include "platform/description/Register.h"
#include "platform/drawing/SortingLayers.h"
#include "platform/objects/Layers.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::WorldRules)

namespace platform {

// Names go straight to Layers and are not kept, so the getter has only an empty map to give.
void Mark(Marks<WorldRules>& marks) {
    // Named while they are read, as the collisions behind them speak of them.
    marks.Property<std::map<int, std::string>>(
        "layers", [](const WorldRules&) { return std::map<int, std::string>(); }, &WorldRules::SetLayers);
}

void WorldRules::SetLayers(const std::map<int, std::string>& names) {
    for (const auto& [layer, name] : names) The<Layers>().SetName(layer, name);
}

void WorldRules::OnLoad() {
    // An empty list keeps the present names; the collisions are replaced either way.
    if (!sortingLayers.empty()) The<SortingLayers>().SetNames(sortingLayers);
    The<CollisionMatrix>() = collisions;
}

}  // namespace platform
