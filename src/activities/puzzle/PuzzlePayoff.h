#pragma once

#include "activities/puzzle/Puzzle.h"
#include "presentation/audio_manager/AudioManager.h"

namespace Fenn::PuzzleManager {

// What there is to see when a puzzle is complete.
class PuzzlePayoff : public Behaviour {
public:
    void StartVFX() { payoffParticleSystem->Play(); }

    // Everything in the puzzle that has a clip of this name plays it. Ends with the last one.
    Task<> PlayPayoffAnimation(Ref<Puzzle> puzzle);

private:
    Ref<ParticleSystem> payoffParticleSystem;
    std::string payoffAnimationName;
    bool takesTurns = false;  // in hierarchy order, each when the one before has spoken
    Service<AudioManager::AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(PuzzlePayoff, (Behaviour), (StartVFX), (),
                         (payoffParticleSystem, payoffAnimationName, takesTurns, audioManager))
};

}  // namespace Fenn::PuzzleManager
