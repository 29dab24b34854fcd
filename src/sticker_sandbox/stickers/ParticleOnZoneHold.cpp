/*
 * Puts a copy of a particle template at the object's place, as its child, if a circle around it
 * meets something on the chosen layers.
 */
#include "sticker_sandbox/stickers/ParticleOnZoneHold.h"

#include "platform/physics/Physics.h"

PLATFORM_REGISTER(Fenn::Sandbox::ParticleOnZoneHold)

namespace Fenn::Sandbox {

void ParticleOnZoneHold::EnteredZone() {
    if (!particleTemplate) return;
    const Vector3 place = Place().Position();
    if (!The<Physics>().HitsInCircle(place.XY(), detectionRadius, playLayer).empty())
        The<World>().Copy(particleTemplate->Root(), {.parent = &Object(), .position = place});
}

}  // namespace Fenn::Sandbox
