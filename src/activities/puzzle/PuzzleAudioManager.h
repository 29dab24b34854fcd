#pragma once

#include "activities/puzzle/PuzzlePiece.h"
#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

namespace Fenn::PuzzleManager {

using AudioManager::AudioClips;

// The lines that name a piece when it is in its place: one for each variant of the puzzle, or one for all.
struct PuzzlePieceLocalizedVOData {
    int PuzzlePieceId = 0;
    LocalisedReference LockedInVO;
    std::vector<LocalisedReference> VariantVOs;  // that of variant 1 first

    BOOST_DESCRIBE_CLASS(PuzzlePieceLocalizedVOData, (), (PuzzlePieceId, LockedInVO, VariantVOs), (), ())
};

struct PuzzlePieceVOData {
    int PuzzlePieceId = 0;
    std::shared_ptr<AudioClip> LockedInVOClip;
    AudioClips VariantVOClips;
};

// All that is heard in a puzzle. Tasks that say "Finish" last as long as their clip.
class PuzzleAudioManager : public Behaviour {
public:
    virtual Task<> Initialize(CancellationToken cancellation);  // loads everything spoken

    void PlayBackgroundMusic();
    Task<> PlayRandomIntroVO(CancellationToken cancellation);
    void PlayPieceReturnedSFX();
    void PlayPieceLockedInAudio(const PuzzlePiece& piece, int variantID);
    Task<> PlayPuzzleCompleteSoundFinish();
    Task<> PlayRandomCelebrationFinish();
    Task<> PlayRandomInactivityClip();

protected:
    using AudioType = AudioManager::AudioManager::AudioType;
    using PlaybackType = AudioManager::AudioManager::PlaybackType;

    Service<AudioManager::AudioManager> audioManager;

private:
    static Task<std::vector<PuzzlePieceVOData>> LoadPuzzlePieceVO(
        std::vector<PuzzlePieceLocalizedVOData> localised, CancellationToken cancellation);
    std::shared_ptr<AudioClip> GetPuzzlePieceVOAudioClip(const PuzzlePiece& piece, int variantID) const;

    std::shared_ptr<AudioClip> backgroundMusic;
    std::shared_ptr<AudioClip> lockedInSound;
    std::shared_ptr<AudioClip> returnedSound;
    std::shared_ptr<AudioClip> puzzleCompleteSound;
    std::vector<LocalisedReference> introVOs;
    std::vector<LocalisedReference> celebrationVO;
    std::vector<LocalisedReference> inactivityVOs;
    std::vector<PuzzlePieceLocalizedVOData> puzzlePieceLocalizedVODatas;

    AudioClips introVOClips;
    AudioClips celebrationVOClips;
    AudioClips inactivityVOClips;
    std::vector<PuzzlePieceVOData> puzzlePieceVODatas;

    BOOST_DESCRIBE_CLASS(PuzzleAudioManager, (Behaviour), (), (audioManager),
                         (backgroundMusic, lockedInSound, returnedSound, puzzleCompleteSound, introVOs,
                          celebrationVO, inactivityVOs, puzzlePieceLocalizedVODatas))
};

}  // namespace Fenn::PuzzleManager
