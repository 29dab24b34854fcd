#include "presentation/input/InputReader.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::Input::InputReader)
PLATFORM_REGISTER(Olm_Core::EnvCore::Input::InputReader)

namespace Fenn::Input {

void InputReader::OnWake() {
    GestureReader::OnWake();
    EnableInput(true);
}

}  // namespace Fenn::Input

namespace Olm_Core::EnvCore::Input {

InputReader::InputReader() {
    maxTapDuration = 3;
    maxTapDrift = 30;
    slowTapDuration = 5;
    maxSwipeDuration = 31;
    minSwipeDistance = 13;
}

}  // namespace Olm_Core::EnvCore::Input
