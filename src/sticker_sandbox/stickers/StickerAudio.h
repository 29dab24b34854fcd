/*
 * Holds one borrowed looping source for the drags of a sticker, together with the recent positions
 * that decide whether it is heard. The sticker and the manager are set from outside, and without
 * either of them no drag sound starts.
 */
#pragma once

#include <deque>

#include "sticker_sandbox/stickers/SandboxAudioManager.h"
#include "sticker_sandbox/stickers/StickerMovedListener.h"

namespace Fenn::Sandbox::Stickers::Components {

// The sounds of a sticker: when it is touched, put down, and while it is moved fast enough.
class StickerAudio : public Behaviour {
public:
    void Initialize(std::shared_ptr<StickerData> newSticker) { sticker = std::move(newSticker); }
    void SetAudioManager(Ref<SandboxAudioManager> manager) { audioManager = manager; }
    void SetMovesAudioManager(Ref<StickerMovedListener> listener) { stickerMovedListener = listener; }

    void StartDrag();
    void Drag(Vector2 position);  // in every frame
    void FinishDrag();
    void Placed(StickerMoved stickerMoved);
    void PlayEventAudio(const std::shared_ptr<AudioClip>& audioClip);

    // After this the lease is empty, so the next Drag asks the manager for a source again.
    void OnDisable() override { dragSource.GiveBack(); }

private:
    bool HasDragSound() const { return sticker && audioManager && sticker->DragAudioClip(); }
    float Velocity() const;  // units a frame
    Routine PauseAfterDelay();
    void KeepPlaying();

    float dragVelocityThreshold = 0.1f;  // units a frame
    // Also the length of dragPositions: a higher number makes the speed steadier but slower to
    // react.
    int dragVelocityThresholdFrames = 10;
    // Counted from the first slow frame, so short stops in a drag leave no gap in the sound.
    int pauseAudioDelay = 10;  // frames

    Ref<SandboxAudioManager> audioManager;
    Ref<StickerMovedListener> stickerMovedListener;
    std::shared_ptr<StickerData> sticker;
    SourceLease dragSource;
    std::deque<Vector2> dragPositions;
    std::shared_ptr<RoutineRun> pauseAudioRoutine;

    BOOST_DESCRIBE_CLASS(StickerAudio, (Behaviour), (), (),
                         (dragVelocityThreshold, dragVelocityThresholdFrames, pauseAudioDelay))
};

}  // namespace Fenn::Sandbox::Stickers::Components
