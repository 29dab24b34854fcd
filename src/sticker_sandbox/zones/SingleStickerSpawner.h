#pragma once

#include "platform/drawing/ParticleSystem.h"
#include "sticker_sandbox/managers/StickerManager.h"

namespace Fenn::Sandbox::Zones::Planter {

// A bush with one berry. Picked, the berry is in the hand and the bush goes.
class SingleStickerSpawner : public Behaviour {
public:
    const std::shared_ptr<Stickers::StickerData>& StickerData() const { return stickerToSpawn; }
    const Ref<Stickers::Sticker>& Sticker() const { return sticker; }

    // Bears at once, in front of its own picture.
    void Initialise(Ref<Stickers::Managers::StickerManager> manager, int spriteOrder);

    void OnStart() override;

private:
    void SpawnSticker(int sortingOrder);
    void OnStickerInteracted(Stickers::Sticker& picked);

    std::shared_ptr<Stickers::StickerData> stickerToSpawn;
    bool spawnOnStart = false;
    Ref<Transform> spawnPoint;
    bool despawnOnInteract = true;
    Ref<SpriteRenderer> spriteRenderer;
    Ref<ParticleSystem> despawnParticles;
    OptionalService<Stickers::Managers::StickerManager> stickerManager;
    Ref<Stickers::Sticker> sticker;

    BOOST_DESCRIBE_CLASS(SingleStickerSpawner, (Behaviour), (), (),
                         (stickerToSpawn, spawnOnStart, spawnPoint, despawnOnInteract, spriteRenderer,
                          despawnParticles, stickerManager))
};

}  // namespace Fenn::Sandbox::Zones::Planter
