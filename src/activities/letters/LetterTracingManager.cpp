#include "activities/letters/LetterTracingManager.h"

#include "core/app/ActivityRoundCompletedSignal.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::LetterTracingManager)

namespace Varrow::Tindle::Tracing::Letter {

using Fenn::Analytic::IAnalyticServiceFactory;
using Fenn::Analytic::LettersEndEvent;
using Fenn::Utils::Inactivity::ActionBasedInactivityHandler;

static const std::string anyLetter = "?";

void LetterTracingManager::OnWake() {
    PathTracer::OnWake();
    inactivityHandler = std::make_shared<ActionBasedInactivityHandler>(
        [this] { return ActivityTracing() && IsFingerDown(); }, [this] { return TriggerInactivityAudio(); },
        inactivityTimeout);
}

void LetterTracingManager::OnStart() {
    for (const Ref<TraceLetter>& letter : letters) letter->Object().SetActive(false);
    CheckLetters();
    for (const Ref<LetterButton>& button : letterButtons)
        HearWhileEnabled(button->OnLetterTapped(), &LetterTracingManager::SelectLetter);
    ResetMask();
    Detach(Play());
}

void LetterTracingManager::CheckLetters() {
    std::erase_if(letters, [](const Ref<TraceLetter>& letter) { return !letter->HasPaths(); });
    for (const Ref<TraceLetter>& letter : letters)
        if (!FindButton(letter->Letter)) Log::Error(fmt::format("No button is for '{}'.", letter->Letter));
    for (const Ref<LetterButton>& button : letterButtons)
        if (button->Letter() != anyLetter && !FindLetter(button->Letter()))
            Log::Error(fmt::format("There is no '{}' to trace for its button.", button->Letter()));
}

Task<> LetterTracingManager::Play() {
    co_await audioManager->Initialise();
    loadingScreen->Hide();
    SelectLetter(anyLetter);

    letterSelectSource = CancellationSource({Lifetime()});
    const CancellationToken token = letterSelectSource.Token();
    co_await audioManager->PlayRandomIntroClip(token);
    co_await Delay(introPromptDelay, token);
    co_await audioManager->PlayRandomIntroPrompt(token);
    inactivityHandler->Start();
}

void LetterTracingManager::OnUpdate() {
    inactivityHandler->Tick(The<Clock>().Delta());
    PathTracer::OnUpdate();
}

Ref<TraceLetter> LetterTracingManager::FindLetter(const std::string& letter) const {
    for (const Ref<TraceLetter>& one : letters)
        if (EqualIgnoringCase(one->Letter, letter)) return one;
    return {};
}

Ref<LetterButton> LetterTracingManager::FindButton(const std::string& letter) const {
    for (const Ref<LetterButton>& one : letterButtons)
        if (EqualIgnoringCase(one->Letter(), letter)) return one;
    return {};
}

void LetterTracingManager::SelectLetter(std::string letter) {
    const bool isRandom = !currentLetter || letter == anyLetter;
    if (letters.empty() || (!isRandom && !FindLetter(letter))) return;

    letterSelectSource.Cancel();
    sameLetter = currentLetter && EqualIgnoringCase(letter, currentLetter->Letter);
    if (!sameLetter) audioManager->ShapePicked(letter);
    if (isRandom) letter = letters[size_t(The<Random>().Whole(0, int(letters.size())))]->Letter;

    if (currentLetter) currentLetter->Object().SetActive(false);
    if (currentLetterButton) currentLetterButton->SetActive(false);
    currentLetter = FindLetter(letter);
    currentLetterButton = FindButton(letter);
    if (currentLetterButton) currentLetterButton->SetActive(true);

    activityEndEvent.emplace();
    activityEndEvent->Theme = Fenn::Analytic::ThemeViewEventExtension::Value(theme);
    activityEndEvent->Name = currentLetter->Letter;
    activityEndEvent->Random = isRandom;
    StartPaths(currentLetter);
}

Task<> LetterTracingManager::OnShapeCompletedSync() {
    signalBus->Fire(Fenn::Foundation::Signals::ActivityRoundCompletedSignal());
    Report();
    StopTutorial();
    inactivityHandler->Stop();
    currentLetter->RevealPayoff();
    letterSelectSource = CancellationSource({Lifetime()});
    co_await audioManager->ShapeCompletedVO(currentLetter->GetShapeIdentity(), letterSelectSource.Token());
    SelectLetter(currentLetter->Letter);
    inactivityHandler->Start();
}

Task<> LetterTracingManager::TriggerInactivityAudio() {
    StartTutorial();
    return sameLetter ? audioManager->PlayInactivity() : audioManager->PlayStartInactivity();
}

static Task<> Send(Ref<IAnalyticServiceFactory> factory, LettersEndEvent record) {
    const auto service = co_await factory->GetService();
    service->LogEvent(record);
}

void LetterTracingManager::Report() {
    if (!activityEndEvent) return;
    activityEndEvent->Attempts = TraceAttempts;
    activityEndEvent->Successes = SuccessfulTraceAttempts;
    Ignore(Send(analyticServiceFactory, *activityEndEvent));
}

void LetterTracingManager::OnDisable() {
    letterSelectSource.Cancel();
    Report();
}

}  // namespace Varrow::Tindle::Tracing::Letter
