/*
 * Keeps piles as links in two directions: stickerBelow points down, while the sticker above is
 * found among the scene children of the lower one's stack parent. CanStack() gathers candidates
 * and CancelStack() drops them. DoStack() then picks the nearest, empties the list and sets both
 * links, and Unstack() undoes them. StackPoint() and the check for forbidden places read
 * stickerBelow, so it must be set before they are called.
 */
#include "sticker_sandbox/stickers/StickerStacking.h"

#include "platform/physics/Physics.h"
#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox::Stickers::Components {

StickerStacking::StickerStacking(Sticker& sticker, Ref<SceneObject> stickerParent, LayerMask invalidStacks)
    : sticker(&sticker), stickerParent(stickerParent), invalidStacks(invalidStacks) {
    const SceneObject* const picture = sticker.Object().Parent();
    if (stickerParent && picture && stickerParent != picture && picture->Parent())
        stickerBelow = picture->Parent()->Find<Sticker>();  // the scene has put it there
}

// Takes any sticker, so a walk up the pile also passes those that have no stacking of their own.
// Children about to be destroyed are skipped.
static Ref<Sticker> FindAbove(const Sticker& sticker) {
    if (!sticker.StackParent()) return {};
    for (const auto& child : sticker.StackParent()->Object().Children())
        if (const auto above = child->IsGoing() ? nullptr : child->Find<Sticker>()) return above;
    return {};
}

Ref<Sticker> StickerStacking::StickerAbove() const { return FindAbove(*sticker); }

Sticker& StickerStacking::StackBottom() {
    if (!stickerBelow) return *sticker;
    return stickerBelow->Stacking() ? stickerBelow->Stacking()->StackBottom() : *stickerBelow;
}

// Needs a sticker below, and does not check for one.
Vector2 StickerStacking::StackPoint() const {
    const Box below = stickerBelow->Bounds();
    return {below.centre.x, below.Max().y};
}

bool StickerStacking::CanStack(const Collider& other) {
    const Ref<Sticker> found = StickerOf(other);
    return found && CanStack(*found);
}

bool StickerStacking::CanStack(Sticker& other) {
    // A known candidate is accepted again without repeating the checks.
    if (std::ranges::find(potentialStacks, &other) != potentialStacks.end()) return true;
    // Standing on a sticker that it carries itself would close the pile into a loop. One that
    // already carries another is refused too, so a pile never branches.
    const bool isOfItsPile = other.Object().IsBelow(sticker->Object());
    if (isOfItsPile || !sticker->Data()->CanStandOn(other.Data().get()) || FindAbove(other)) return false;
    potentialStacks.emplace_back(&other);
    return true;
}

void StickerStacking::CancelStack(const Collider& other) {
    std::erase_if(potentialStacks, [&](const Ref<Sticker>& candidate) {
        // Candidates that no longer exist are swept out along the way.
        return !candidate || candidate->Collider().Get() == &other;
    });
}

// A single candidate is taken at any distance.
Ref<Sticker> StickerStacking::FindNearest() const {
    Ref<Sticker> nearest;
    float least = INFINITY;
    const Vector3 place = sticker->Place().Position();
    for (const Ref<Sticker>& candidate : potentialStacks) {
        // The candidate's foot must not be higher than this sticker's position: at height 1, one
        // with its foot at 1.5 is passed over.
        if (!candidate || !candidate->Object().IsActive() || place.y < candidate->Bounds().Min().y) continue;
        // Squares are enough for comparing: 2.25 beats 4 just as 1.5 beats 2.
        const float distance = (candidate->Place().Position() - place).SquaredLength();
        if (distance >= least) continue;
        nearest = candidate;
        least = distance;
    }
    return nearest;
}

bool StickerStacking::DoStack() {
    // Set before the check, which reads it through StackPoint() and StackBottom(). The parent
    // changes only after the check, so a refusal leaves the scene tree as it was.
    stickerBelow = FindNearest();
    potentialStacks.clear();
    if (!stickerBelow) return false;
    if (IntersectingStack()) {
        stickerBelow = nullptr;
        return false;
    }
    sticker->Object().SetParent(&stickerBelow->StackParent()->Object());
    return true;
}

// Tests circles from the landing point upwards, one for this sticker and one for each that it
// carries, with half the sticker's height as radius. A hit counts only if a zone holds the lowest
// sticker of the pile.
bool StickerStacking::IntersectingStack() {
    const float x = StackPoint().x;
    float y = StackPoint().y;
    for (Ref<Sticker> each = sticker; each;) {
        const float radius = each->Bounds().extents.y;
        if (!The<Physics>().HitsInCircle({x, y}, radius, invalidStacks).empty() && each->Stacking() &&
            each->Stacking()->StackBottom().HeldByZone())
            return true;
        each = FindAbove(*each);
        if (each) y = each->Bounds().Max().y + radius;
    }
    return false;
}

void StickerStacking::Unstack() {
    if (!stickerBelow) return;
    stickerBelow = nullptr;
    potentialStacks.clear();
    if (stickerParent) sticker->Object().SetParent(stickerParent.Get());
}

void StickerStacking::StackSelected(bool selected) {
    for (Ref<Sticker> above = StickerAbove(); above; above = FindAbove(*above))
        selected ? above->StackSelected() : above->StackDeselected();
}

}  // namespace Fenn::Sandbox::Stickers::Components
