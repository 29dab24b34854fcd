/*
 * Plays a sticker's particles when it is placed, can be held or is picked up. The placing burst is
 * put on stage anew each time and not kept, while the other two are made on first use, played
 * again later and destroyed with this object.
 */
#include "sticker_sandbox/stickers/StickerParticles.h"

#include "sticker_sandbox/stickers/Stage.h"

namespace Fenn::Sandbox::Stickers::Components {

static void Play(const Ref<SceneObject>& object) {
    if (const auto particles = object->FindBelow<ParticleSystem>()) particles->Play();
}

StickerParticles::~StickerParticles() {
    for (const Ref<SceneObject>& kept : {holdableParticle, pickedUpParticle})
        if (kept) kept->Destroy();
}

void StickerParticles::Placed() {
    if (const auto& burst = stickerData->PlacedParticle())
        Play(PutOnStage(*burst, sticker->Place().Position(), *sticker));
}

void StickerParticles::ToggleHoldableParticle(bool active) {
    if (!stickerData->CanHoldParticle()) return;
    if (!active) {
        // Switching off before the first use finds nothing to stop and makes nothing.
        if (holdableParticle)
            if (const auto particles = holdableParticle->FindBelow<ParticleSystem>()) particles->Stop();
        return;
    }
    if (!holdableParticle)
        holdableParticle =
            The<World>().Copy(stickerData->CanHoldParticle()->Root(), {.parent = &sticker->Object()});
    Play(holdableParticle);
}

void StickerParticles::PlayPickedUpParticle() {
    if (!stickerData->PickedUpParticle()) return;
    const Vector3 place = sticker->Place().Position() + stickerData->PickedUpParticleOffset();
    if (pickedUpParticle) {
        pickedUpParticle->Place().SetPosition(place);
        pickedUpParticle->SetActive(true);
        // The parts are switched on one by one, since activating the parent does not change a
        // child's own switch.
        for (const auto& part : pickedUpParticle->Children()) part->SetActive(true);
        Play(pickedUpParticle);
    } else {
        pickedUpParticle = PutOnStage(*stickerData->PickedUpParticle(), place, *sticker);
    }
    const Vector2 size = stickerData->PickedUpParticleSize();
    // A size of 1 by 1 leaves the template's own scale alone instead of overwriting it.
    if (size != Vector2{1, 1}) pickedUpParticle->Place().SetLocalScale({size.x, size.y, 1});
}

}  // namespace Fenn::Sandbox::Stickers::Components
