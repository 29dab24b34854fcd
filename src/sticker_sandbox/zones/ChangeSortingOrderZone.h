#pragma once

#include "platform/physics/Contacts.h"
#include "sticker_sandbox/stickers/Sticker.h"

namespace Varrow::Tindle {

// Behind the fence or in front of it: gives the stickers inside an order of their own, again and again
// whenever something else changes it. Where zones overlap, one can give others the last word.
class ChangeSortingOrderZone : public Behaviour, public TriggerListener {
public:
    using Sticker = Fenn::Sandbox::Stickers::Sticker;
    using StickerData = Fenn::Sandbox::Stickers::StickerData;

    bool IsValid(const Ref<Sticker>& sticker) const;

    void OnWake() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void OnReleased(Sticker& sticker);
    void UpdateSortingFor(Sticker& sticker, const ChangeSortingOrderZone& source);

    bool changeAll = false;
    bool applyInstantly = false;                                 // also as a sticker comes and goes
    std::vector<std::shared_ptr<StickerData>> stickersToChange;  // in any case
    std::vector<std::shared_ptr<StickerData>> stickersToIgnore;  // of all
    std::vector<Ref<ChangeSortingOrderZone>> prioritizeZones;
    std::string sortingLayer;  // empty: the sticker keeps its own
    int32_t sortingOrder = 0;

    std::vector<Ref<Sticker>> _stickers;  // inside
    bool isApplying = false;

    BOOST_DESCRIBE_CLASS(ChangeSortingOrderZone, (Behaviour), (), (),
                         (changeAll, applyInstantly, stickersToChange, stickersToIgnore, prioritizeZones,
                          sortingLayer, sortingOrder))
};

}  // namespace Varrow::Tindle
