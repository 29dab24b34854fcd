/*
 * Runs the letter activity: after loading, a random letter is selected and greeted, and each
 * finished letter then begins again until a tap selects another. The start, the taps and the end
 * of a round all go through SelectLetter. It cancels the token of earlier speech, swaps the
 * current letter and the lit button, and starts the paths with a new end event.
 */
#include "activities/letters/LetterTracingManager.h"

PLATFORM_REGISTER(Varrow::Tindle::Tracing::Letter::LetterTracingManager)

namespace Varrow::Tindle::Tracing::Letter {

static const std::string anyLetter = "?";

void LetterTracingManager::OnStart() {
    Prepare(letters);
    CheckLetters();
    for (const Ref<LetterButton>& button : letterButtons)
        HearWhileEnabled(button->OnLetterTapped(), &LetterTracingManager::SelectLetter);
    ResetMask();
    Detach(Play());
}

// Only logs what does not match. A letter without a button can still be drawn at random, and Light
// then leaves no button lit.
void LetterTracingManager::CheckLetters() {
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

    // Made after SelectLetter, which cancels the source that it finds. A tap during the greeting
    // cancels this one.
    letterSelectSource = CancellationSource({Lifetime()});
    const CancellationToken token = letterSelectSource.Token();
    co_await audioManager->PlayRandomIntroClip(token);
    co_await audioManager->NameShape(currentLetter->Letter, token);
    co_await Delay(introPromptDelay, token);
    co_await audioManager->PlayRandomIntroPrompt(token);
    // SelectLetter leaves this out for the first letter, so that the idle prompts wait for the end
    // of the greeting.
    inactivityHandler->Start();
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

// By value, because "?" is overwritten with the letter that is drawn.
void LetterTracingManager::SelectLetter(std::string letter) {
    const bool isFirst = !currentLetter;  // and is named in the greeting
    const bool isRandom = isFirst || letter == anyLetter;
    // Returns before anything is cancelled, so an unknown letter leaves the running round alone.
    if (letters.empty() || (!isRandom && !FindLetter(letter))) return;

    letterSelectSource.Cancel();
    // Compared before the draw: a "?" that happens to draw the current letter again does not count
    // as the same letter.
    sameLetter = !isFirst && EqualIgnoringCase(letter, currentLetter->Letter);
    if (!isFirst && !sameLetter) audioManager->ShapePicked(letter);
    if (isRandom) letter = letters[size_t(The<Random>().Whole(0, int(letters.size())))]->Letter;
    if (isRandom && !isFirst) {
        letterSelectSource = CancellationSource({Lifetime()});
        Detach(audioManager->NameShape(letter, letterSelectSource.Token()));
    }

    if (currentLetter) currentLetter->Object().SetActive(false);
    currentLetter = FindLetter(letter);
    Light(FindButton(letter));

    activityEndEvent.emplace();
    activityEndEvent->Name = currentLetter->Letter;
    activityEndEvent->Random = isRandom;
    StartPaths(currentLetter);
    if (!isFirst) inactivityHandler->Start();
}

// Its page is opened. Where the same letter begins again, the child may have leafed on by now.
void LetterTracingManager::Light(Ref<LetterButton> button) {
    // LetterPages turns to a button's page whenever it is lit, so lighting the same one again
    // would undo the leafing.
    if (button == currentLetterButton) return;
    if (currentLetterButton) currentLetterButton->SetActive(false);
    currentLetterButton = button;
    if (currentLetterButton) currentLetterButton->SetActive(true);
}

Task<> LetterTracingManager::OnShapeCompletedSync() {
    EndRound();
    Report(*activityEndEvent);
    currentLetter->RevealPayoff();
    letterCompleted.Raise();
    // A fresh source, so that a tap during the praise can cancel it.
    letterSelectSource.Cancel();
    letterSelectSource = CancellationSource({Lifetime()});
    co_await audioManager->ShapeCompletedVO(currentLetter->GetShapeIdentity(), letterSelectSource.Token());
    // Passing the current letter sets sameLetter, which makes PlayInactivity choose the prompts
    // for a repeated letter.
    SelectLetter(currentLetter->Letter);
}

Task<> LetterTracingManager::PlayInactivity() {
    return sameLetter ? audioManager->PlayInactivity() : audioManager->PlayStartInactivity();
}

void LetterTracingManager::OnDisable() {
    letterSelectSource.Cancel();
    if (activityEndEvent) Report(*activityEndEvent);
}

}  // namespace Varrow::Tindle::Tracing::Letter
