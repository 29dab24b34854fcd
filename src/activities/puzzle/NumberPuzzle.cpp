/*
 * Adds spoken numbers to the puzzle's audio: their lines join those of the pieces, so the base
 * class loads both in one go, and PlayNumberVO finds a line by its number.
 */
#include "activities/puzzle/NumberPuzzle.h"

PLATFORM_REGISTER(Varrow::Tindle::Puzzles::NumberVO)
PLATFORM_REGISTER(Varrow::Tindle::Puzzles::NumberPuzzleAudioManager)
PLATFORM_REGISTER(Varrow::Tindle::Puzzles::NumberVOTrigger)
PLATFORM_REGISTER(Varrow::Tindle::Puzzles::PuzzleInstaller)

namespace Varrow::Tindle::Puzzles {

std::vector<Fenn::AudioManager::SpokenLines*> NumberPuzzleAudioManager::LinesOfPieces() {
    auto lines = PuzzleAudioManager::LinesOfPieces();
    // Pointers into numbersVO, which must not grow while they are in use.
    for (NumberVO& number : numbersVO) lines.push_back(&number.VO);
    return lines;
}

void NumberPuzzleAudioManager::PlayNumberVO(int number) {
    const auto line = std::ranges::find(numbersVO, number, &NumberVO::Number);
    if (line != numbersVO.end()) audioManager->Play(line->VO.Clip(), AudioType::VO);
}

}  // namespace Varrow::Tindle::Puzzles
