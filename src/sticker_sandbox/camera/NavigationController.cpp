#include "sticker_sandbox/camera/NavigationController.h"

PLATFORM_REGISTER(Fenn::Sandbox::Camera::NavigationArrows)
PLATFORM_REGISTER(Fenn::Sandbox::Camera::SandboxNavigationController)
PLATFORM_REGISTER(Varrow::Tindle::UI::Navigation::SceneNavigationController)

namespace Fenn::Sandbox::Camera {

void NavigationArrows::Subscribe() {
    if (cameraController) {
        CameraBounds& bounds = cameraController->GetBounds();
        HearWhileEnabled(bounds.LeftExtentReachedEvent(), &NavigationArrows::ToggleLeftNavigation);
        HearWhileEnabled(bounds.RightExtentReachedEvent(), &NavigationArrows::ToggleRightNavigation);
    }
    if (btnNavLeft) HearWhileEnabled(btnNavLeft->Clicked(), &NavigationArrows::NavigateLeft);
    if (btnNavRight) HearWhileEnabled(btnNavRight->Clicked(), &NavigationArrows::NavigateRight);
}

void NavigationArrows::OnNavigate(int direction) {
    if (cameraController) cameraController->MoveCamera(direction);
}

void NavigationArrows::ToggleLeftNavigation(bool disable) {
    if (btnNavLeft) Toggle(*btnNavLeft, disable);
}

void NavigationArrows::ToggleRightNavigation(bool disable) {
    if (btnNavRight) Toggle(*btnNavRight, disable);
}

void SandboxNavigationController::OnEnable() {
    if (cameraController) return Subscribe();
    disabling = {};
    Detach(LateSubscription(disabling.Token()));
}

Task<> SandboxNavigationController::LateSubscription(CancellationToken disabled) {
    while (!cameraController) co_await Delay(1, disabled);
    Subscribe();
}

}  // namespace Fenn::Sandbox::Camera
