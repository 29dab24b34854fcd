#pragma once

#include "platform/drawing/ParticleSystem.h"
#include "platform/drawing/SpriteRenderer.h"

namespace Varrow::Tindle::Tracing::Train {

// A landmark that sleeps until the train has come.
class TrainPointOfInterest : public Behaviour {
public:
    void RevealPointOfInterest();

    void OnDisable() override;  // hidden, when its map comes back

private:
    float fadeTime = 0.5f;  // seconds
    Ref<ParticleSystem> particle;
    Ref<SpriteRenderer> mainSprite;
    Ref<SpriteRenderer> hiddenPointOfInterest;  // asleep

    BOOST_DESCRIBE_CLASS(TrainPointOfInterest, (Behaviour), (RevealPointOfInterest), (),
                         (fadeTime, particle, mainSprite, hiddenPointOfInterest))
};

}  // namespace Varrow::Tindle::Tracing::Train
