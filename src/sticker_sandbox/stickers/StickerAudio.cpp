/*
 * Plays a sticker's touch, placing and song sounds through audioManager, and lets the speed of a
 * drag decide whether its loop is heard. StartDrag empties the window of positions, Drag fills it
 * and chooses between KeepPlaying and a delayed pause, and FinishDrag silences the loop but keeps
 * its source for the next drag.
 */
#include "sticker_sandbox/stickers/StickerAudio.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::Components::StickerAudio)

namespace Fenn::Sandbox::Stickers::Components {

using PlaybackType = SandboxAudioManager::PlaybackType;

void StickerAudio::StartDrag() {
    dragPositions.clear();
    if (sticker && audioManager && sticker->TapAudioClip())
        audioManager->PlayStickerInteract(sticker, StickerMoved::No);
}

// The first drag sounds at once. The next ones play the same source, as long as it is lent.
void StickerAudio::Drag(Vector2 position) {
    if (!HasDragSound()) return;
    if (!dragSource) dragSource = audioManager->PlayClip(sticker->DragAudioClip(), PlaybackType::LOOP);
    dragPositions.push_back(position);
    if (int(dragPositions.size()) > dragVelocityThresholdFrames) dragPositions.pop_front();

    if (Velocity() >= dragVelocityThreshold) return KeepPlaying();
    const bool isPausing = pauseAudioRoutine && pauseAudioRoutine->IsRunning();
    // Slowness does not silence the loop at once: one pause routine is started, and a fast frame
    // before its end cancels it.
    if (dragSource.IsPlaying() && !isPausing) pauseAudioRoutine = StartRoutine(PauseAfterDelay());
}

// Takes the straight line across the window, so shaking to and fro counts as slow. Ten positions
// whose ends lie 1.5 apart give 0.15. Until the window is full the speed is 0.
float StickerAudio::Velocity() const {
    if (int(dragPositions.size()) < dragVelocityThresholdFrames) return 0;
    return Distance(dragPositions.front(), dragPositions.back()) / float(dragVelocityThresholdFrames);
}

void StickerAudio::KeepPlaying() {
    if (pauseAudioRoutine) pauseAudioRoutine->Stop();
    if (!dragSource.IsPlaying()) dragSource.Play();
}

Routine StickerAudio::PauseAfterDelay() {
    for (int frame = 0; frame < pauseAudioDelay; ++frame) co_await NextFrame();
    dragSource.Pause();
}

void StickerAudio::FinishDrag() {
    // A pause left running could still hit the source during the next drag.
    if (pauseAudioRoutine) pauseAudioRoutine->Stop();
    dragSource.Stop();
}

void StickerAudio::Placed(StickerMoved stickerMoved) {
    if (sticker && audioManager) audioManager->PlayStickerInteract(sticker, stickerMoved);
    if (stickerMoved == StickerMoved::Yes && stickerMovedListener) stickerMovedListener->OnStickerMoved();
}

void StickerAudio::PlayEventAudio(const std::shared_ptr<AudioClip>& audioClip) {
    if (audioManager) audioManager->PlayClip(audioClip, PlaybackType::ONESHOT);
}

}  // namespace Fenn::Sandbox::Stickers::Components
