#pragma once

#include <compare>

#include "platform/drawing/SortingLayers.h"
#include "platform/objects/Component.h"

namespace platform {

// What has a place of its own in the picture: every renderer and every sorting group. It is found by sorting
// layer, then order, then z (the larger lies behind), then where it stands on the ground, then hierarchy.
class Sorted : public Component {
public:
    int SortingLayer() const { return sortingLayer.number; }  // its place among the layers
    const std::string& SortingLayerName() const;
    void SetSortingLayer(int layer);
    void SetSortingLayer(std::string_view name);

    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order) { sortingOrder = order; }

    // The group that holds all others around it, or itself, as it was last drawn.
    const Sorted* Outermost() const { return group ? group->Outermost() : this; }

private:
    friend class Hierarchy;

    PictureLayer sortingLayer;
    int sortingOrder = 0;
    bool standsOnGround = false;  // the lower it is, the nearer; what does not stand there lies behind

    // Kept by `Hierarchy`.
    const Sorted* group = nullptr;
    int depth = 0;  // how many groups are around it
    int place = 0;

    BOOST_DESCRIBE_CLASS(Sorted, (Component), (SetSortingOrder), (),
                         (sortingLayer, sortingOrder, standsOnGround))
};

// Draws everything on its object and below it as one, in one place among the others.
class SortingGroup : public Sorted {
private:
    BOOST_DESCRIBE_CLASS(SortingGroup, (Sorted), (), (), ())
};

// Who lies in front of whom.
class DrawOrder {
public:
    // Less: a lies behind b. What is switched off lies behind all others.
    static std::weak_ordering Compare(const Sorted& a, const Sorted& b);

    // The renderer or sorting group that tells where an object is drawn: the nearest one on or above it. None
    // when there is none, or when it is switched off.
    static const Sorted* PlaceOf(const SceneObject& object);
};

}  // namespace platform
