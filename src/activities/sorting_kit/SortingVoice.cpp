#include "activities/sorting_kit/SortingVoice.h"

PLATFORM_REGISTER(Varrow::Tindle::Sorting::SortingVoice)

namespace Varrow::Tindle::Sorting {

void SortingVoice::OnStart() { audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP); }

Task<> SortingVoice::Initialise(CancellationToken token) {
    return Fenn::AudioManager::LoadLines(*this, std::move(token));
}

Task<> SortingVoice::PlayIntroAudio(CancellationToken token) {
    co_await PlayVOSequentially(introLocalizedVO, token);
    token.ThrowIfCancelled();
    Detach(PlayVOSequentially(introPromptLocalizedVO, token));
    EnableInactivityTimeout(true);
}

void SortingVoice::PlayRoundCompleteAudio() {
    audioManager->Play(roundCompleteSFX, AudioType::SFX);
    Detach(audioManager->Praise(roundCompletedLocalizedVO, Lifetime()));
}

void SortingVoice::PlayItemPlacedCorrectlySound() {
    audioManager->PlayRandom(itemPlacedCorrectlySFX, AudioType::SFX, PlaybackType::ONESHOT);
}

void SortingVoice::PlayItemPlacedIncorrectlyAudio() {
    audioManager->Play(itemPlacedIncorrectlySFX, AudioType::SFX);
}

// Who listens is not idle.
void SortingVoice::PlayInactivityAudio() {
    if (!audioManager->IsSpeaking()) Say(inactivityLocalizedVO);
}

SourceLease SortingVoice::Say(const AudioClips& lines) {
    return lines.empty() ? nullptr : audioManager->PlayRandom(lines, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Varrow::Tindle::Sorting
