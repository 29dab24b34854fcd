#include "activities/puzzle/NumberPuzzle.h"

PLATFORM_REGISTER(Varrow::Tindle::Puzzles::NumberVO)
PLATFORM_REGISTER(Varrow::Tindle::Puzzles::NumberPuzzleAudioManager)
PLATFORM_REGISTER(Varrow::Tindle::Puzzles::NumberVOTrigger)
PLATFORM_REGISTER(Varrow::Tindle::Puzzles::PuzzleInstaller)

namespace Varrow::Tindle::Puzzles {

Task<> NumberPuzzleAudioManager::Initialize(CancellationToken cancellation) {
    std::vector<LocalisedReference> lines;
    for (const NumberVO& number : numbersVO) lines.push_back(number.VO);
    const auto clips =
        co_await Fenn::AudioManager::LocalisedVOLoader::LoadAudioFilesAsync(lines, cancellation);
    co_await PuzzleAudioManager::Initialize(cancellation);
    for (size_t i = 0; i < clips.size(); ++i) numbersVO[i].AudioClip = clips[i];
}

void NumberPuzzleAudioManager::PlayNumberVO(int number) {
    const auto line = std::ranges::find(numbersVO, number, &NumberVO::Number);
    if (line != numbersVO.end()) audioManager->Play(line->AudioClip, AudioType::VO);
}

}  // namespace Varrow::Tindle::Puzzles
