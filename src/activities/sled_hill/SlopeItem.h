#pragma once

#include "platform/drawing/SpriteRenderer.h"
#include "platform/physics/Collider.h"
#include "platform/scenes/Template.h"

namespace Varrow::Tindle::Toboggan {

// A kind of piece that a track is built from.
class Slope : public DataAsset {
public:
    enum class SlopeType { Bump, Flat, Ramp, Ledge };
    BOOST_DESCRIBE_NESTED_ENUM(SlopeType, Bump, Flat, Ramp, Ledge)

    std::shared_ptr<platform::Sprite> Sprite;  // on its button
    SlopeType Type = SlopeType::Bump;
    std::shared_ptr<Template> SlopeTemplate;  // the piece on the hill

    BOOST_DESCRIBE_CLASS(Slope, (DataAsset), (Sprite, Type, SlopeTemplate), (), ())
};

// A button that offers a piece. It belongs to the middle of its parent.
class SlopeItem : public Behaviour {
public:
    void Initialise(const Slope& slope, int newInteractionSortingOrder);
    void OnInteract();
    void OnStopInteraction() { sortingGroup->SetSortingOrder(defaultSortingOrder); }
    void GlideHome();

    void OnWake() override { defaultSortingOrder = sortingGroup->SortingOrder(); }

    Ref<platform::Collider> Collider;  // what takes taps and drags
    std::shared_ptr<Template> SlopeTemplate;
    Vector3 prevPosition;  // where `TobogganSlopeChoices` has put it

private:
    Ref<SpriteRenderer> spriteRenderer;
    Ref<SortingGroup> sortingGroup;

    int defaultSortingOrder = 0;
    int interactionSortingOrder = 0;

    BOOST_DESCRIBE_CLASS(SlopeItem, (Behaviour), (Collider), (), (spriteRenderer, sortingGroup))
};

}  // namespace Varrow::Tindle::Toboggan
