#pragma once

#include "activities/puzzle/PuzzlePiece.h"
#include "presentation/audio_manager/SpokenLines.h"

namespace Fenn::PuzzleManager {

using AudioManager::SpokenLines;

// The lines that name a piece when it is in its place: one for each variant of the puzzle, or one for all.
struct PuzzlePieceLocalizedVOData {
    int PuzzlePieceId = 0;
    SpokenLines LockedInVO;
    SpokenLines VariantVOs;  // that of variant 1 first

    BOOST_DESCRIBE_CLASS(PuzzlePieceLocalizedVOData, (), (PuzzlePieceId, LockedInVO, VariantVOs), (), ())
};

// All that is heard in a puzzle. Tasks that say "Finish" last as long as their clip.
class PuzzleAudioManager : public Behaviour {
public:
    Task<> Initialize(CancellationToken cancellation);  // loads everything spoken

    void PlayBackgroundMusic();
    Task<> PlayRandomIntroVO(CancellationToken cancellation);
    void PlayPieceReturnedSFX();
    void PlayPieceLockedInAudio(const PuzzlePiece& piece, int variantID);
    Task<> PlayPuzzleCompleteSoundFinish();
    Task<> PlayRandomCelebrationFinish();
    Task<> PlayRandomInactivityClip();
    Task<> WaitForSilence(CancellationToken token) { return audioManager->WaitForSilence(std::move(token)); }

protected:
    using AudioType = AudioManager::AudioManager::AudioType;
    using PlaybackType = AudioManager::AudioManager::PlaybackType;

    virtual std::vector<SpokenLines*> LinesOfPieces();

    Service<AudioManager::AudioManager> audioManager;

private:
    std::shared_ptr<AudioClip> GetPuzzlePieceVOAudioClip(const PuzzlePiece& piece, int variantID) const;

    std::shared_ptr<AudioClip> backgroundMusic;
    std::shared_ptr<AudioClip> lockedInSound;
    std::shared_ptr<AudioClip> returnedSound;
    std::shared_ptr<AudioClip> puzzleCompleteSound;
    SpokenLines introVOs;
    SpokenLines celebrationVO;
    SpokenLines inactivityVOs;
    std::vector<PuzzlePieceLocalizedVOData> puzzlePieceLocalizedVODatas;

    BOOST_DESCRIBE_CLASS(PuzzleAudioManager, (Behaviour), (), (audioManager),
                         (backgroundMusic, lockedInSound, returnedSound, puzzleCompleteSound, introVOs,
                          celebrationVO, inactivityVOs, puzzlePieceLocalizedVODatas))
};

}  // namespace Fenn::PuzzleManager
