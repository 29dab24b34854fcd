#include "activities/suitcases/ClothesSortingAudioManager.h"

#include <boost/describe/enum_to_string.hpp>

PLATFORM_REGISTER(Varrow::Tindle::ClothesItemAudio)
PLATFORM_REGISTER(Varrow::Tindle::SuitcaseAudio)
PLATFORM_REGISTER(Varrow::Tindle::ClothesSortingAudioManager)

namespace Varrow::Tindle {

void ClothesSortingAudioManager::OnEnable() {
    HearWhileEnabled(templateBasedSortingGameManager->GameEvents().OnGameStart.Raised(),
                     &ClothesSortingAudioManager::PlayGamePromptCompleteVO);
}

Task<> ClothesSortingAudioManager::Initialise(CancellationToken token) {
    std::vector<SpokenLines*> more;
    for (ClothesItemAudio& audio : itemsAudios) more.push_back(&audio.successPutItemVO);
    for (SuitcaseAudio& audio : suitcaseAudios)
        more.insert(more.end(), {&audio.gameCompleteVO, &audio.promptVO});
    return Fenn::AudioManager::LoadLines(*this, std::move(token), std::move(more));
}

void ClothesSortingAudioManager::Queue(const std::shared_ptr<AudioClip>& clip) {
    audioManager->Play(clip, AudioType::VO, PlaybackType::QUEUE, 1, true);
}

Task<> ClothesSortingAudioManager::PlayVOSequentially(AudioClips audioClips, CancellationToken) {
    for (const auto& clip : audioClips) Queue(clip);
    co_await NextFrame();
}

const SuitcaseAudio* ClothesSortingAudioManager::FindSuitcaseAudio() const {
    const auto suitcase = templateBasedSortingGameManager->CurrentGame()->Object().Find<SuitcaseContainer>();
    if (!suitcase) return nullptr;
    const auto found =
        std::ranges::find(suitcaseAudios, suitcase->ClothesSuits(), &SuitcaseAudio::clothesSuits);
    if (found != suitcaseAudios.end()) return &*found;
    Log::Warning(fmt::format("There are no voices for the suitcase {}.",
                             boost::describe::enum_to_string(suitcase->ClothesSuits(), "?")));
    return nullptr;
}

void ClothesSortingAudioManager::PlayGamePromptCompleteVO() {
    if (const SuitcaseAudio* audio = FindSuitcaseAudio()) Queue(audio->promptVO.Clip());
}

float ClothesSortingAudioManager::PlayGameCompleteVO() {
    const SuitcaseAudio* audio = FindSuitcaseAudio();
    if (!audio) return 0;
    const auto line = audio->gameCompleteVO.Clip();
    audioManager->Play(line, AudioType::VO);
    return line ? line->Length() : 0;
}

void ClothesSortingAudioManager::PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem,
                                                              int, int totalSortedCount) {
    const auto clothes = sortingItem.Object().Find<ClothesItemContainer>();
    const auto container = sortingItem.Object().FindAbove<Fenn::Sorting::SortingContainer>();
    // What fills the suitcase is not named: the closing words follow at once.
    if (clothes && container && totalSortedCount < container->maxNumberOfItems)
        NameItem(clothes->ClothesItem());
    PlayItemPlacedCorrectlySound();
}

void ClothesSortingAudioManager::NameItem(ClothesItems item) {
    const auto found = std::ranges::find(itemsAudios, item, &ClothesItemAudio::id);
    if (found != itemsAudios.end())
        voSource = Say(found->successPutItemVO);
    else
        Log::Warning(fmt::format("There is no line for {}.", boost::describe::enum_to_string(item, "?")));
}

void ClothesSortingAudioManager::PlayItemPlacedInWrongContainer() {
    if (CanPlayVo()) voSource = Say(incorrectlyPlacedVO);
}

void ClothesSortingAudioManager::PlayInactivityAudio() {
    if (CanPlayVo()) SortingVoice::PlayInactivityAudio();
}

}  // namespace Varrow::Tindle
