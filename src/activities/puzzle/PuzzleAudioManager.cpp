/*
 * Plays the music, sounds and voice of a puzzle. Initialize loads the lines that LinesOfPieces
 * gathers, which a derived class can extend, and so has to come before the lines of the pieces are
 * spoken. The methods that return a task let the caller wait for the clip.
 */
#include "activities/puzzle/PuzzleAudioManager.h"

PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzlePieceLocalizedVOData)
PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzleAudioManager)

namespace Fenn::PuzzleManager {

Task<> PuzzleAudioManager::Initialize(CancellationToken cancellation) {
    return AudioManager::LoadLines(*this, std::move(cancellation), LinesOfPieces());
}

std::vector<SpokenLines*> PuzzleAudioManager::LinesOfPieces() {
    std::vector<SpokenLines*> lines;
    // By reference, since the pointers must lead to the members themselves and not to copies.
    for (PuzzlePieceLocalizedVOData& piece : puzzlePieceLocalizedVODatas)
        lines.insert(lines.end(), {&piece.LockedInVO, &piece.VariantVOs});
    return lines;
}

void PuzzleAudioManager::PlayBackgroundMusic() {
    audioManager->Play(backgroundMusic, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<> PuzzleAudioManager::PlayRandomIntroVO(CancellationToken cancellation) {
    // The token counts only up to here; it is not handed on to the playback.
    cancellation.ThrowIfCancelled();
    co_await audioManager->PlayRandomAsync(introVOs, AudioType::VO, PlaybackType::ONESHOT);
}

void PuzzleAudioManager::PlayPieceReturnedSFX() { audioManager->Play(returnedSound, AudioType::SFX); }

void PuzzleAudioManager::PlayPieceLockedInAudio(const PuzzlePiece& piece, int variantID) {
    audioManager->Play(lockedInSound, AudioType::SFX);
    // Null for a piece without an entry, which then gets the sound alone.
    if (const auto name = GetPuzzlePieceVOAudioClip(piece, variantID))
        audioManager->Play(name, AudioType::VO);
}

std::shared_ptr<AudioClip> PuzzleAudioManager::GetPuzzlePieceVOAudioClip(const PuzzlePiece& piece,
                                                                         int variantID) const {
    const auto data = std::ranges::find(puzzlePieceLocalizedVODatas, piece.ID(),
                                        &PuzzlePieceLocalizedVOData::PuzzlePieceId);
    if (data == puzzlePieceLocalizedVODatas.end()) return nullptr;
    // For variant 0 this wraps round to the largest size_t, and the check for at least 1 below
    // rejects it.
    const size_t variant = size_t(variantID) - 1;
    const bool hasOwn = variantID >= 1 && variant < data->VariantVOs.clips.size();
    // With 3 clips, variant 2 takes clips[1], while variants 0 and 4 fall back to the general line
    // of the piece.
    return hasOwn ? data->VariantVOs.clips[variant] : data->LockedInVO.Clip();
}

Task<> PuzzleAudioManager::PlayPuzzleCompleteSoundFinish() {
    return audioManager->PlayAsync(puzzleCompleteSound, AudioType::SFX, PlaybackType::ONESHOT);
}

Task<> PuzzleAudioManager::PlayRandomCelebrationFinish() {
    return audioManager->PlayRandomAsync(celebrationVO, AudioType::VO, PlaybackType::ONESHOT);
}

Task<> PuzzleAudioManager::PlayRandomInactivityClip() {
    return audioManager->PlayRandomAsync(inactivityVOs, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Fenn::PuzzleManager
