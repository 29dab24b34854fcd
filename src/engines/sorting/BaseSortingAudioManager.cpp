#include "engines/sorting/BaseSortingAudioManager.h"

PLATFORM_REGISTER(Fenn::Sorting::BaseSortingAudioManager)

namespace Fenn::Sorting {

using Utils::Inactivity::InactivityHandler;

void BaseSortingAudioManager::OnUpdate() {
    if (inactivity) inactivity->Tick();
}

Task<> BaseSortingAudioManager::PlayVOSequentially(AudioClips audioClips, CancellationToken token) {
    for (const auto& clip : audioClips)
        co_await audioManager->PlayAsync(clip, AudioManager::AudioManager::AudioType::VO, token, 1);
}

std::shared_ptr<AudioClip> BaseSortingAudioManager::GetClip(const AudioClips& clips, int index) const {
    return clips.empty() ? nullptr : clips[std::min(size_t(index), clips.size() - 1)];
}

void BaseSortingAudioManager::EnableInactivityTimeout(bool enabled) {
    inactivity = nullptr;
    if (!enabled) return;
    inactivity = std::make_shared<InactivityHandler>(inactivityTimeout);
    inactivity->OnInactivity().Add(this, &BaseSortingAudioManager::PlayInactivityAudio);
}

}  // namespace Fenn::Sorting
