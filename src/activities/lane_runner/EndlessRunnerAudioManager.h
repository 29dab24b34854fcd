#pragma once

#include "presentation/audio_manager/SpokenLines.h"

namespace Fenn::EndlessRunner {

// A line for an item, by its id, or for an amount.
struct RunnerAudioData {
    int Id = 0;
    AudioManager::SpokenLines VO;

    BOOST_DESCRIBE_CLASS(RunnerAudioData, (), (Id, VO), (), ())
};

// All that is heard of the run. What is awaited lasts as long as its lines.
class EndlessRunnerAudioManager : public Behaviour {
public:
    Task<> Initialise(CancellationToken token);  // loads everything spoken, and starts the music
    Task<> PlayIntroAudio(CancellationToken token);
    Task<> RoundStarted(int itemID, int amount, CancellationToken token);
    void ItemCollected(int amount);
    void DistractorCollected();
    Task<> RoundCompleted();

private:
    using AudioType = AudioManager::AudioManager::AudioType;
    using PlaybackType = AudioManager::AudioManager::PlaybackType;
    using Clips = AudioManager::AudioClips;
    using SpokenLines = AudioManager::SpokenLines;
    using LinesById = std::vector<RunnerAudioData>;

    Task<> PlayFrom(const LinesById& lines, int id, CancellationToken token);

    std::shared_ptr<AudioClip> music;
    Clips itemCollectSFX;
    Clips distractorCollectSFX;
    SpokenLines introLocalizedVO;
    LinesById itemIntroLocalizedVO;
    LinesById amountIntroLocalizedVO;
    SpokenLines outroLocalizedVO;
    SpokenLines itemCollectCountLocalizedVO;  // that of the first thing first
    Service<AudioManager::AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(EndlessRunnerAudioManager, (Behaviour), (), (),
                         (music, itemCollectSFX, distractorCollectSFX, introLocalizedVO, itemIntroLocalizedVO,
                          amountIntroLocalizedVO, outroLocalizedVO, itemCollectCountLocalizedVO,
                          audioManager))
};

}  // namespace Fenn::EndlessRunner
