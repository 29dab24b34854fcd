#pragma once

#include "activities/letters/LetterButton.h"
#include "activities/letters/LetterTracingAudioManager.h"
#include "activities/letters/TraceLetter.h"
#include "activities/tracing/TracingActivity.h"

namespace Varrow::Tindle::Tracing::Letter {

// Has the child trace one letter again and again, until a button chooses another one.
class LetterTracingManager : public TracingActivity {
public:
    void OnStart() override;
    void OnDisable() override;

    void SelectLetter(std::string letter);  // "?" is any

protected:
    Ref<Fenn::TraceCore::ITraceAudioManager> GetAudioManager() override { return audioManager; }
    void OnShapeCompleted() override { Detach(OnShapeCompletedSync()); }
    Task<> PlayInactivity() override;

private:
    void CheckLetters();
    void Light(Ref<LetterButton> button);
    Task<> Play();
    Task<> OnShapeCompletedSync();

    Ref<TraceLetter> FindLetter(const std::string& letter) const;  // in either case
    Ref<LetterButton> FindButton(const std::string& letter) const;

    float introPromptDelay = 1;  // seconds
    Ref<LetterTracingAudioManager> audioManager;
    std::vector<Ref<TraceLetter>> letters;
    std::vector<Ref<LetterButton>> letterButtons;
    SceneEvent<> letterCompleted;

    bool sameLetter = false;  // it was picked again
    Ref<TraceLetter> currentLetter;
    Ref<LetterButton> currentLetterButton;
    CancellationSource letterSelectSource;  // of what is said before or behind a letter
    std::optional<Fenn::Analytic::LettersEndEvent> activityEndEvent;

    BOOST_DESCRIBE_CLASS(LetterTracingManager, (TracingActivity), (SelectLetter), (),
                         (introPromptDelay, audioManager, letters, letterButtons, letterCompleted))
};

}  // namespace Varrow::Tindle::Tracing::Letter
