#pragma once

#include "activities/lane_runner/EndlessRunnerAudioManager.h"
#include "activities/lane_runner/EndlessRunnerItemManager.h"
#include "activities/lane_runner/EndlessRunnerPanels.h"
#include "activities/lane_runner/EndlessRunnerPlayer.h"
#include "activities/lane_runner/LevelScroll.h"
#include "activities/lane_runner/ScrollingLevelObjetcs.h"
#include "app/loading/SceneLoader.h"
#include "backend/analytics/SendEndEvent.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "platform/services/SignalBus.h"

namespace Fenn::EndlessRunner {

// Round after round, a runner is to collect so many of one kind. It is told which and how many, runs until it
// has them, and celebrates.
class EndlessRunnerManager : public Behaviour {
public:
    struct Round {
        int nrDistractors = 0;  // other kinds that come along
        int itemsToCollect = 0;

        BOOST_DESCRIBE_CLASS(Round, (), (nrDistractors, itemsToCollect), (), ())
    };
    struct RoundData {
        int maxLevel = 0;  // index of the round that is played again and again in the end
        std::vector<Round> rounds;

        BOOST_DESCRIBE_CLASS(RoundData, (), (maxLevel, rounds), (), ())
    };
    struct RunnerEvents {
        SceneEvent<int, int> RoundStarted;  // which kind, and how many
        SceneEvent<> RoundCompleted;
        SceneEvent<int> ItemCollected;  // how many by now
        SceneEvent<> DistractorCollected;

        BOOST_DESCRIBE_CLASS(RunnerEvents, (),
                             (RoundStarted, RoundCompleted, ItemCollected, DistractorCollected), (), ())
    };

    void OnEnable() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    bool CheckData();  // whether there is anything to play
    Task<> Play(CancellationToken token);

    Task<> BeginNewRound(CancellationToken token);
    std::vector<int> DrawItems(int kinds);  // the one to collect first
    Task<> EndCurrentRound();

    void OnItemCollected(EndlessRunnerItem& item);
    Task<> OnItemCollectedAsync(Ref<EndlessRunnerItem> item);
    void ReportEndEvent(const Analytic::RunnerEndEvent& endEvent);

    Ref<EndlessRunnerItemManager> itemManager;
    Ref<ScrollingLevelObjetcs> levelProps;
    Ref<EndlessRunnerPlayer> player;
    Ref<LevelScroll> levelScroll;
    Ref<EndlessRunnerAudioManager> audioManager;
    Ref<EndlessRunnerItemsCollectedUI> itemsCollectedUI;
    Ref<EndlessRunnerItemsInstructionUI> itemsInstructionUI;
    Ref<EndlessRunnerItemsPayoffUI> itemsPayoffUI;
    float newRoundDelayinS = 5.5f;  // from the last word to the first step
    float roundEndDelayinS = 3.5f;  // from the last praise to the next round
    RunnerEvents runnerEvents;
    RoundData roundData;
    Analytic::ThemeViewEvent theme = {};
    Service<SignalBus> signalBus;
    Service<SceneManagement::LoadingScreen> loadingScreen;
    Service<Analytic::IAnalyticServiceFactory> analyticServiceFactory;

    int level = -1;
    int currentItemID = -1;
    int itemsToCollect = 0;
    int itemsCollected = 0;
    bool isRunning = false;  // from the first step to the last thing's arrival
    std::optional<Analytic::RunnerEndEvent> runnerEndEvent;  // of the last round that was announced

    BOOST_DESCRIBE_CLASS(EndlessRunnerManager, (Behaviour), (), (),
                         (itemManager, levelProps, player, levelScroll, audioManager, itemsCollectedUI,
                          itemsInstructionUI, itemsPayoffUI, newRoundDelayinS, roundEndDelayinS, runnerEvents,
                          roundData, theme, signalBus, loadingScreen, analyticServiceFactory))
};

}  // namespace Fenn::EndlessRunner
