#include "engines/sorting/SortingContainer.h"

#include "platform/drawing/ParticleSystem.h"

PLATFORM_REGISTER(Fenn::Sorting::SortingContainer)

namespace Fenn::Sorting {

void SortingContainer::OnWake() {
    if (slotParent) slots.assign(slotParent->Children().begin(), slotParent->Children().end());
    originalYPos = Place().Position().y;
    if (!animationSettings.isStationary)
        SetHeight(animationSettings.offScreenYPos);  // not seen before it comes
}

void SortingContainer::SetHeight(float height) {
    const Vector3 place = Place().Position();
    Place().SetPosition({place.x, height, place.z});
}

void SortingContainer::MoveTo(float height, float seconds, Ease ease, const SceneEvent<>& arrived) {
    sequence.Kill();
    sequence = platform::MoveTo(Place(), Along::Y, height,
                                {.seconds = seconds, .ease = ease, .onEnd = [&arrived] { arrived.Raise(); }});
}

void SortingContainer::AnimateIn() {
    animationEvents.onAnimInStart.Raise();
    if (animationSettings.isStationary) return;
    SetHeight(animationSettings.offScreenYPos);
    MoveTo(originalYPos, animationSettings.animInDuration, animationSettings.inEase,
           animationEvents.onAnimInComplete);
}

void SortingContainer::AnimateOut() {
    animationEvents.onAnimOutStart.Raise();
    MoveTo(animationSettings.offScreenYPos, animationSettings.animOutDuration, animationSettings.outEase,
           animationEvents.onAnimOutComplete);
}

void SortingContainer::AddItem(SortingItem& item) {
    item.Object().SetParent(itemParent.Get());
    if (!slots.empty()) {
        const bool isWanted = item.TargetSlotIndex >= 0 && item.TargetSlotIndex < int(slots.size());
        const size_t index = isWanted ? size_t(item.TargetSlotIndex) : nextSlotIndex;
        if (!isWanted) nextSlotIndex = (nextSlotIndex + 1) % slots.size();
        item.Place().SetPosition(slots[index]->Place().Position());
        RevealSlot(*slots[index], item.Object());
    }
    ++Count;
    if (sortingCount) sortingCount->SetNr(Count);
    generalEvents.onItemAdded.Raise(Count);
}

void SortingContainer::RevealSlot(const SceneObject& slot, SceneObject& draggedItem) const {
    if (!revealSlotContent || slot.Children().empty()) return;
    draggedItem.SetActive(false);
    const auto contents = slot.Children();
    for (const auto& content : contents) {
        content->SetActive(true);
        if (const auto particles = content->FindBelow<ParticleSystem>()) particles->Play();
    }
}

}  // namespace Fenn::Sorting
