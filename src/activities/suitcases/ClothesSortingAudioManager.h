#pragma once

#include "activities/sorting_kit/SortingVoice.h"
#include "activities/suitcases/ClothesItemContainer.h"
#include "activities/suitcases/SuitcaseContainer.h"
#include "engines/sorting/TemplateBasedSortingGameManager.h"

namespace Varrow::Tindle {

struct ClothesItemAudio {
    ClothesItems id = ClothesItems::Pajamas;
    Fenn::AudioManager::SpokenLines successPutItemVO;

    BOOST_DESCRIBE_CLASS(ClothesItemAudio, (), (id, successPutItemVO), (), ())
};

struct SuitcaseAudio {
    ClothesSuits clothesSuits = ClothesSuits::Beach;
    Fenn::AudioManager::SpokenLines gameCompleteVO;
    Fenn::AudioManager::SpokenLines promptVO;

    BOOST_DESCRIBE_CLASS(SuitcaseAudio, (), (clothesSuits, gameCompleteVO, promptVO), (), ())
};

// Says where each journey goes, and names what is packed for it.
class ClothesSortingAudioManager : public Sorting::SortingVoice {
public:
    void OnEnable() override;

    Task<> PlayVOSequentially(AudioClips audioClips, CancellationToken token) override;  // queues them only
    Task<> Initialise(CancellationToken token) override;
    void PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem, int containerCount,
                                      int totalSortedCount) override;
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
    SpokenLines incorrectlyPlacedVO;
    std::vector<ClothesItemAudio> itemsAudios;
    std::vector<SuitcaseAudio> suitcaseAudios;

    SourceLease voSource;  // of the last thing's name or friendly "no", which others let finish

    BOOST_DESCRIBE_CLASS(ClothesSortingAudioManager, (SortingVoice), (), (),
                         (templateBasedSortingGameManager, incorrectlyPlacedVO, itemsAudios, suitcaseAudios))
};

}  // namespace Varrow::Tindle
