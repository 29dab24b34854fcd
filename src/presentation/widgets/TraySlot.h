#pragma once

#include <vector>

#include "core/app/ITouchable.h"
#include "platform/ui/Image.h"
#include "platform/ui/PointerEvents.h"

namespace Fenn::Tray {

enum class TraySlotEffectType : int32_t { Tapped = 0, Dragged = 1 };
BOOST_DESCRIBE_ENUM(TraySlotEffectType, Tapped, Dragged)

// Shows that a slot is selected, or that its picture is on its way out. It stands on the slot or below it.
class ITraySlotEffect {
public:
    virtual ~ITraySlotEffect() = default;
    virtual std::vector<TraySlotEffectType> AppliedOn() const = 0;
    virtual void Activate() = 0;
    virtual void Deactivate() = 0;
};

// A place in the tray that holds a picture.
class TraySlot : public Behaviour, public IPointerDown, public Foundation::ITouchable {
public:
    // Without a sprite it keeps the picture that it has.
    void Initialize(int32_t newIndex, std::shared_ptr<Sprite> sprite);

    // With its index, at a press; once a frame at most.
    Listeners<int32_t> Tapped() { return Listeners<int32_t>(tapped); }

    void OnTapped();
    void OnDragged();
    void DeactivateModifiers();

    void OnWake() override;
    void OnPointerDown(PointerEvent& event) override;
    bool Interactable() const override { return true; }

private:
    using Effects = std::vector<Ref<ITraySlotEffect>>;

    Ref<Image> visual;
    Effects tappedModifiers;
    Effects draggedModifiers;
    Signal<int32_t> tapped;
    uint64_t pressedInFrame = 0;
    int32_t index = -1;

    BOOST_DESCRIBE_CLASS(TraySlot, (Behaviour), (), (), (visual))
};

}  // namespace Fenn::Tray
