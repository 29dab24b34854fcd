#include "activities/sled_hill/SlopeItem.h"

#include "platform/motion/Tween.h"

PLATFORM_REGISTER(Varrow::Tindle::Toboggan::Slope)
PLATFORM_REGISTER(Varrow::Tindle::Toboggan::SlopeItem)

namespace Varrow::Tindle::Toboggan {

void SlopeItem::Initialise(const Slope& slope, int newInteractionSortingOrder) {
    KillTweens(Place());
    OnStopInteraction();
    SlopeTemplate = slope.SlopeTemplate;
    spriteRenderer->SetSprite(slope.Sprite);
    Place().SetLocalPosition({});
    interactionSortingOrder = newInteractionSortingOrder;
}

void SlopeItem::OnInteract() {
    KillTweens(Place());
    sortingGroup->SetSortingOrder(interactionSortingOrder);
}

void SlopeItem::GlideHome() {
    MoveTo(Place(), {}, {.seconds = 0.5f, .ease = Ease::OutBounce, .onEnd = [this] { OnStopInteraction(); }},
           Space::Local);
}

}  // namespace Varrow::Tindle::Toboggan
