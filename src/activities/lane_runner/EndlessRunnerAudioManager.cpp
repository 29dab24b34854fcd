#include "activities/lane_runner/EndlessRunnerAudioManager.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::RunnerAudioData)
PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerAudioManager)

namespace Fenn::EndlessRunner {

using AudioManager::LocalisedVOLoader;

Task<> EndlessRunnerAudioManager::Initialise(CancellationToken token) {
    const auto intro = LocalisedVOLoader::LoadAudioFileAsync(introLocalizedVO, token);
    const auto outro = LocalisedVOLoader::LoadAudioFilesAsync(outroLocalizedVO, token);
    const auto counts = LocalisedVOLoader::LoadAudioFilesAsync(itemCollectCountLocalizedVO, token);
    const auto items = LoadRunnerClipsIntoDict(itemIntroLocalizedVO, token);
    const auto amounts = LoadRunnerClipsIntoDict(amountIntroLocalizedVO, token);
    introClip = co_await intro;
    outroClips = co_await outro;
    itemCollectCountClips = co_await counts;
    itemIntroClips = co_await items;
    amountIntroClips = co_await amounts;
    token.ThrowIfCancelled();
    audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<EndlessRunnerAudioManager::ClipsById> EndlessRunnerAudioManager::LoadRunnerClipsIntoDict(
    std::vector<RunnerAudioData> audioData, CancellationToken token) {
    ClipsById clips;
    for (const RunnerAudioData& line : audioData) {
        const Clip clip = co_await LocalisedVOLoader::LoadAudioFileAsync(line.VO, token);
        if (!clips.try_emplace(line.Id, clip).second)
            Log::Error(fmt::format("The run has several lines for {}: it speaks the first.", line.Id));
    }
    co_return clips;
}

Task<> EndlessRunnerAudioManager::PlayIntroAudio(CancellationToken token) {
    return audioManager->PlayAsync(introClip, AudioType::VO, token, 1);
}

Task<> EndlessRunnerAudioManager::RoundStarted(int itemID, int amount, CancellationToken token) {
    co_await PlayFrom(itemIntroClips, itemID, token);
    co_await PlayFrom(amountIntroClips, amount, token);
}

Task<> EndlessRunnerAudioManager::PlayFrom(const ClipsById& clips, int id, CancellationToken token) {
    const auto line = clips.find(id);
    if (line == clips.end()) return {};
    return audioManager->PlayAsync(line->second, AudioType::VO, token, 1);
}

void EndlessRunnerAudioManager::ItemCollected(int amount) {
    audioManager->PlayRandom(itemCollectSFX, AudioType::SFX, PlaybackType::ONESHOT);
    const size_t place = size_t(amount) - 1;
    if (place < itemCollectCountClips.size() && itemCollectCountClips[place])
        audioManager->Play(itemCollectCountClips[place], AudioType::VO);
}

void EndlessRunnerAudioManager::DistractorCollected() {
    audioManager->PlayRandom(distractorCollectSFX, AudioType::SFX, PlaybackType::ONESHOT);
}

Task<> EndlessRunnerAudioManager::RoundCompleted() {
    return audioManager->PlayRandomAsync(outroClips, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Fenn::EndlessRunner
