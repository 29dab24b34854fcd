#include "presentation/widgets/TraySlot.h"

#include <algorithm>

#include "platform/description/Register.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(Fenn::Tray::TraySlot)

namespace Fenn::Tray {

void TraySlot::Initialize(int32_t newIndex, std::shared_ptr<Sprite> sprite) {
    index = newIndex;
    if (sprite) visual->SetSprite(std::move(sprite));
}

void TraySlot::OnWake() {
    for (const auto& effect : Object().FindAllBelow<ITraySlotEffect>(Inactive::Included)) {
        const std::vector<TraySlotEffectType> types = effect->AppliedOn();
        const auto applies = [&](TraySlotEffectType type) {
            return std::ranges::find(types, type) != types.end();
        };
        if (applies(TraySlotEffectType::Tapped)) tappedModifiers.push_back(effect);
        if (applies(TraySlotEffectType::Dragged)) draggedModifiers.push_back(effect);
    }
}

void TraySlot::OnTapped() {
    for (const auto& effect : tappedModifiers) effect->Activate();
}

void TraySlot::OnDragged() {
    for (const auto& effect : draggedModifiers) effect->Activate();
}

void TraySlot::DeactivateModifiers() {
    for (const Effects& effects : {tappedModifiers, draggedModifiers})
        for (const auto& effect : effects) effect->Deactivate();
}

void TraySlot::OnPointerDown(PointerEvent&) {
    const uint64_t frame = The<Clock>().Frame();
    if (std::exchange(pressedInFrame, frame) != frame) tapped.Raise(index);
}

}  // namespace Fenn::Tray
