#include "activities/rocket/RocketLibrarySelector.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Rocket::RocketLibrarySelector)

namespace Varrow::Tindle::Tracing::Rocket {

void RocketLibrarySelector::OnStart() {
    resolver = Object().FindBelow<SpriteResolver>(Inactive::Included);
    labels = Object().Find<SpriteLibrary>()->Sprites()->Labels(rocketLibraryCategory);
}

void RocketLibrarySelector::CycleSelection() {
    if (labels.empty()) return;
    currentSpriteIndex = (currentSpriteIndex + 1) % labels.size();
    resolver->Choose(rocketLibraryCategory, labels[currentSpriteIndex]);
}

}  // namespace Varrow::Tindle::Tracing::Rocket
