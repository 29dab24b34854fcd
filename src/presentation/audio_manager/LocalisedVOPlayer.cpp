/*
 * Loads localised lines and plays them through the audio manager as voice. Loading adds to the
 * list of clips that the play methods read, so it has to come before them.
 */
#include "presentation/audio_manager/LocalisedVOPlayer.h"

#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

PLATFORM_REGISTER(Fenn::AudioManager::LocalisedVOPlayer)

namespace Fenn::AudioManager {

Task<> LocalisedVOPlayer::LoadAudioFilesWithCancellation(CancellationToken cancellation) {
    cancellation.ThrowIfCancelled();
    const AudioClips loaded =
        co_await LocalisedVOLoader::LoadAudioFilesAsync(localisedAudioClips, cancellation);
    // Appending keeps earlier clips at their places: 3 lines loaded twice fill the indices 0 to 5.
    // Null gaps stay in, so that the places still follow the references.
    loadedAudioClips.insert(loadedAudioClips.end(), loaded.begin(), loaded.end());
}

void LocalisedVOPlayer::PlayRandom() {
    if (audioManager) audioManager->PlayRandom(loadedAudioClips, audioType, playbackType);
}

Task<> LocalisedVOPlayer::PlayRandomAsync() {
    if (!audioManager) return {};
    return audioManager->PlayRandomAsync(loadedAudioClips, audioType, playbackType);
}

void LocalisedVOPlayer::PlayIndex(int index) {
    // While nothing is loaded the size is 0, and each index is refused.
    if (index < 0 || index >= int(loadedAudioClips.size()))
        return Log::Error(fmt::format(
            "LocalisedVOPlayer: Play index out of range, can't play VO. (Game Object Name: {})", Name()));
    if (audioManager) audioManager->Play(loadedAudioClips[index], audioType, playbackType);
}

Task<> LocalisedVOPlayer::PlayAllInOrderAsync() {
    // A copy, since a load that ends while this waits appends to the member, which could
    // invalidate the loop's iterators.
    const AudioClips lines = loadedAudioClips;
    for (const auto& line : lines) {
        // Asked again before each line, because either may have ended during the wait for the last
        // one.
        if (!IsAlive() || !audioManager) co_return;
        co_await audioManager->PlayAsync(line, audioType, playbackType);
    }
}

}  // namespace Fenn::AudioManager
