#include "engines/sorting/WaitAudioSortingGame.h"

PLATFORM_REGISTER(Varrow::Tindle::WaitAudioSortingGame)
PLATFORM_REGISTER(Fenn::Sorting::WaitAudioSortingGameManager)

namespace Varrow::Tindle {

Routine WaitAudioSortingGame::InitItemsLater() {
    co_await Delay(startDelay);
    InitItems();
}

void WaitAudioSortingGame::CheckWinCondition() {
    if (!IsSolved()) return;
    const auto manager = The<World>().Find<Fenn::Sorting::TemplateBasedSortingGameManager>();
    if (!manager) {
        Log::Error("No TemplateBasedSortingGameManager was found; the game ends as any other does.");
        return SortingGame::CheckWinCondition();
    }
    IsComplete = true;
    completion = manager->AddGameCompleteListener(this, &WaitAudioSortingGame::CompleteGame);
    GameComplete.Raise();
}

void WaitAudioSortingGame::CompleteGame() {
    completion.End();  // the next game may be solved before this one has gone
    afterVoiceovers.Raise();
}

}  // namespace Varrow::Tindle

namespace Fenn::Sorting {

Routine WaitAudioSortingGameManager::GameCompleteRoutine() {
    co_await Delay(audioManager->PlayGameCompleteVO() + soundIntervalDelay);
    GameEvents().OnGameComplete.Raise();
    audioManager->PlayRoundCompleteAudio();
    const Ref<SortingGame> finished = CurrentGame();
    co_await Delay(loadNextLevelDelay);
    LoadNextLevel();
    co_await Delay(gameTeardownDelay);
    LetGo(*finished);
}

}  // namespace Fenn::Sorting
