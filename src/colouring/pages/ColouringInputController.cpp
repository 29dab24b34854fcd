#include "colouring/pages/ColouringInputController.h"

PLATFORM_REGISTER(Varrow::Tindle::ColouringInputController)

namespace Varrow::Tindle {

void ColouringInputController::OnWake() {
    Hear(inputReader->Pressed(), &ColouringInputController::OnPressed);
    Hear(inputReader->Dragged(), &ColouringInputController::OnDragged);
    Hear(inputReader->Released(), &ColouringInputController::OnReleased);
}

void ColouringInputController::OnPressed(const SwipeInput& input) {
    released.Raise(input);
    if (isBlocking) return;
    pressedInput = input;
    isHolding = true;
}

void ColouringInputController::OnDragged(const SwipeInput& input) {
    dragged.Raise(input);
    isHolding = false;
}

void ColouringInputController::OnReleased(const SwipeInput&) {
    if (std::exchange(isHolding, false)) pressedAndHold.Raise(pressedInput);
}

void ColouringInputController::BlockInput() {
    isBlocking = true;
    isHolding = false;
}

}  // namespace Varrow::Tindle
