#pragma once

#include "activity_framework/factories/SpawnItemFactory.h"
#include "engines/sandbox_template/Sticker.h"

namespace Olm_Core::Templates::Sandbox {

// Those that no longer exist.
inline void ClearDestroyedStickers(std::vector<Ref<Sticker>>& stickers) { std::erase(stickers, nullptr); }

// All stickers of the scene, as many as it may have. Beyond that a new one takes the place of the newest that
// nobody holds.
class StickersPool : public Behaviour {
public:
    void SpawnSticker(Sticker& sticker);
    void DeSpawnSticker(Sticker& sticker);

    int32_t TotalStickersCount();
    int32_t StickersPlaced();  // kinds of them

private:
    int32_t _maxStickersInPool = 40;
    std::vector<Ref<Sticker>> _stickersPool;

    BOOST_DESCRIBE_CLASS(StickersPool, (Behaviour), (), (), (_maxStickersInPool))
};

// What a tray gives out counts among the stickers of the scene.
class TrayStickerFactory : public Base::Factories::SpawnItemFactory {
public:
    Ref<SceneObject> Spawn(const std::string& id) override;

private:
    Ref<StickersPool> _stickersPool;

    BOOST_DESCRIBE_CLASS(TrayStickerFactory, (Base::Factories::SpawnItemFactory), (), (), (_stickersPool))
};

}  // namespace Olm_Core::Templates::Sandbox
