#pragma once

#include "activities/suitcases/ClothesItemContainer.h"
#include "activities/suitcases/SuitcaseContainer.h"
#include "engines/sorting/BaseSortingAudioManager.h"
#include "engines/sorting/TemplateBasedSortingGameManager.h"

namespace Varrow::Tindle {

struct ClothesItemAudio {
    ClothesItems id = ClothesItems::Pajamas;
    Fenn::AudioManager::LocalisedVOLoader::References successPutItemVO;
    Fenn::AudioManager::AudioClips SuccessPutItemClip;

    BOOST_DESCRIBE_CLASS(ClothesItemAudio, (), (id, successPutItemVO), (), ())
};

struct SuitcaseAudio {
    ClothesSuits clothesSuits = ClothesSuits::Beach;
    LocalisedReference gameCompleteVO;
    LocalisedReference promptVO;
    std::shared_ptr<AudioClip> GameCompleteClip;
    std::shared_ptr<AudioClip> PromptItemVoClip;

    BOOST_DESCRIBE_CLASS(SuitcaseAudio, (), (clothesSuits, gameCompleteVO, promptVO), (), ())
};

// Says where each journey goes, and names what is packed for it.
class ClothesSortingAudioManager : public Fenn::Sorting::BaseSortingAudioManager {
public:
    void OnEnable() override;
    void OnStart() override;

    Task<> PlayVOSequentially(AudioClips audioClips, CancellationToken token) override;  // queues them only
    Task<> Initialise(CancellationToken token) override;
    Task<> PlayIntroAudio(CancellationToken token) override;
    void PlayRoundCompleteAudio() override;
    void PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem, int containerCount,
                                      int totalSortedCount) override;
    void PlayItemPlacedIncorrectlyAudio() override;
    void PlayInactivityAudio() override;
    void PlayItemPlacedInWrongContainer() override;
    float PlayGameCompleteVO() override;

    void PlayGamePromptCompleteVO();  // behind whatever is queued
    bool CanPlayVo() const { return !voSource.IsPlaying(); }

private:
    const SuitcaseAudio* FindSuitcaseAudio() const;  // of the present game, or none
    void Queue(const std::shared_ptr<AudioClip>& clip);
    void NameItem(ClothesItems item);

    Ref<Fenn::Sorting::TemplateBasedSortingGameManager> templateBasedSortingGameManager;
    std::shared_ptr<AudioClip> music;
    std::shared_ptr<AudioClip> roundCompleteSFX;
    AudioClips itemPlacedCorrectlySFX;
    std::shared_ptr<AudioClip> itemPlacedIncorrectlySFX;
    Voices introLocalizedVO;
    Voices inactivityLocalizedVO;
    Voices incorrectlyPlacedVO;
    std::vector<ClothesItemAudio> itemsAudios;
    std::vector<SuitcaseAudio> suitcaseAudios;

    AudioClips introVO, inactivityVO, incorrectlyPlacedVOClip;
    SourceLease voSource;  // of the last thing's name or friendly "no", which others let finish

    BOOST_DESCRIBE_CLASS(ClothesSortingAudioManager, (BaseSortingAudioManager), (), (),
                         (templateBasedSortingGameManager, music, roundCompleteSFX, itemPlacedCorrectlySFX,
                          itemPlacedIncorrectlySFX, introLocalizedVO, inactivityLocalizedVO,
                          incorrectlyPlacedVO, itemsAudios, suitcaseAudios))
};

}  // namespace Varrow::Tindle
