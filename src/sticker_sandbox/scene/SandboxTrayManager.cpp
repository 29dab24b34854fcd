#include "sticker_sandbox/scene/SandboxTrayManager.h"

PLATFORM_REGISTER(Fenn::Sandbox::SandboxTrayManager)

namespace Fenn::Sandbox {

using Input::Gestures::SwipeInput;

void SandboxTrayManager::OnEnable() {
    TrayManager::OnEnable();
    HearWhileEnabled(inputReader->Pressed(), &SandboxTrayManager::OnPressed);
    HearWhileEnabled(inputReader->Released(), &SandboxTrayManager::OnReleased);
}

void SandboxTrayManager::OnPressed(const SwipeInput& press) {
    if (trayRectTransform->Contains(press.StartPosition)) {
        holdingFinger = press.InputId;
        cameraController->ToggleMovement(false);
    } else if (holdingFinger) {
        UnblockCamera();
    }
}

void SandboxTrayManager::OnReleased(const SwipeInput& swipe) {
    if (holdingFinger == swipe.InputId) UnblockCamera();
}

void SandboxTrayManager::UnblockCamera() {
    holdingFinger.reset();
    cameraController->ToggleMovement(true);
}

}  // namespace Fenn::Sandbox
