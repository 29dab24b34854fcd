/*
 * Makes a random sticker at start and keeps it inactive below this object. The first successful
 * call to show it starts a routine that waits, switches it on, moves it up and down to its end
 * position, and only then hands it to the sticker manager.
 */
#include "sticker_sandbox/props/SpawnRandomSticker.h"

#include "platform/motion/Sequence.h"
#include "platform/runtime/Random.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::SpawnRandomSticker)

namespace Fenn::Sandbox::Stickers {

void SpawnRandomSticker::CreateSticker() {
    if (stickersToSpawn.empty()) return;
    if (!endPos || !stickerParent) return Log::Error(Name() + " has no place for the sticker that it hides.");
    const auto chosen = stickersToSpawn[size_t(The<Random>().Whole(0, int(stickersToSpawn.size()) - 1))];
    if (!chosen) return;
    spawnedSticker = The<World>().Copy(chosen->Root(), {.parent = &Object()});
    sticker = spawnedSticker->Find<Sticker>();
    // Switched off apart from its object, so that it stays out of action during the jump, when the
    // object is already active.
    if (sticker) sticker->SetEnabled(false);
    spawnedSticker->SetActive(false);
}

void SpawnRandomSticker::ShowSticker() {
    // The running jump blocks a second call until the landing; from then on hasPlayed does.
    if (hasPlayed || !sticker || (jump && jump->IsRunning())) return;
    jump = StartRoutine(ShowStickerWithDelay());
}

Routine SpawnRandomSticker::ShowStickerWithDelay() {
    co_await Delay(delay);
    spawnedSticker->SetActive(true);
    if (stickerSpawnAudioClip)
        audioManager->Play(stickerSpawnAudioClip, Fenn::AudioManager::AudioManager::AudioType::SFX);
    co_await JumpOut();

    // Not earlier: one that has been set up loses its picture when it is switched off.
    hasPlayed = true;
    // Leaves this object only after landing, and gets its new parent before the manager sets it
    // up.
    spawnedSticker->SetParent(stickerParent.Get());
    sticker->SetEnabled(true);
    sticker->Animations().SetEnabled(true);
    stickerManager->SetUp(*sticker, sticker->Data());
}

Task<> SpawnRandomSticker::JumpOut() {
    Transform& place = spawnedSticker->Place();
    const Vector3 end = endPos->Position();
    // From (0, 0) to (4, 2) with 1 unit of height, the middle is (2, 1) and the top (2, 2).
    const Vector3 top = Lerp(Place().Position(), end, 0.5f) + Vector3(0, jumpUpAmmount, 0);
    return Sequence(place)
        .Append(MoveTo(place, top, {.seconds = duration, .ease = easeUp}))
        .Append(MoveTo(place, end, {.seconds = duration, .ease = easeDown}))
        .Ended();
}

}  // namespace Fenn::Sandbox::Stickers
