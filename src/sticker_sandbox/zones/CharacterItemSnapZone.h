#pragma once

#include "sticker_sandbox/zones/SnapZones.h"

namespace Varrow::Tindle {

// Where a character wears something: one item at a time, which drops when it is given another. The item
// itself lies there unseen, to be pulled off again; what shows is a picture of the character's own.
class CharacterItemSnapZone : public Fenn::Sandbox::Zones::SnapToZone {
public:
    // The picture of one item.
    class Attachment {
    public:
        const std::shared_ptr<Fenn::Sandbox::Stickers::StickerData>& Data() const { return data; }
        const Ref<SceneObject>& VisualToEnable() const { return visualToEnable; }

    private:
        std::shared_ptr<Fenn::Sandbox::Stickers::StickerData> data;
        Ref<SceneObject> visualToEnable;

        BOOST_DESCRIBE_CLASS(Attachment, (), (), (), (data, visualToEnable))
    };

    void OnEnable() override;

protected:
    using ZoneSlot = Fenn::Sandbox::Zones::ZoneSlot;
    using Sticker = Fenn::Sandbox::Stickers::Sticker;

    bool IsOpen(const ZoneSlot& slot) const override { return !HasInvalidData(slot); }  // its item makes room
    void SnapSticker(Arrival arrival) override;
    void Take(ZoneSlot& slot, Sticker::Snap snap) override;
    void SnapComplete(ZoneSlot& slot) override;
    void ClearSlot(ZoneSlot& slot, Sticker& sticker) override;

private:
    Vector3 DropPlace() const;
    void DropAll();
    void Wear(Sticker& sticker);
    static void SetStickerState(const Sticker& sticker, bool visible);

    std::vector<Attachment> attachments;
    Vector3 initialStickerScale;  // of the item, before it was put on

    BOOST_DESCRIBE_CLASS(CharacterItemSnapZone, (SnapToZone), (), (), (attachments))
};

}  // namespace Varrow::Tindle
