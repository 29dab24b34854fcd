#include "activities/suitcases/ClothesSortingAudioManager.h"

#include <boost/describe/enum_to_string.hpp>

PLATFORM_REGISTER(Varrow::Tindle::ClothesItemAudio)
PLATFORM_REGISTER(Varrow::Tindle::SuitcaseAudio)
PLATFORM_REGISTER(Varrow::Tindle::ClothesSortingAudioManager)

namespace Varrow::Tindle {

using Fenn::AudioManager::LocalisedVOLoader;
using AudioType = Fenn::AudioManager::AudioManager::AudioType;
using PlaybackType = Fenn::AudioManager::AudioManager::PlaybackType;

void ClothesSortingAudioManager::OnEnable() {
    HearWhileEnabled(templateBasedSortingGameManager->GameEvents().OnGameStart.Raised(),
                     &ClothesSortingAudioManager::PlayGamePromptCompleteVO);
}

void ClothesSortingAudioManager::OnStart() {
    audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<> ClothesSortingAudioManager::Initialise(CancellationToken token) {
    std::vector<VoiceLoad> loads = {{introLocalizedVO, introVO},
                                    {inactivityLocalizedVO, inactivityVO},
                                    {incorrectlyPlacedVO, incorrectlyPlacedVOClip}};
    for (ClothesItemAudio& audio : itemsAudios)
        loads.push_back({audio.successPutItemVO, audio.SuccessPutItemClip});
    co_await LoadVoices(std::move(loads), token);

    for (SuitcaseAudio& audio : suitcaseAudios) {
        const Voices lines = {audio.gameCompleteVO, audio.promptVO};
        const AudioClips clips = co_await LocalisedVOLoader::LoadAudioFilesAsync(lines, token);
        token.ThrowIfCancelled();
        audio.GameCompleteClip = clips[0];
        audio.PromptItemVoClip = clips[1];
    }
}

void ClothesSortingAudioManager::Queue(const std::shared_ptr<AudioClip>& clip) {
    audioManager->Play(clip, AudioType::VO, PlaybackType::QUEUE, 1, true);
}

Task<> ClothesSortingAudioManager::PlayVOSequentially(AudioClips audioClips, CancellationToken) {
    for (const auto& clip : audioClips) Queue(clip);
    co_await NextFrame();
}

Task<> ClothesSortingAudioManager::PlayIntroAudio(CancellationToken token) {
    co_await PlayVOSequentially(introVO, token);
    token.ThrowIfCancelled();
    EnableInactivityTimeout(true);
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
    if (const SuitcaseAudio* audio = FindSuitcaseAudio()) Queue(audio->PromptItemVoClip);
}

float ClothesSortingAudioManager::PlayGameCompleteVO() {
    const SuitcaseAudio* audio = FindSuitcaseAudio();
    if (!audio) return 0;
    audioManager->Play(audio->GameCompleteClip, AudioType::VO);
    return audio->GameCompleteClip ? audio->GameCompleteClip->Length() : 0;
}

void ClothesSortingAudioManager::PlayItemPlacedCorrectlyAudio(const Fenn::Sorting::SortingItem& sortingItem,
                                                              int, int totalSortedCount) {
    const auto clothes = sortingItem.Object().Find<ClothesItemContainer>();
    const auto container = sortingItem.Object().FindAbove<Fenn::Sorting::SortingContainer>();
    // What fills the suitcase is not named: the closing words follow at once.
    if (clothes && container && totalSortedCount < container->maxNumberOfItems)
        NameItem(clothes->ClothesItem());
    audioManager->PlayRandom(itemPlacedCorrectlySFX, AudioType::SFX, PlaybackType::ONESHOT);
}

void ClothesSortingAudioManager::NameItem(ClothesItems item) {
    const auto found = std::ranges::find(itemsAudios, item, &ClothesItemAudio::id);
    if (found != itemsAudios.end())
        voSource = audioManager->PlayRandom(found->SuccessPutItemClip, AudioType::VO, PlaybackType::ONESHOT);
    else
        Log::Warning(fmt::format("There is no line for {}.", boost::describe::enum_to_string(item, "?")));
}

void ClothesSortingAudioManager::PlayItemPlacedIncorrectlyAudio() {
    audioManager->Play(itemPlacedIncorrectlySFX, AudioType::SFX);
}

void ClothesSortingAudioManager::PlayItemPlacedInWrongContainer() {
    if (CanPlayVo())
        voSource = audioManager->PlayRandom(incorrectlyPlacedVOClip, AudioType::VO, PlaybackType::ONESHOT);
}

void ClothesSortingAudioManager::PlayInactivityAudio() {
    if (CanPlayVo()) audioManager->PlayRandom(inactivityVO, AudioType::VO, PlaybackType::ONESHOT);
}

void ClothesSortingAudioManager::PlayRoundCompleteAudio() {
    audioManager->Play(roundCompleteSFX, AudioType::SFX);
}

}  // namespace Varrow::Tindle
