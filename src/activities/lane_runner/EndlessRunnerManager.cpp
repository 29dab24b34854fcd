/*
 * Runs the activity as a chain of asynchronous steps. BeginNewRound draws the kinds, announces the
 * target and, after a delay, starts items, scenery and player together. Items that the player
 * meets go to OnItemCollectedAsync, and once enough are collected it awaits EndCurrentRound, which
 * stops the run, celebrates and begins the next round. These steps share isRunning and the counts,
 * so the order in which they are set matters.
 */
#include "activities/lane_runner/EndlessRunnerManager.h"

#include <numeric>

#include "core/app/ActivityRoundCompletedSignal.h"
#include "core/values/ListUtils.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerManager)

namespace Fenn::EndlessRunner {

void EndlessRunnerManager::OnEnable() {
    HearWhileEnabled(player->ItemCollected(), &EndlessRunnerManager::OnItemCollected);
}

void EndlessRunnerManager::OnStart() {
    if (CheckData()) Detach(Play(Lifetime()));
}

void EndlessRunnerManager::OnDestroy() {
    // Empty until a first round has been announced; before that there is nothing to send.
    if (runnerEndEvent) ReportEndEvent(*runnerEndEvent);
}

bool EndlessRunnerManager::CheckData() {
    const int rounds = int(roundData.rounds.size());
    if (rounds == 0 || itemManager->TemplateNumber() == 0) {
        Log::Error(fmt::format("{} has no rounds, or nothing to collect.", NameOf(this)));
        return false;
    }
    if (roundData.maxLevel < 0 || roundData.maxLevel >= rounds) {
        Log::Error(fmt::format("{} has no round {}: the last one is {}.", NameOf(this), roundData.maxLevel,
                               rounds - 1));
        // An index out of range falls back to the last round: 7 with four rounds becomes 3.
        roundData.maxLevel = rounds - 1;
    }
    if (itemManager->TemplateNumber() == 1)
        Log::Error(fmt::format("{} has a single thing to collect.", NameOf(this)));
    return true;
}

Task<> EndlessRunnerManager::Play(CancellationToken token) {
    co_await audioManager->Initialise(token);
    co_await audioManager->PlayIntroAudio(token);
    co_await BeginNewRound(token);
    loadingScreen->Hide();
}

// With five templates the ids 0 to 3 are shuffled; if that gives 2, 0, 3, 1 and three kinds are
// wanted, 2, 0, 3 remain and 2 is the one to collect.
std::vector<int> EndlessRunnerManager::DrawItems(int kinds) {
    // The last template is never drawn, unless it is the only one.
    std::vector<int> ids(std::max(itemManager->TemplateNumber() - 1, 1));
    std::iota(ids.begin(), ids.end(), 0);
    Utils::ListUtils::Shuffle(ids);
    // Keeps the target from repeating: if 2 was the last one, 2, 0, 3, 1 turns into 0, 3, 1, 2.
    // This comes before the cut, so the old target may drop out. A single id stays as it is.
    if (ids.front() == currentItemID) std::ranges::rotate(ids, ids.begin() + 1);
    ids.resize(std::min(ids.size(), size_t(kinds)));
    return ids;
}

Task<> EndlessRunnerManager::BeginNewRound(CancellationToken token) {
    // The level starts at -1, so the first call plays round 0.
    if (level < roundData.maxLevel) ++level;
    const Round& round = roundData.rounds[level];
    itemsToCollect = round.itemsToCollect;
    const std::vector<int> ids = DrawItems(round.nrDistractors + 1);
    currentItemID = ids.front();
    itemManager->Init(ids);

    token.ThrowIfCancelled();
    itemsCollectedUI->SetTargetItems(itemsToCollect, currentItemID);
    itemsInstructionUI->SetTarget(itemsToCollect, currentItemID, token);
    co_await audioManager->RoundStarted(currentItemID, itemsToCollect, token);
    runnerEvents.RoundStarted.Raise(currentItemID, itemsToCollect);
    itemsCollected = 0;
    runnerEndEvent = {.Theme = Analytic::ThemeViewEventExtension::Value(theme),
                      .Target = itemsToCollect,
                      .Item = currentItemID};

    co_await Delay(newRoundDelayinS, token);
    isRunning = true;
    itemManager->StartRound();
    levelProps->StartScroll();
    levelScroll->StartScroll();
    player->StartRunning();
}

void EndlessRunnerManager::OnItemCollected(EndlessRunnerItem& item) { Detach(OnItemCollectedAsync(&item)); }

Task<> EndlessRunnerManager::OnItemCollectedAsync(Ref<EndlessRunnerItem> item) {
    if (item->ID() != currentItemID) {
        audioManager->DistractorCollected();
        runnerEvents.DistractorCollected.Raise();
        itemManager->RemoveItem(*item);
        co_return;
    }
    // Fetched before the wait, so that the check after it needs nothing from this object, which
    // may be gone by then.
    const CancellationToken lifetime = Lifetime();
    player->PlayItemPickedUpAnim();
    // Counted before the flight, so that an item met meanwhile gets the next number.
    runnerEndEvent->Collected = ++itemsCollected;
    audioManager->ItemCollected(itemsCollected);
    runnerEvents.ItemCollected.Raise(itemsCollected);

    co_await item->PlayCollectionAnim();
    lifetime.ThrowIfCancelled();
    // Several items can fly at once. With a goal of 3 and items 2 and 3 in the air, the count is 3
    // when the first of them lands, and that one ends the round. The other leaves here, so the
    // round doesn't end twice.
    if (!isRunning) co_return;  // the round ended while it flew
    itemManager->RemoveItem(*item);
    itemsCollectedUI->OnItemCollected(itemsCollected);
    if (itemsCollected >= itemsToCollect) co_await EndCurrentRound();
}

Task<> EndlessRunnerManager::EndCurrentRound() {
    const CancellationToken lifetime = Lifetime();
    // Cleared before EndRound switches off items still in flight: that ends their waits, and they
    // then look at this flag.
    isRunning = false;
    signalBus->Fire<Foundation::Signals::ActivityRoundCompletedSignal>();
    player->StopRunning();
    player->PlayCelebrateAnim();
    itemManager->EndRound();
    levelProps->StopScroll();
    levelScroll->StopScroll();

    // Returns at once, so the ring is counted up while the audio below plays.
    itemsPayoffUI->ShowPayoff(itemsToCollect, currentItemID);
    co_await audioManager->RoundCompleted();
    lifetime.ThrowIfCancelled();
    runnerEvents.RoundCompleted.Raise();
    ReportEndEvent(*runnerEndEvent);
    co_await Delay(roundEndDelayinS, lifetime);
    // This comes back as soon as the new round runs, so the chain of awaits ends and doesn't grow
    // with the rounds.
    co_await BeginNewRound(lifetime);
}

void EndlessRunnerManager::ReportEndEvent(const Analytic::RunnerEndEvent& endEvent) {
    Detach(Analytic::SendEndEvent(analyticServiceFactory, endEvent));
}

}  // namespace Fenn::EndlessRunner
