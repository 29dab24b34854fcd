#pragma once

#include "app/loading/SceneLoader.h"
#include "engines/sorting/BaseSortingAudioManager.h"
#include "engines/sorting/SortReport.h"
#include "engines/sorting/SortingGame.h"

namespace Fenn::Sorting {

// Plays levels that were made by hand: any one of each group, and on and on with the last group.
class TemplateBasedSortingGameManager : public Behaviour {
public:
    struct SortingGameGroup {
        std::vector<Ref<SortingGame>> games;

        BOOST_DESCRIBE_CLASS(SortingGameGroup, (), (games), (), ())
    };
    struct SortingGameData {
        std::vector<SortingGameGroup> games;  // one for each level

        BOOST_DESCRIBE_CLASS(SortingGameData, (), (games), (), ())
    };
    struct SortingGameEvents {
        SceneEvent<> OnGameStart;
        SceneEvent<> OnGameComplete;
        SceneEvent<> OnLoadNextLevel;
        SceneEvent<int, int> OnItemPlaced;  // the thing's kind, and how many its container holds

        BOOST_DESCRIBE_CLASS(SortingGameEvents, (),
                             (OnGameStart, OnGameComplete, OnLoadNextLevel, OnItemPlaced), (), ())
    };

    void OnStart() override { Detach(Initialise(Lifetime())); }
    void OnDestroy() override { report.Send(analyticServiceFactory); }

    void LoadNextLevel();

    template <class Listener>
    Subscription AddGameCompleteListener(Listener* listener, void (Listener::*call)()) {
        return sortingGameEvents.OnGameComplete.Raised().Add(listener, call);
    }

    int Level() const { return level; }
    const Ref<SortingGame>& CurrentGame() const { return game; }
    SortingGameEvents& GameEvents() { return sortingGameEvents; }

protected:
    virtual Task<> Initialise(CancellationToken token);
    virtual Routine GameCompleteRoutine();

    void LetGo(SortingGame& finished);  // hears it no more, and has it go

    Ref<BaseSortingAudioManager> audioManager;
    float gameTeardownDelay = 0;   // seconds
    float loadNextLevelDelay = 0;  // seconds

private:
    const SortingGame* ChooseTemplate();
    void OnItemPlacedCorrectly(const SortingItem& item, int amount, int total);
    void OnItemPlacedIncorrectly();
    void OnItemPlacedInWrongContainer();
    void OnGameComplete();

    SortingGameData gameData;
    SortingGameEvents sortingGameEvents;
    Ref<Transform> gameParentTransform;
    float gameCompleteDelay = 0;  // seconds from the last drop to the level's end
    Analytic::ThemeViewEvent theme = Analytic::ThemeViewEvent::WHEELS;
    std::string itemName;

    Service<Analytic::IAnalyticServiceFactory> analyticServiceFactory;
    Service<SceneManagement::LoadingScreen> loadingScreen;

    int level = -1;
    int prevGameIndex = -1;  // in its group
    Ref<SortingGame> game;
    SortReport report;

    BOOST_DESCRIBE_CLASS(TemplateBasedSortingGameManager, (Behaviour), (LoadNextLevel),
                         (audioManager, gameTeardownDelay, loadNextLevelDelay),
                         (gameData, sortingGameEvents, gameParentTransform, gameCompleteDelay, theme,
                          itemName, analyticServiceFactory, loadingScreen))
};

}  // namespace Fenn::Sorting
