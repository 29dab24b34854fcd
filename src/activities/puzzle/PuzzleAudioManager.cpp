#include "activities/puzzle/PuzzleAudioManager.h"

PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzlePieceLocalizedVOData)
PLATFORM_REGISTER(Fenn::PuzzleManager::PuzzleAudioManager)

namespace Fenn::PuzzleManager {

using AudioManager::LocalisedVOLoader;

Task<> PuzzleAudioManager::Initialize(CancellationToken cancellation) {
    const auto intro = LocalisedVOLoader::LoadAudioFilesAsync(introVOs, cancellation);
    const auto celebration = LocalisedVOLoader::LoadAudioFilesAsync(celebrationVO, cancellation);
    const auto inactivity = LocalisedVOLoader::LoadAudioFilesAsync(inactivityVOs, cancellation);
    const auto pieces = LoadPuzzlePieceVO(puzzlePieceLocalizedVODatas, cancellation);
    introVOClips = co_await intro;
    celebrationVOClips = co_await celebration;
    inactivityVOClips = co_await inactivity;
    puzzlePieceVODatas = co_await pieces;
}

Task<std::vector<PuzzlePieceVOData>> PuzzleAudioManager::LoadPuzzlePieceVO(
    std::vector<PuzzlePieceLocalizedVOData> localised, CancellationToken cancellation) {
    std::vector<PuzzlePieceVOData> loaded;
    for (const PuzzlePieceLocalizedVOData& piece : localised) {
        PuzzlePieceVOData& data = loaded.emplace_back();
        data.PuzzlePieceId = piece.PuzzlePieceId;
        data.LockedInVOClip = co_await LocalisedVOLoader::LoadAudioFileAsync(piece.LockedInVO, cancellation);
        data.VariantVOClips = co_await LocalisedVOLoader::LoadAudioFilesAsync(piece.VariantVOs, cancellation);
    }
    co_return loaded;
}

void PuzzleAudioManager::PlayBackgroundMusic() {
    audioManager->Play(backgroundMusic, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<> PuzzleAudioManager::PlayRandomIntroVO(CancellationToken cancellation) {
    cancellation.ThrowIfCancelled();
    co_await audioManager->PlayRandomAsync(introVOClips, AudioType::VO, PlaybackType::ONESHOT);
}

void PuzzleAudioManager::PlayPieceReturnedSFX() { audioManager->Play(returnedSound, AudioType::SFX); }

void PuzzleAudioManager::PlayPieceLockedInAudio(const PuzzlePiece& piece, int variantID) {
    audioManager->Play(lockedInSound, AudioType::SFX);
    if (const auto name = GetPuzzlePieceVOAudioClip(piece, variantID))
        audioManager->Play(name, AudioType::VO);
}

std::shared_ptr<AudioClip> PuzzleAudioManager::GetPuzzlePieceVOAudioClip(const PuzzlePiece& piece,
                                                                         int variantID) const {
    const auto data = std::ranges::find(puzzlePieceVODatas, piece.ID(), &PuzzlePieceVOData::PuzzlePieceId);
    if (data == puzzlePieceVODatas.end()) return nullptr;
    const size_t variant = size_t(variantID) - 1;
    const bool hasOwn = variantID >= 1 && variant < data->VariantVOClips.size();
    return hasOwn ? data->VariantVOClips[variant] : data->LockedInVOClip;
}

Task<> PuzzleAudioManager::PlayPuzzleCompleteSoundFinish() {
    return audioManager->PlayAsync(puzzleCompleteSound, AudioType::SFX, PlaybackType::ONESHOT);
}

Task<> PuzzleAudioManager::PlayRandomCelebrationFinish() {
    return audioManager->PlayRandomAsync(celebrationVOClips, AudioType::VO, PlaybackType::ONESHOT);
}

Task<> PuzzleAudioManager::PlayRandomInactivityClip() {
    return audioManager->PlayRandomAsync(inactivityVOClips, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Fenn::PuzzleManager
