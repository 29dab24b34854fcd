#pragma once

#include "app/loading/SceneLoader.h"
#include "engines/sorting/BaseSortingAudioManager.h"
#include "engines/sorting/ItemDrag.h"
#include "engines/sorting/SortReport.h"
#include "engines/sorting/SortingGameGenerator.h"
#include "platform/services/SignalBus.h"
#include "presentation/input/InputReader.h"

namespace Fenn::Sorting {

// Plays the levels of the generator on its object: a thing is sorted when it is dropped near enough to the
// container of its kind, and flies home otherwise.
class SortingManager : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnStart() override { Detach(Play()); }
    void OnDestroy() override { report.Send(analyticService); }

    void InitializeGame();
    void StartNextLevel();

private:
    Task<> Play();
    void OnDragged(const Input::Gestures::SwipeInput& swipe);
    void OnReleased(const Input::Gestures::SwipeInput& swipe);
    void OnItemPlaced(SortingItem& item);
    void SetCounter(int count);
    Task<> LevelComplete();

    Ref<BaseSortingAudioManager> audioManager;
    float correctPlacementThreshold = 0.8f;  // units from the thing to its container
    float levelCompleteDelay = 0;            // seconds until it is praised, if all is said
    float startNextLevelDelay = 0;           // seconds of praise, at least
    Analytic::ThemeViewEvent theme = Analytic::ThemeViewEvent::WHEELS;
    std::string itemName;
    SceneEvent<int> onSortedCountChanged;
    SceneEvent<> levelCompletedEvent;

    Service<SignalBus> signalBus;
    Service<Input::InputReader> inputReader;
    Service<SceneManagement::LoadingScreen> loadingScreen;
    Service<Analytic::IAnalyticServiceFactory> analyticService;

    Ref<BaseSortingGameGenerator> sortingGameGenerator;
    ItemDrag drag;
    int correctlySortedItemsCount = 0;
    SortReport report;

    BOOST_DESCRIBE_CLASS(SortingManager, (Behaviour), (InitializeGame, StartNextLevel), (),
                         (audioManager, correctPlacementThreshold, levelCompleteDelay, startNextLevelDelay,
                          theme, itemName, onSortedCountChanged, levelCompletedEvent, signalBus, inputReader,
                          loadingScreen, analyticService))
};

}  // namespace Fenn::Sorting
