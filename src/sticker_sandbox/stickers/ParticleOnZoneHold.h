#pragma once

#include "platform/objects/Layers.h"
#include "platform/scenes/Template.h"

namespace Fenn::Sandbox {

// On a sticker: a burst when a zone has put it down on some of the layers.
class ParticleOnZoneHold : public Behaviour {
public:
    void EnteredZone();

private:
    float detectionRadius = 0.5f;  // units
    std::shared_ptr<Template> particleTemplate;
    LayerMask playLayer;

    BOOST_DESCRIBE_CLASS(ParticleOnZoneHold, (Behaviour), (EnteredZone), (),
                         (detectionRadius, particleTemplate, playLayer))
};

}  // namespace Fenn::Sandbox
