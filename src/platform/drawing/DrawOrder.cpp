/*
 * Sets the sorting layer of things in the picture and answers where they lie. Comparing is left to
 * the hierarchy, while the place of an object is found by climbing through its parents.
 */
#include "platform/drawing/DrawOrder.h"

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/drawing/Hierarchy.h"
#include "platform/objects/SceneObject.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::Sorted)
PLATFORM_REGISTER(platform::SortingGroup)

namespace platform {

const std::string& Sorted::SortingLayerName() const { return The<SortingLayers>().Name(SortingLayer()); }

void Sorted::SetSortingLayer(int layer) {
    if (layer < 0 || size_t(layer) >= The<SortingLayers>().Names().size())
        throw ArgumentError("There is no sorting layer " + std::to_string(layer) + ".");
    sortingLayer.number = layer;
}

void Sorted::SetSortingLayer(std::string_view name) { sortingLayer = PictureLayer::Named(name); }

std::weak_ordering DrawOrder::Compare(const Sorted& a, const Sorted& b) {
    return The<Hierarchy>().Compare(a, b);
}

const Sorted* DrawOrder::PlaceOf(const SceneObject& object) {
    for (const SceneObject* above = &object; above; above = above->Parent()) {
        // On one object the group goes before a renderer, since it holds that renderer too. The
        // climb ends at the first find: if that is switched off, the answer is none, even when a
        // parent has one in service.
        const Ref<SortingGroup> group = above->Find<SortingGroup>();
        const Ref<Sorted> found = group ? Ref<Sorted>(group) : above->Find<Sorted>();
        if (found) return found->IsInService() ? found.Get() : nullptr;
    }
    return nullptr;
}

}  // namespace platform
