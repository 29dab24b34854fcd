#pragma once

#include "platform/motion/SpriteLibrary.h"

namespace Varrow::Tindle::Tracing::Rocket {

// Dresses a rocket in one skin of its sprite library after the other.
class RocketLibrarySelector : public Behaviour {
public:
    void OnStart() override;
    void CycleSelection();

private:
    std::string rocketLibraryCategory;

    Ref<SpriteResolver> resolver;
    std::vector<std::string> labels;
    size_t currentSpriteIndex = 0;

    BOOST_DESCRIBE_CLASS(RocketLibrarySelector, (Behaviour), (CycleSelection), (), (rocketLibraryCategory))
};

}  // namespace Varrow::Tindle::Tracing::Rocket
