#pragma once

#include "platform/drawing/ParticleSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "presentation/audio_manager/AudioManager.h"

// What the child sees of its task: what to collect, how much of it there is by now, and all of it in the end.
// Sprites are listed by the ids of their items.

namespace Fenn::EndlessRunner {

using Sprites = std::vector<std::shared_ptr<Sprite>>;

// Counts during the run: outlines that fill one after the other.
class EndlessRunnerItemsCollectedUI : public Behaviour {
public:
    void SetTargetItems(int amount, int itemID);
    void OnItemCollected(int itemNr);

    void OnWake() override;

private:
    Ref<Label> collectedItemsLabel;
    Sprites itemSprites;
    Sprites silhouetteSprites;
    std::vector<Ref<Image>> silhouettes;
    std::vector<Ref<Image>> items;  // each over the silhouette at the same place

    BOOST_DESCRIBE_CLASS(EndlessRunnerItemsCollectedUI, (Behaviour), (), (),
                         (collectedItemsLabel, itemSprites, silhouetteSprites, silhouettes, items))
};

// Shows before a round what is wanted, and then how many.
class EndlessRunnerItemsInstructionUI : public Behaviour {
public:
    void SetTarget(int amount, int itemID, CancellationToken token);

    void OnWake() override { Hide(); }

private:
    Task<> Show(int amount, int itemID, CancellationToken token);
    void Hide();

    Ref<Label> label;
    Ref<Image> item;
    Sprites itemSprites;
    Ref<SceneObject> view;
    float delayBeforeNumberShow = 0.25f;   // seconds
    float delayBeforeHidingPanel = 0.39f;  // seconds from there on
    float itemInitialScale = 0.3f;
    float itemEndScale = 2.3f;
    float itemScaleDuration = 0.3f;  // seconds
    float labelInitialScale = 0.3f;
    float labelEndScale = 1.3f;
    float labelScaleDuration = 0.3f;  // seconds

    BOOST_DESCRIBE_CLASS(EndlessRunnerItemsInstructionUI, (Behaviour), (), (),
                         (label, item, itemSprites, view, delayBeforeNumberShow, delayBeforeHidingPanel,
                          itemInitialScale, itemEndScale, itemScaleDuration, labelInitialScale, labelEndScale,
                          labelScaleDuration))
};

// Counts everything once more when the round is won, in a ring.
class EndlessRunnerItemsPayoffUI : public Behaviour {
public:
    void ShowPayoff(int amount, int itemID);

    void OnWake() override { Hide(); }

private:
    Task<> CountUp(int amount, int itemID);
    void ShowItem(int index, int amount, int itemID);
    void Hide();

    Ref<Label> label;
    std::vector<Ref<Image>> items;
    Sprites itemSprites;
    AudioManager::AudioClips sfx;
    Ref<SceneObject> view;
    Ref<ParticleSystem> payoffParticleSystem;
    float circleRadius = 280;              // units of the canvas
    float delayBeforeShowPayoff = 0.6f;    // seconds
    float delayBeforeItemCountUp = 0.2f;   // seconds
    float delayBetweenItems = 0.2f;        // seconds
    float delayBeforeHidingPayoff = 0.6f;  // seconds
    Service<AudioManager::AudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(EndlessRunnerItemsPayoffUI, (Behaviour), (), (),
                         (label, items, itemSprites, sfx, view, payoffParticleSystem, circleRadius,
                          delayBeforeShowPayoff, delayBeforeItemCountUp, delayBetweenItems,
                          delayBeforeHidingPayoff, audioManager))
};

}  // namespace Fenn::EndlessRunner
