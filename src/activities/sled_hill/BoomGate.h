#pragma once

#include "activities/sled_hill/TobogganGameAudioManager.h"
#include "platform/motion/Animator.h"

namespace Varrow::Tindle::Toboggan {

// The barrier before the start line. Down, it lets the sled pass.
class BoomGate : public Behaviour {
public:
    void BoomGateUp();
    void BoomGateDown();

private:
    static constexpr AnimatorId Up = "Up";
    static constexpr AnimatorId Down = "Down";

    Ref<Animator> animator;
    std::shared_ptr<AudioClip> gateDownSFX;
    Ref<TobogganGameAudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(BoomGate, (Behaviour), (BoomGateUp, BoomGateDown), (),
                         (animator, gateDownSFX, audioManager))
};

}  // namespace Varrow::Tindle::Toboggan
