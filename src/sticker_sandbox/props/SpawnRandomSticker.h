#pragma once

#include "sticker_sandbox/managers/StickerManager.h"

namespace Fenn::Sandbox::Stickers {

// Hides one of several stickers. At the first call it jumps out, and once it has landed it is a sticker like
// any other.
class SpawnRandomSticker : public Behaviour {
public:
    void ShowSticker();

    void OnStart() override { CreateSticker(); }

private:
    void CreateSticker();
    Routine ShowStickerWithDelay();
    Task<> JumpOut();

    Service<Fenn::AudioManager::AudioManager> audioManager;
    Service<Managers::StickerManager> stickerManager;
    Ref<SceneObject> stickerParent;
    std::vector<std::shared_ptr<Template>> stickersToSpawn;  // the last of several never comes
    float delay = 0;                                         // seconds
    float duration = 0;                                      // seconds, up and down each
    float jumpUpAmmount = 1;                                 // units above the middle of the way
    Ref<Transform> endPos;
    Ease easeUp = Ease::OutExpo;
    Ease easeDown = Ease::OutExpo;
    std::shared_ptr<AudioClip> stickerSpawnAudioClip;

    Ref<SceneObject> spawnedSticker;
    Ref<Sticker> sticker;
    std::shared_ptr<RoutineRun> jump;
    bool hasPlayed = false;

    BOOST_DESCRIBE_CLASS(SpawnRandomSticker, (Behaviour), (ShowSticker), (),
                         (audioManager, stickerManager, stickerParent, stickersToSpawn, delay, duration,
                          jumpUpAmmount, endPos, easeUp, easeDown, stickerSpawnAudioClip))
};

}  // namespace Fenn::Sandbox::Stickers
