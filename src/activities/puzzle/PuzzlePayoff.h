#pragma once

#include "activities/puzzle/Puzzle.h"

namespace Fenn::PuzzleManager {

// What there is to see when a puzzle is complete.
class PuzzlePayoff : public Behaviour {
public:
    void StartVFX() { payoffParticleSystem->Play(); }

    // Everything in the puzzle that has a clip of this name plays it.
    void StartPayoffAnimation(const Puzzle& puzzle);

private:
    Ref<ParticleSystem> payoffParticleSystem;
    std::string payoffAnimationName;

    BOOST_DESCRIBE_CLASS(PuzzlePayoff, (Behaviour), (StartVFX), (),
                         (payoffParticleSystem, payoffAnimationName))
};

}  // namespace Fenn::PuzzleManager
