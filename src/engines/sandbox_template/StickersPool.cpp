#include "engines/sandbox_template/StickersPool.h"

PLATFORM_REGISTER(Olm_Core::Templates::Sandbox::StickersPool)
PLATFORM_REGISTER(Olm_Core::Templates::Sandbox::TrayStickerFactory)

namespace Olm_Core::Templates::Sandbox {

void StickersPool::SpawnSticker(Sticker& sticker) {
    if (TotalStickersCount() >= _maxStickersInPool) {
        const auto isFree = [](const Ref<Sticker>& other) { return !other->IsDragging(); };
        const auto newest = std::find_if(_stickersPool.rbegin(), _stickersPool.rend(), isFree);
        if (newest != _stickersPool.rend()) {
            Log::Error("Destroy Item");
            DeSpawnSticker(**newest);
        }
    }
    _stickersPool.push_back(&sticker);
}

void StickersPool::DeSpawnSticker(Sticker& sticker) {
    std::erase(_stickersPool, &sticker);
    sticker.Object().Destroy();
}

int32_t StickersPool::TotalStickersCount() {
    ClearDestroyedStickers(_stickersPool);
    return int32_t(_stickersPool.size());
}

int32_t StickersPool::StickersPlaced() {
    ClearDestroyedStickers(_stickersPool);
    std::set<int32_t> kinds;
    for (const auto& sticker : _stickersPool) kinds.insert(sticker->Id());
    return int32_t(kinds.size());
}

Ref<SceneObject> TrayStickerFactory::Spawn(const std::string& id) {
    const Ref<SceneObject> made = SpawnItemFactory::Spawn(id);
    if (const auto sticker = made ? made->Find<Sticker>() : nullptr) _stickersPool->SpawnSticker(*sticker);
    return made;
}

}  // namespace Olm_Core::Templates::Sandbox
