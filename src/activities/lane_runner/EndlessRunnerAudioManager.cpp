#include "activities/lane_runner/EndlessRunnerAudioManager.h"

#include <set>

PLATFORM_REGISTER(Fenn::EndlessRunner::RunnerAudioData)
PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerAudioManager)

namespace Fenn::EndlessRunner {

Task<> EndlessRunnerAudioManager::Initialise(CancellationToken token) {
    std::vector<SpokenLines*> more;
    for (LinesById* const lines : {&itemIntroLocalizedVO, &amountIntroLocalizedVO}) {
        std::set<int> ids;
        for (RunnerAudioData& line : *lines) {
            more.push_back(&line.VO);
            if (!ids.insert(line.Id).second)
                Log::Error(fmt::format("The run has several lines for {}: it speaks the first.", line.Id));
        }
    }
    co_await AudioManager::LoadLines(*this, token, std::move(more));
    audioManager->Play(music, AudioType::MUSIC, PlaybackType::LOOP);
}

Task<> EndlessRunnerAudioManager::PlayIntroAudio(CancellationToken token) {
    return audioManager->PlayAsync(introLocalizedVO.Clip(), AudioType::VO, token, 1);
}

Task<> EndlessRunnerAudioManager::RoundStarted(int itemID, int amount, CancellationToken token) {
    co_await PlayFrom(itemIntroLocalizedVO, itemID, token);
    co_await PlayFrom(amountIntroLocalizedVO, amount, token);
}

Task<> EndlessRunnerAudioManager::PlayFrom(const LinesById& lines, int id, CancellationToken token) {
    const auto line = std::ranges::find(lines, id, &RunnerAudioData::Id);
    if (line == lines.end()) return {};
    return audioManager->PlayAsync(line->VO.Clip(), AudioType::VO, token, 1);
}

void EndlessRunnerAudioManager::ItemCollected(int amount) {
    audioManager->PlayRandom(itemCollectSFX, AudioType::SFX, PlaybackType::ONESHOT);
    const Clips& counts = itemCollectCountLocalizedVO;
    const size_t place = size_t(amount) - 1;
    if (place < counts.size() && counts[place]) audioManager->Play(counts[place], AudioType::VO);
}

void EndlessRunnerAudioManager::DistractorCollected() {
    audioManager->PlayRandom(distractorCollectSFX, AudioType::SFX, PlaybackType::ONESHOT);
}

Task<> EndlessRunnerAudioManager::RoundCompleted() {
    co_await audioManager->WaitForSilence(Lifetime());  // the last number belongs to it
    co_await audioManager->PlayRandomAsync(outroLocalizedVO, AudioType::VO, PlaybackType::ONESHOT);
}

}  // namespace Fenn::EndlessRunner
