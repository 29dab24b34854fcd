#pragma once

#include "platform/motion/Animator.h"

namespace Varrow::Tindle::Toboggan {

// Stands on a spot of the hill. It glows while it is enabled, and goes down when the spot has got its piece.
class SlopePlacementMarker : public Behaviour {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Animator> animator;
    std::string downTrigger;
    Ref<SceneObject> glow;

    BOOST_DESCRIBE_CLASS(SlopePlacementMarker, (Behaviour), (), (), (animator, downTrigger, glow))
};

}  // namespace Varrow::Tindle::Toboggan
