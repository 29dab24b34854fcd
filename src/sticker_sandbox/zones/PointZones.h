#pragma once

#include "sticker_sandbox/zones/SandboxZone.h"

namespace Fenn::Sandbox {

// Has one place, and takes whichever fitting sticker comes to it once the finger is up.
class SnapToPointZone : public Zones::SandboxZone {
public:
    void OnWake() override;
    void OnStart() override;

protected:
    bool CheckInteractable() const override;
    void ProcessStickerEnter(Collider& other) override;
    void ProcessStickerStay(Collider& other) override;
    void ProcessStickerExit(Collider& other) override;
    void ActivateOnSticker() override;
    void OnStickerInteracted(Stickers::Sticker& sticker) override;
    void OnStickerDespawned(Stickers::Sticker& sticker) override;

private:
    void SnapZoneSticker();
    Routine SetSortingNextFrame();
    void Free();

    Ref<Transform> snapPoint;  // none: its own place
    int startingSortingOrder = 0;
    bool overrideSortingAfterSnap = false;
    std::string overrideLayer = "Main";
    int overrideSortOrder = 0;

    Ref<Stickers::Sticker> zoneSticker;  // the one that it deals with
    bool isZoneBusy = false;             // and that sits there

    BOOST_DESCRIBE_CLASS(SnapToPointZone, (SandboxZone), (), (),
                         (snapPoint, startingSortingOrder, overrideSortingAfterSnap, overrideLayer,
                          overrideSortOrder))
};

}  // namespace Fenn::Sandbox

namespace Fenn::Sandbox::Zones {

// Holds a sticker wherever the child lets it go.
class StickToPointZone : public SandboxZone {
public:
    void OnWake() override;
    void OnStart() override;

protected:
    void ActivateOnSticker() override;
    void OnStickerInteracted(Sticker& sticker) override;

private:
    int sortingOrder = 0;
    bool shouldPlayPlaced = false;
    bool activateOnAwake = false;  // also what the scene has put there

    BOOST_DESCRIBE_CLASS(StickToPointZone, (SandboxZone), (), (),
                         (sortingOrder, shouldPlayPlaced, activateOnAwake))
};

}  // namespace Fenn::Sandbox::Zones
