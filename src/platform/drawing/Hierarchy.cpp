/*
 * Flattens the active objects of all scenes, and the kept ones, into lists of renderers and masks,
 * and sorts the renderers from behind to front. Gathering also writes group, depth and place into
 * each sorted thing, and CompareFresh() relies on these. So Refresh() must come before it, as it
 * does in Compare() and FromBehind().
 */
#include "platform/drawing/Hierarchy.h"

#include <algorithm>
#include <cmath>

#include "platform/drawing/SpriteMask.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"

namespace platform {

void Hierarchy::Refresh() {
    World& world = The<World>();
    if (shape == world.ShapeNumber()) return;
    shape = world.ShapeNumber();
    renderers.clear();
    masks.clear();
    count = 0;
    for (const auto& scene : world.Scenes())
        for (const auto& root : scene->Roots()) Gather(*root, nullptr);
    for (const auto& root : world.KeptObjects().Roots()) Gather(*root, nullptr);
}

void Hierarchy::Gather(const SceneObject& object, const Sorted* group) {
    // An inactive object hides its whole branch, as its children are not visited either.
    if (!object.IsActive()) return;
    const auto place = [&](Sorted& sorted) {
        sorted.group = group;
        sorted.depth = group ? group->depth + 1 : 0;
        // Numbers rise from parent to child and from earlier to later siblings, so at a full tie
        // the later one lies in front.
        sorted.place = ++count;
    };
    const Ref<SortingGroup> own = object.Find<SortingGroup>();
    if (own && own->IsInService()) {
        place(*own);
        // From here on the group holds the renderers of this same object as well as all its
        // children.
        group = own.Get();
    }
    for (const Ref<Renderer>& renderer : object.FindAll<Renderer>()) {
        if (!renderer->IsInService()) continue;
        place(*renderer);
        renderers.push_back(renderer.Get());
    }
    for (const Ref<SpriteMask>& mask : object.FindAll<SpriteMask>())
        if (mask->IsInService()) masks.push_back(mask.Get());
    for (const auto& child : object.Children()) Gather(*child, group);
}

std::weak_ordering Hierarchy::Compare(const Sorted& a, const Sorted& b) {
    // False sorts before true, so the one out of service lies behind; two such are equal.
    if (!a.IsInService() || !b.IsInService()) return a.IsInService() <=> b.IsInService();
    Refresh();
    return CompareFresh(a, b);
}

// A place that is no number must not upset the sorting.
static float AsNumber(float place) { return std::isnan(place) ? 0 : place; }

std::pair<float, float> Hierarchy::DistanceOf(const Sorted& sorted) {
    const Vector3 place = sorted.Place().Position();
    // Pairs compare z first, then y. What does not stand on the ground gets infinity and so lies
    // behind all that stands there at the same z.
    return {AsNumber(place.z), sorted.standsOnGround ? AsNumber(place.y) : INFINITY};
}

std::weak_ordering Hierarchy::CompareFresh(const Sorted& a, const Sorted& b) {
    // Both are lifted to the same depth and then on until they share a group, so that whole groups
    // are compared and nothing outside gets between their members. A renderer at depth 2 against
    // one at depth 0 is judged by its outermost group.
    const Sorted *inA = &a, *inB = &b;
    while (inA->depth > inB->depth) inA = inA->group;
    while (inB->depth > inA->depth) inB = inB->group;
    if (inA == inB) return a.depth <=> b.depth;  // what is in a group lies in front of the group itself
    while (inA->group != inB->group) {
        inA = inA->group;
        inB = inB->group;
    }
    if (inA->SortingLayer() != inB->SortingLayer()) return inA->SortingLayer() <=> inB->SortingLayer();
    if (inA->sortingOrder != inB->sortingOrder) return inA->sortingOrder <=> inB->sortingOrder;
    const auto distanceA = DistanceOf(*inA), distanceB = DistanceOf(*inB);
    if (distanceA > distanceB) return std::weak_ordering::less;
    if (distanceA < distanceB) return std::weak_ordering::greater;
    return inA->place <=> inB->place;
}

const std::vector<Renderer*>& Hierarchy::FromBehind() {
    Refresh();
    // Sorted on every call, as things may have moved or changed their order while the gathered
    // list stayed the same.
    std::ranges::sort(renderers,
                      [](const Renderer* a, const Renderer* b) { return CompareFresh(*a, *b) < 0; });
    return renderers;
}

const std::vector<SpriteMask*>& Hierarchy::Masks() {
    Refresh();
    return masks;
}

}  // namespace platform
