/*
 * Passes each request for sound on to the player in charge, and does nothing where that player is
 * not set. Initialise gathers the loads of the players into one task; the sticker voices it brings
 * in are what PlayStickerInteract looks for first.
 */
#include "sticker_sandbox/stickers/SandboxAudioManager.h"

PLATFORM_REGISTER(Fenn::Sandbox::SandboxAudioManager)

namespace Fenn::Sandbox {

Task<> SandboxAudioManager::Initialise(CancellationToken cancellation) {
    std::vector<Task<>> loads;
    if (musicEventManager) loads.push_back(musicEventManager->LoadLocalisedMusic(cancellation));
    for (const auto& voice : {introVO, inactivityVO, stickerMovedVO})
        if (voice) loads.push_back(voice->LoadAudioFilesWithCancellation(cancellation));
    if (stickerInteractVO) loads.push_back(stickerInteractVO->LoadAudioFiles(cancellation));
    // There is no co_await here, so the calls above are made as soon as Initialise is called, and
    // the caller has to await the task for their end. A player that is not set adds nothing to
    // wait for.
    return WhenAll(std::move(loads));
}

void SandboxAudioManager::StartMusic() {
    if (introVO) introVO->PlayIndex(0);
    if (musicEventManager) musicEventManager->StartAudio();
}

void SandboxAudioManager::PlayInactivityVO() {
    if (inactivityVO) inactivityVO->PlayRandom();
}

void SandboxAudioManager::PlayStickerMovedVO() {
    if (stickerMovedVO) stickerMovedVO->PlayRandom();
}

void SandboxAudioManager::PlayStickerInteract(std::shared_ptr<Stickers::StickerData> sticker,
                                              Stickers::StickerMoved stickerMoved) {
    if (stickerInteractVO) stickerInteractVO->PlayClip(std::move(sticker), stickerMoved);
}

SourceLease SandboxAudioManager::PlayClip(const std::shared_ptr<AudioClip>& clip, PlaybackType playbackType) {
    // Without a clip the caller gets an empty lease.
    if (!clip) return nullptr;
    return audioManager->Play(clip, Fenn::AudioManager::AudioManager::AudioType::SFX, playbackType);
}

}  // namespace Fenn::Sandbox
