#pragma once

#include "sticker_sandbox/managers/StickerManager.h"
#include "sticker_sandbox/zones/InteractsWithSticker.h"
#include "sticker_sandbox/zones/ZoneAnimatorChanger.h"

namespace Fenn::Sandbox::Zones {

using Stickers::Sticker;
using Stickers::StickerData;

// A place that does something with the sticker that the child lets go there, or holds there for a while.
//
// All zones hear of a drag and its release in the order in which they were enabled. The first one that takes
// a sticker into its hold keeps it; those that only look at it all have their turn.
class SandboxZone : public Stickers::InteractsWithSticker {
public:
    void OnWake() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    virtual void ActivateOnSticker();  // once for each drag

    void OnStickerInteracted(Sticker& sticker) override;
    virtual void OnStickerReleased(Sticker& sticker);
    virtual void OnStickerDespawned(Sticker& sticker);  // it goes home, to come back as another
    bool HasInteractableStickers() const override;
    bool CheckInteractable() const override;
    void ProcessStickerEnter(Collider& other) override;
    void ProcessStickerStay(Collider& other) override;
    void ProcessStickerExit(Collider& other) override;

    bool LetIn(Collider& other);  // whether it is a sticker for this zone, and inside now

    // The finger is up. That of another hand does not count while this sticker is still held.
    bool WasReleased() const;

    bool FarFromZone() const { return lastInteracted && FarFromZone(*lastInteracted); }
    bool FarFromZone(const Sticker& sticker) const;
    std::vector<Ref<Sticker>> StickersInside() const;  // what the scene has put there

    // For a sticker's completion, which may come when the zone has gone.
    template <class Function>
    Sticker::InteractionComplete WhileAlive(Function function) {
        return [zone = Ref<SandboxZone>(this), function] {
            if (zone) function();
        };
    }

    bool interactWithEverything = false;
    bool onlyActivateOnRelease = false;
    float activateTime = 1.5f;        // seconds that a sticker is held in it
    float maxInteractDistance = 0;    // units from its collider; 0: any
    bool distanceFromBottom = false;  // measured from the sticker's foot, not from its middle
    bool interruptInteract = true;
    bool _ignoreInsideZoneCondition = false;
    SceneEvent<Ref<Sticker>> onZoneActivated;
    SceneEvent<Ref<Sticker>> onStickerRemoved;
    OptionalService<Input::InputReader> inputReader;
    OptionalService<Stickers::Managers::StickerManager> stickerManager;

    Ref<ZoneAnimatorChanger> animatorChanger;
    Ref<Sticker> insideZone;
    float activateCount = 0;  // seconds left
    bool hasActivated = false;
    bool recentlyReleased = false;  // since the last drag began

private:
    static Routine CheckShouldDrop(Ref<Sticker> sticker);

    BOOST_DESCRIBE_CLASS(SandboxZone, (InteractsWithSticker), (),
                         (interactWithEverything, onlyActivateOnRelease, activateTime, maxInteractDistance,
                          distanceFromBottom, interruptInteract, _ignoreInsideZoneCondition, onZoneActivated,
                          onStickerRemoved, inputReader, stickerManager),
                         ())
};

}  // namespace Fenn::Sandbox::Zones
