/*
 * Drives the three panels of a round: the instruction before it, the count during it and the ring
 * after it. Instruction and ring run as detached coroutines of timed steps, so their callers don't
 * wait for them, and both bring in their pictures and labels through PopUp. Sprites are looked up
 * with at(), which throws for an id that has none.
 */
#include "activities/lane_runner/EndlessRunnerPanels.h"

#include <numbers>

#include "platform/motion/Tween.h"
#include "platform/tasks/Waits.h"

PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerItemsCollectedUI)
PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerItemsInstructionUI)
PLATFORM_REGISTER(Fenn::EndlessRunner::EndlessRunnerItemsPayoffUI)

namespace Fenn::EndlessRunner {

static void PopUp(const Component& shown, float from, float to, float seconds) {
    Transform& place = shown.Place();
    // A tween left from an earlier call would otherwise compete with the new one for the scale.
    KillTweens(place);
    shown.Object().SetActive(true);
    place.SetLocalScale({from, from, from});
    ScaleTo(place, {to, to, to}, {.seconds = seconds, .ease = Ease::OutBounce});
}

void EndlessRunnerItemsCollectedUI::OnWake() {
    collectedItemsLabel->SetText("");
    // The size of items bounds the loops over both lists, so there must be at least as many
    // silhouettes.
    for (size_t i = 0; i < items.size(); ++i) silhouettes[i]->Object().SetActive(false);
}

void EndlessRunnerItemsCollectedUI::SetTargetItems(int amount, int itemID) {
    for (size_t i = 0; i < items.size(); ++i) {
        silhouettes[i]->Object().SetActive(int(i) < amount);
        silhouettes[i]->SetSprite(silhouetteSprites.at(itemID));
        items[i]->SetSprite(itemSprites.at(itemID));
    }
    // Sets the label to 0 and hides the filled pictures of the round before.
    OnItemCollected(0);
}

void EndlessRunnerItemsCollectedUI::OnItemCollected(int itemNr) {
    collectedItemsLabel->SetText(std::to_string(itemNr));
    // Sets all pictures anew rather than adding one: for 2, the first two are on and the rest off,
    // so a call may skip numbers.
    for (size_t i = 0; i < items.size(); ++i) items[i]->Object().SetActive(int(i) < itemNr);
}

void EndlessRunnerItemsInstructionUI::SetTarget(int amount, int itemID, CancellationToken token) {
    Detach(Show(amount, itemID, std::move(token)));
}

Task<> EndlessRunnerItemsInstructionUI::Show(int amount, int itemID, CancellationToken token) {
    view->SetActive(true);
    item->SetSprite(itemSprites.at(itemID));
    label->SetText(std::to_string(amount));
    PopUp(*item, itemInitialScale, itemEndScale, itemScaleDuration);
    // By default the picture stands alone for 0.25 seconds, and the panel closes 0.39 seconds
    // after the number appears, 0.64 in all.
    co_await Delay(delayBeforeNumberShow, token);
    PopUp(*label, labelInitialScale, labelEndScale, labelScaleDuration);
    co_await Delay(delayBeforeHidingPanel, token);
    Hide();
}

void EndlessRunnerItemsInstructionUI::Hide() {
    view->SetActive(false);
    item->Object().SetActive(false);
    // Switched off by itself as well as with the view, or the old number would show as soon as the
    // view opens again.
    label->Object().SetActive(false);
}

void EndlessRunnerItemsPayoffUI::ShowPayoff(int amount, int itemID) { Detach(CountUp(amount, itemID)); }

// With the default delays, five items take 0.6 + 0.2 + 5 * 0.2 + 0.6 = 2.4 seconds.
Task<> EndlessRunnerItemsPayoffUI::CountUp(int amount, int itemID) {
    const CancellationToken lifetime = Lifetime();
    co_await Delay(delayBeforeShowPayoff, lifetime);
    if (payoffParticleSystem) payoffParticleSystem->Play();
    view->SetActive(true);
    label->SetText("");
    PopUp(*label, 0.3f, 1.3f, 0.3f);
    co_await Delay(delayBeforeItemCountUp, lifetime);
    for (int i = 0; i < amount; ++i) {
        ShowItem(i, amount, itemID);
        co_await Delay(delayBetweenItems, lifetime);
    }
    co_await Delay(delayBeforeHidingPayoff, lifetime);
    Hide();
}

// Clockwise from the right.
void EndlessRunnerItemsPayoffUI::ShowItem(int index, int amount, int itemID) {
    label->SetText(std::to_string(index + 1));
    audioManager->PlayRandom(sfx, AudioManager::AudioManager::AudioType::SFX,
                             AudioManager::AudioManager::PlaybackType::ONESHOT);
    // The ring needs an image for each item of the round; at() throws when there are too few.
    Image& item = *items.at(index);
    item.SetSprite(itemSprites.at(itemID));
    PopUp(item, 0.3f, 1.3f, 0.3f);
    // The circle is shared out evenly: of four items, index 1 gets a quarter turn and, with the
    // default radius, lands at about (0, -280). The minus before the sine is what makes the ring
    // run clockwise.
    const float angle = 2 * std::numbers::pi_v<float> * float(index) / float(amount);
    item.Place().SetLocalPosition({circleRadius * std::cos(angle), -circleRadius * std::sin(angle), 0});
}

void EndlessRunnerItemsPayoffUI::Hide() {
    view->SetActive(false);
    label->Object().SetActive(false);
    for (const auto& item : items) item->Object().SetActive(false);
}

}  // namespace Fenn::EndlessRunner
