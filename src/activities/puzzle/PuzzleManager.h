#pragma once

#include "activities/puzzle/PuzzleAudioManager.h"
#include "activities/puzzle/PuzzlePayoff.h"
#include "app/activities/IActivityAwakable.h"
#include "app/loading/SceneLoader.h"
#include "backend/analytics/SendEndEvent.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "platform/drawing/Camera.h"
#include "platform/scenes/Template.h"
#include "platform/services/SignalBus.h"
#include "presentation/input/InputReader.h"
#include "presentation/utils/Patience.h"

namespace Fenn::PuzzleManager {

// Plays one puzzle after the other, for as long as the child likes.
//
// A finger drags a piece, or a tap picks it up and the next one sends it somewhere. Let go near its slot, it
// locks in; elsewhere it flies home.
class PuzzleManager : public Behaviour, public Plugins::Olm_Core::EnvCore::IActivityAwakable {
public:
    Task<> AwakeActivity(CancellationToken cancellationToken) override;

    // The child has just done something, as a control or an animation knows.
    void ResetInactivityTime();

    void OnEnable() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    using TapInput = Input::Gestures::TapInput;
    using SwipeInput = Input::Gestures::SwipeInput;

    void InitializePuzzle();

    void OnTapped(const TapInput& tap);
    void OnDragged(const SwipeInput& swipe);
    void OnReleased(const SwipeInput& swipe);
    Ref<PuzzlePiece> FindPieceAt(Vector2 screen) const;  // one that can be picked up
    void Select(Ref<PuzzlePiece> piece);

    void OnPiecePlaced(PuzzlePiece& piece);
    void OnPieceLockedIn(PuzzlePiece& piece);
    void OnPieceReturned();
    Routine CheckForGameOver(float delay);
    Task<> Complete(Ref<Puzzle> puzzle);

    void EnableInactivityTimeout(bool enabled);
    Task<> PlayInactivityEvent();

    float correctPlacementThreshold = 0.8f;  // units between a piece and its slot
    Ref<PuzzleAudioManager> puzzleAudioManager;
    Ref<PuzzlePayoff> puzzlePayoff;
    std::vector<std::shared_ptr<Template>> puzzles;
    int possibleStarts = 1;        // so many of the puzzles, from the first on, can be the one to begin with
    bool repeatPuzzle = false;     // the first one again and again, in its next variant
    int variationNumber = 1;       // how many variants it has, that of its own pictures included
    float inactivityTimeout = 10;  // seconds
    Analytic::ThemeViewEvent theme = {};
    Service<SignalBus> signalBus;
    Service<Input::InputReader> inputReader;
    Service<SceneManagement::LoadingScreen> loadingScreen;
    Service<Analytic::IAnalyticServiceFactory> analyticServiceFactory;

    Ref<Camera> mainCamera;
    Ref<Puzzle> currentPuzzle;
    std::optional<Analytic::PuzzleEndEvent> puzzleEndEvent;  // of the current puzzle
    bool isCompleting = false;
    Ref<PuzzlePiece> selectedPiece;
    size_t puzzleIndex = 0;
    int variantIndex = 0;
    bool inactivityTimeoutEnabled = false;
    double lastActivityTime = 0;  // seconds
    Utils::Inactivity::Patience patience;

    BOOST_DESCRIBE_CLASS(PuzzleManager, (Behaviour), (ResetInactivityTime), (),
                         (correctPlacementThreshold, puzzleAudioManager, puzzlePayoff, puzzles,
                          possibleStarts, repeatPuzzle, variationNumber, inactivityTimeout, theme, signalBus,
                          inputReader, loadingScreen, analyticServiceFactory))
};

}  // namespace Fenn::PuzzleManager
