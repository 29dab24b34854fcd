#pragma once

#include "sticker_sandbox/zones/SandboxZone.h"

namespace Fenn::Sandbox::Zones {

class MultiShelf;

// Lets a sticker come down onto its top, wherever the child lets it go above. What was put there last lies in
// front.
class Shelf : public SandboxZone {
public:
    void Init(MultiShelf& owner);  // one that was made at run time
    const Ref<Collider>& ObjectCollider() const { return objectCollider; }

    void OnWake() override;
    void OnStart() override;

protected:
    void ActivateOnSticker() override;
    void ProcessStickerEnter(Collider& other) override;
    bool CheckInteractable() const override;
    void OnStickerInteracted(Sticker& sticker) override;
    void OnStickerDespawned(Sticker& sticker) override;

private:
    float TopY() const { return objectCollider->Bounds().Max().y; }
    float GetPlacementHeight(float x) const;
    void LandedOnShelf(const Ref<Sticker>& sticker);
    void SortShelf();
    void Place(SortingGroup& item, int order) const;
    void Forget(const Sticker& sticker);
    Routine GetItemsOnShelf();

    float topRaycastOffset = 0.1f;  // units above its top, from where the surface is looked for
    float detectionHeight = 0.5f;   // units above its top, in which the scene may have put something
    int sortingOrder = 0;           // of what lies in front
    std::string sortingLayerName;   // empty: they keep their own

    std::vector<Ref<SortingGroup>> onShelf;  // the oldest first
    Ref<MultiShelf> multiShelf;

    BOOST_DESCRIBE_CLASS(Shelf, (SandboxZone), (), (),
                         (topRaycastOffset, detectionHeight, sortingOrder, sortingLayerName))
};

// Makes a shelf of each of its children with a polygon collider. No pile may reach from one into the next.
class MultiShelf : public Behaviour {
public:
    const Stickers::StickerKinds& InteractsWith() const { return interactsWith; }
    int SortingOrder() const { return sortingOrder; }
    bool StickerOverlapsShelf(const Shelf& shelf, const Sticker& sticker) const;

    void OnStart() override;

private:
    Stickers::StickerKinds interactsWith;
    int sortingOrder = 0;
    std::vector<Ref<Shelf>> shelves;

    BOOST_DESCRIBE_CLASS(MultiShelf, (Behaviour), (), (), (interactsWith, sortingOrder))
};

}  // namespace Fenn::Sandbox::Zones

namespace Fenn::Sandbox {

// Takes only what fits between its ends.
class BoundedShelf : public Zones::Shelf {
protected:
    void ActivateOnSticker() override;

private:
    BOOST_DESCRIBE_CLASS(BoundedShelf, (Zones::Shelf), (), (), ())
};

}  // namespace Fenn::Sandbox
