#pragma once

#include "presentation/audio_manager/AudioManager.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

namespace Fenn::EndlessRunner {

// A line for an item, by its id, or for an amount.
struct RunnerAudioData {
    int Id = 0;
    LocalisedReference VO;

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
    using Clip = std::shared_ptr<AudioClip>;
    using Clips = AudioManager::AudioClips;
    using ClipsById = std::map<int, Clip>;

    static Task<ClipsById> LoadRunnerClipsIntoDict(std::vector<RunnerAudioData> audioData,
                                                   CancellationToken token);
    Task<> PlayFrom(const ClipsById& clips, int id, CancellationToken token);

    Clip music;
    Clips itemCollectSFX;
    Clips distractorCollectSFX;
    LocalisedReference introLocalizedVO;
    std::vector<RunnerAudioData> itemIntroLocalizedVO;
    std::vector<RunnerAudioData> amountIntroLocalizedVO;
    std::vector<LocalisedReference> outroLocalizedVO;
    std::vector<LocalisedReference> itemCollectCountLocalizedVO;  // that of the first thing first
    Service<AudioManager::AudioManager> audioManager;

    Clip introClip;
    ClipsById itemIntroClips;
    ClipsById amountIntroClips;
    Clips outroClips;
    Clips itemCollectCountClips;

    BOOST_DESCRIBE_CLASS(EndlessRunnerAudioManager, (Behaviour), (), (),
                         (music, itemCollectSFX, distractorCollectSFX, introLocalizedVO, itemIntroLocalizedVO,
                          amountIntroLocalizedVO, outroLocalizedVO, itemCollectCountLocalizedVO,
                          audioManager))
};

}  // namespace Fenn::EndlessRunner
