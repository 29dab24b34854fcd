#pragma once

#include "platform/ui/Button.h"
#include "sticker_sandbox/camera/CameraController.h"

namespace Fenn::Sandbox::Camera {

// An arrow at either side of the screen that moves the view by one segment.
class NavigationArrows : public Behaviour {
public:
    void NavigateLeft() { OnNavigate(-1); }
    void NavigateRight() { OnNavigate(1); }
    void OnNavigate(int direction);

    // At the end of the way, true.
    void ToggleLeftNavigation(bool disable);
    void ToggleRightNavigation(bool disable);

    void OnEnable() override { Subscribe(); }

protected:
    void Subscribe();
    virtual void Toggle(Button& arrow, bool disable) = 0;

    OptionalService<CameraController> cameraController;

private:
    Ref<Button> btnNavLeft;
    Ref<Button> btnNavRight;

    BOOST_DESCRIBE_CLASS(NavigationArrows, (Behaviour), (NavigateLeft, NavigateRight), (cameraController),
                         (btnNavLeft, btnNavRight))
};

// Hides the arrow that leads nowhere.
class SandboxNavigationController : public NavigationArrows {
public:
    void OnEnable() override;
    void OnDisable() override { disabling.Cancel(); }

private:
    Task<> LateSubscription(CancellationToken disabled);
    void Toggle(Button& arrow, bool disable) override { arrow.Object().SetActive(!disable); }

    CancellationSource disabling;

    BOOST_DESCRIBE_CLASS(SandboxNavigationController, (NavigationArrows), (), (), ())
};

}  // namespace Fenn::Sandbox::Camera

namespace Varrow::Tindle::UI::Navigation {

// Greys it out. In a scene whose view stands still its arrows do nothing.
class SceneNavigationController : public Fenn::Sandbox::Camera::NavigationArrows {
private:
    void Toggle(Button& arrow, bool disable) override { arrow.SetInteractable(!disable); }

    BOOST_DESCRIBE_CLASS(SceneNavigationController, (Fenn::Sandbox::Camera::NavigationArrows), (), (), ())
};

}  // namespace Varrow::Tindle::UI::Navigation
