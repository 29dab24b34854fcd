#pragma once

#include "activities/letters/LetterButton.h"
#include "activities/letters/LetterTracingAudioManager.h"
#include "activities/letters/TraceLetter.h"
#include "app/loading/SceneLoader.h"
#include "backend/analytics/EndEvents.h"
#include "backend/analytics/IAnalyticServiceFactory.h"
#include "backend/analytics/ThemeViewEvent.h"
#include "platform/services/SignalBus.h"
#include "presentation/utils/ActionBasedInactivityHandler.h"

namespace Varrow::Tindle::Tracing::Letter {

// Has the child trace one letter again and again, until a button chooses another one.
class LetterTracingManager : public Fenn::TraceCore::PathTracer {
public:
    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisable() override;

    void SelectLetter(std::string letter);  // "?" is any

protected:
    Ref<Fenn::TraceCore::ITraceAudioManager> GetAudioManager() override { return audioManager; }
    void OnShapeCompleted() override { Detach(OnShapeCompletedSync()); }

private:
    void CheckLetters();
    Task<> Play();
    Task<> OnShapeCompletedSync();
    Task<> TriggerInactivityAudio();
    void Report();

    Ref<TraceLetter> FindLetter(const std::string& letter) const;  // in either case
    Ref<LetterButton> FindButton(const std::string& letter) const;

    float inactivityTimeout = 0;  // seconds
    float introPromptDelay = 1;   // seconds
    Ref<LetterTracingAudioManager> audioManager;
    Fenn::Analytic::ThemeViewEvent theme = Fenn::Analytic::ThemeViewEvent::WHEELS;
    std::vector<Ref<TraceLetter>> letters;
    std::vector<Ref<LetterButton>> letterButtons;
    Service<SignalBus> signalBus;
    Service<Fenn::SceneManagement::LoadingScreen> loadingScreen;
    Service<Fenn::Analytic::IAnalyticServiceFactory> analyticServiceFactory;

    bool sameLetter = false;  // it was picked again
    Ref<TraceLetter> currentLetter;
    Ref<LetterButton> currentLetterButton;
    CancellationSource letterSelectSource;  // of what is said before or behind a letter
    std::optional<Fenn::Analytic::LettersEndEvent> activityEndEvent;
    std::shared_ptr<Fenn::Utils::Inactivity::ActionBasedInactivityHandler> inactivityHandler;

    BOOST_DESCRIBE_CLASS(LetterTracingManager, (PathTracer), (SelectLetter), (),
                         (inactivityTimeout, introPromptDelay, audioManager, theme, letters, letterButtons,
                          signalBus, loadingScreen, analyticServiceFactory))
};

}  // namespace Varrow::Tindle::Tracing::Letter
