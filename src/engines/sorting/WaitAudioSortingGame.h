#pragma once

#include "engines/sorting/TemplateBasedSortingGameManager.h"

// Levels made by hand that hear the closing words out before they end.

namespace Varrow::Tindle {

class WaitAudioSortingGame : public Fenn::Sorting::SortingGame {
public:
    void OnStart() override { StartRoutine(InitItemsLater()); }

protected:
    void CheckWinCondition() override;

private:
    Routine InitItemsLater();
    void CompleteGame();

    SceneEvent<> afterVoiceovers;
    float startDelay = 0;  // seconds until things can be picked
    Subscription completion;

    BOOST_DESCRIBE_CLASS(WaitAudioSortingGame, (SortingGame), (), (), (afterVoiceovers, startDelay))
};

}  // namespace Varrow::Tindle

namespace Fenn::Sorting {

class WaitAudioSortingGameManager : public TemplateBasedSortingGameManager {
protected:
    Routine GameCompleteRoutine() override;

private:
    float soundIntervalDelay = 1;  // seconds of silence behind the words

    BOOST_DESCRIBE_CLASS(WaitAudioSortingGameManager, (TemplateBasedSortingGameManager), (), (),
                         (soundIntervalDelay))
};

}  // namespace Fenn::Sorting
