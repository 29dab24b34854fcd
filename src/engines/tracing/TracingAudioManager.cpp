#include "engines/tracing/TracingAudioManager.h"

PLATFORM_REGISTER(Fenn::LetterTracing::TracingAudioManager)

namespace Fenn::LetterTracing {

using AudioType = AudioManager::AudioManager::AudioType;
using PlaybackType = AudioManager::AudioManager::PlaybackType;

void TracingAudioManager::OnUpdate() {
    if (didTraceLetter && The<Clock>().Now() - lastActivityTime >= noNewLetterIdleTimeout) {
        PlayRandomClip(noNewLetterIdleClips);
        lastActivityTime = The<Clock>().Now();
    }
}

void TracingAudioManager::Tell(const Clip& clip) {
    audioManager->Play(clip, AudioType::VO);
    lastActivityTime = The<Clock>().Now();
}

void TracingAudioManager::Queue(const Clip& clip) {
    audioManager->Play(clip, AudioType::SFX, PlaybackType::QUEUE);
}

void TracingAudioManager::PlayRandomClip(const AudioManager::AudioClips& clips) {
    audioManager->PlayRandom(clips, AudioType::VO, PlaybackType::ONESHOT);
}

void TracingAudioManager::OnPathProgress() {
    if (pathProgress) Tell(pathProgress);
}

void TracingAudioManager::PathCompleted(int pathID) {
    if (pathID >= 0 && pathID < int(pathComplete.size())) Tell(pathComplete[size_t(pathID)]);
}

void TracingAudioManager::LetterPicked(std::string letter) {
    Tell(letterPicked);
    if (!currentLetter.empty() && currentLetter != letter) didTraceLetter = false;
    currentLetter = std::move(letter);
}

TracingAudioManager::Clip TracingAudioManager::NameOfLetter(const std::string& letter) const {
    const char first = letter.empty() ? 0 : char(letter[0] | 0x20);  // lower case
    const size_t place = size_t(first - 'a');
    return first >= 'a' && first <= 'z' && place < letterNames.size() ? letterNames[place] : nullptr;
}

Task<> TracingAudioManager::LetterCompleted(std::string letter) {
    audioManager->Play(letterCompleted, AudioType::VO);
    if (!letterCompletedRandomVO.empty())
        co_await audioManager->PlayRandomAsync(letterCompletedRandomVO, AudioType::SFX, PlaybackType::QUEUE)
            .OrCancelled(Lifetime());
    co_await DelayMilliseconds(letterDelay * 350, Lifetime());
    if (const Clip name = NameOfLetter(letter)) Queue(name);
    didTraceLetter = true;
}

Task<> TracingAudioManager::PlayIntroClips() {
    return audioManager->PlayRandomAsync(introClips, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Fenn::LetterTracing
