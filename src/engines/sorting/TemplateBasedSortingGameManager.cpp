#include "engines/sorting/TemplateBasedSortingGameManager.h"

PLATFORM_REGISTER(Fenn::Sorting::TemplateBasedSortingGameManager)

namespace Fenn::Sorting {

using Manager = TemplateBasedSortingGameManager;

Task<> Manager::Initialise(CancellationToken token) {
    co_await audioManager->Initialise(token);
    token.ThrowIfCancelled();  // loads that are cancelled end as others do
    loadingScreen->Hide();
    co_await audioManager->PlayIntroAudio(token);
    LoadNextLevel();
}

void Manager::LoadNextLevel() {
    sortingGameEvents.OnLoadNextLevel.Raise();
    const SortingGame* const chosen = ChooseTemplate();
    if (!chosen) return;
    report.Begin(theme, itemName);

    game = The<World>().Copy(*chosen, {.parent = &gameParentTransform->Object()});
    game->SetGameCompleteDelay(gameCompleteDelay);
    game->GameComplete.Raised().Add(this, &Manager::OnGameComplete);
    game->ItemPlacedCorrectly().Add(this, &Manager::OnItemPlacedCorrectly);
    game->ItemPlacedIncorrectly().Add(this, &Manager::OnItemPlacedIncorrectly);
    game->ItemPlacedInWrongContainer().Add(this, &Manager::OnItemPlacedInWrongContainer);
    sortingGameEvents.OnGameStart.Raise();
}

const SortingGame* Manager::ChooseTemplate() {
    if (level + 1 < int(gameData.games.size())) ++level;
    if (level < 0 || gameData.games[size_t(level)].games.empty()) {
        Log::Error(fmt::format("{} has no game for level {}.", NameOf(this), std::max(level, 0)));
        return nullptr;
    }
    const auto& games = gameData.games[size_t(level)].games;
    const int count = int(games.size());
    int index = The<Random>().Whole(0, count);
    if (index == prevGameIndex) index = (index + 1) % count;
    prevGameIndex = index;
    return games[size_t(index)].Get();
}

void Manager::OnItemPlacedCorrectly(const SortingItem& item, int amount, int total) {
    report.CountSort();
    audioManager->PlayItemPlacedCorrectlyAudio(item, amount, total);
    sortingGameEvents.OnItemPlaced.Raise(item.ID, amount);
}

void Manager::OnItemPlacedIncorrectly() {
    report.CountMiss();
    audioManager->PlayItemPlacedIncorrectlyAudio();
}

void Manager::OnItemPlacedInWrongContainer() {
    if (!game->IsComplete) audioManager->PlayItemPlacedInWrongContainer();
}

void Manager::OnGameComplete() {
    report.Send(analyticServiceFactory);
    StartRoutine(GameCompleteRoutine());
}

Routine Manager::GameCompleteRoutine() {
    co_await audioManager->WaitForSilence(Lifetime());
    audioManager->PlayRoundCompleteAudio();
    sortingGameEvents.OnGameComplete.Raise();
    co_await Delay(gameTeardownDelay);
    co_await audioManager->WaitForSilence(Lifetime());
    LetGo(*game);
    co_await Delay(loadNextLevelDelay);
    LoadNextLevel();
}

void Manager::LetGo(SortingGame& finished) {
    finished.GameComplete.Raised().Remove(this, &Manager::OnGameComplete);
    finished.ItemPlacedCorrectly().Remove(this, &Manager::OnItemPlacedCorrectly);
    finished.ItemPlacedIncorrectly().Remove(this, &Manager::OnItemPlacedIncorrectly);
    finished.ItemPlacedInWrongContainer().Remove(this, &Manager::OnItemPlacedInWrongContainer);
    finished.Teardown();
}

}  // namespace Fenn::Sorting
