#include "sticker_sandbox/scene/SandboxTrayManager.h"

#include "platform/pointer/Pointer.h"

PLATFORM_REGISTER(Fenn::Sandbox::SandboxTrayManager)

namespace Fenn::Sandbox {

void SandboxTrayManager::OnUpdate() {
    const platform::Press& press = The<Pointer>().Primary();
    if (press.WentDown() && IsPointerOverTray()) {
        isPointerOnTray = true;
        cameraController->ToggleMovement(false);
    }
    if (isPointerOnTray && press.WentUp()) UnblockCamera();
}

bool SandboxTrayManager::IsPointerOverTray() const {
    return trayRectTransform->Contains(The<Pointer>().Position());
}

void SandboxTrayManager::UnblockCamera() {
    isPointerOnTray = false;
    cameraController->ToggleMovement(true);
}

}  // namespace Fenn::Sandbox
