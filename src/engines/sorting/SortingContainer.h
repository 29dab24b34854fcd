#pragma once

#include "engines/sorting/SortingCount.h"
#include "engines/sorting/SortingItem.h"
#include "platform/motion/Sequence.h"

namespace Fenn::Sorting {

// Takes the things of one kind, and puts them into its slots in turn.
class SortingContainer : public Behaviour {
public:
    struct AnimationSettings {
        bool isStationary = false;  // stands there from the start
        float offScreenYPos = 0;    // where it comes from and goes to, in the world
        float animInDuration = 0;   // seconds
        Ease inEase = Ease::Unset;
        float animOutDuration = 0;
        Ease outEase = Ease::Unset;

        BOOST_DESCRIBE_CLASS(AnimationSettings, (),
                             (isStationary, offScreenYPos, animInDuration, inEase, animOutDuration, outEase),
                             (), ())
    };
    struct AnimationEvents {
        SceneEvent<> onAnimInStart;
        SceneEvent<> onAnimInComplete;  // never, when it is stationary
        SceneEvent<> onAnimOutStart;
        SceneEvent<> onAnimOutComplete;

        BOOST_DESCRIBE_CLASS(AnimationEvents, (),
                             (onAnimInStart, onAnimInComplete, onAnimOutStart, onAnimOutComplete), (), ())
    };
    struct GeneralEvents {
        SceneEvent<int> onItemAdded;  // with the new count

        BOOST_DESCRIBE_CLASS(GeneralEvents, (), (onItemAdded), (), ())
    };

    void OnWake() override;
    void OnStart() override { AnimateIn(); }

    void AddItem(SortingItem& item);
    void AnimateIn();
    void AnimateOut();

    int32_t ID = 0;                // the kind that it takes
    int32_t maxNumberOfItems = 0;  // what fills it
    int32_t Count = 0;

private:
    void RevealSlot(const SceneObject& slot, SceneObject& draggedItem) const;
    void MoveTo(float height, float seconds, Ease ease, const SceneEvent<>& arrived);
    void SetHeight(float height);

    Ref<SceneObject> slotParent;  // its children are the slots
    Ref<SceneObject> itemParent;
    Ref<SortingCount> sortingCount;  // or none
    bool revealSlotContent = false;  // shows what a slot holds, in place of the thing dropped there
    AnimationSettings animationSettings;
    AnimationEvents animationEvents;
    GeneralEvents generalEvents;

    std::vector<Ref<SceneObject>> slots;
    size_t nextSlotIndex = 0;
    float originalYPos = 0;
    Tween sequence;

    BOOST_DESCRIBE_CLASS(SortingContainer, (Behaviour), (AnimateIn, AnimateOut, ID, maxNumberOfItems), (),
                         (slotParent, itemParent, sortingCount, revealSlotContent, animationSettings,
                          animationEvents, generalEvents))
};

}  // namespace Fenn::Sorting
