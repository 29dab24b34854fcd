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

Task<> BaseSortingAudioManager::LoadVoices(std::vector<VoiceLoad> loads, CancellationToken token) {
    std::vector<Task<AudioClips>> tasks;
    for (const VoiceLoad& load : loads)
        tasks.push_back(AudioManager::LocalisedVOLoader::LoadAudioFilesAsync(load.lines, token));
    std::vector<AudioClips> loaded = co_await WhenAll(std::move(tasks));
    token.ThrowIfCancelled();  // loads that are cancelled end as others do
    for (size_t i = 0; i < loads.size(); ++i) loads[i].clips = std::move(loaded[i]);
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
