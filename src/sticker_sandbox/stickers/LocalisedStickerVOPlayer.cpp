/*
 * Loads a spoken clip for each listed sticker, then plays the first there is of that clip, the tap
 * sound and the sticker's own sound. Clips are keyed by the address of the sticker data, so
 * PlayClip needs the same object that was listed.
 */
#include "sticker_sandbox/stickers/LocalisedStickerVOPlayer.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::LocalisedStickerVO)
PLATFORM_REGISTER(Fenn::Sandbox::Stickers::LocalisedStickerVOPlayer)

namespace Fenn::Sandbox::Stickers {

using AudioManager::LocalisedVOLoader;

Task<> LocalisedStickerVOPlayer::LoadAudioFiles(CancellationToken cancellation) {
    for (const LocalisedStickerVO& voice : localisedAudioClips) {
        cancellation.ThrowIfCancelled();
        if (loadedAudioClips.contains(voice.Sticker.get()))
            throw ArgumentError(fmt::format("The voice of '{}' is listed twice.", voice.Sticker->Name()));
        // The right side is evaluated first, so a load that throws leaves no entry behind.
        loadedAudioClips[voice.Sticker.get()] =
            co_await LocalisedVOLoader::LoadAudioFileAsync(voice.LocalisedAudio, cancellation);
    }
}

void LocalisedStickerVOPlayer::PlayClip(std::shared_ptr<StickerData> sticker, StickerMoved stickerMoved) {
    const auto voice = loadedAudioClips.find(sticker.get());
    std::shared_ptr<AudioClip> clip = voice == loadedAudioClips.end() ? nullptr : voice->second;
    // A sticker that was moved skips the tap sound.
    if (!clip && stickerMoved == StickerMoved::No) clip = sticker->TapAudioClip();
    if (!clip) clip = sticker->AudioClip();
    audioManager->Play(clip, AudioManager::AudioManager::AudioType::SFX);
}

}  // namespace Fenn::Sandbox::Stickers
