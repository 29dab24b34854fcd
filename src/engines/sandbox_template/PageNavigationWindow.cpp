#include "platform/ui/Button.h"
#include "presentation/camera/CameraBounds.h"
#include "presentation/windows/Window.h"

namespace Olm_Core::Templates::Sandbox {

using namespace EnvCore::CameraControl;

// Two buttons that move the view by a part of the scene, each as long as there is more on its side.
class PageNavigationWindow : public Olm_Core::UI::Window {
public:
    void MoveLeft() { Move(-_segmentMoveAmount); }
    void MoveRight() { Move(_segmentMoveAmount); }

private:
    void OnCreate() override {
        Hear(_leftButton->Clicked(), &PageNavigationWindow::MoveLeft);
        Hear(_rightButton->Clicked(), &PageNavigationWindow::MoveRight);
    }
    void OnOpen() override {
        _segmentMoveAmount = (std::abs(_cameraBounds->Left()) + std::abs(_cameraBounds->Right())) / 2;
    }

    void OnUpdate() override {
        const float x = View().x;
        _leftButton->Object().SetActive(x - _edgeThreshold > _cameraBounds->Left());
        _rightButton->Object().SetActive(x + _edgeThreshold < _cameraBounds->Right());
    }

    Vector3 View() { return _cameraController->Camera()->Place().Position(); }
    void Move(float way) {
        _cameraController->MoveCamera(_cameraBounds->GetBoundedPosition(View() + Vector3(way, 0, 0)));
    }

    Ref<Button> _leftButton;
    Ref<Button> _rightButton;
    float _edgeThreshold = 0.5f;  // units
    Service<ICameraController> _cameraController;
    Service<CameraBounds> _cameraBounds;
    float _segmentMoveAmount = 0;  // units

    BOOST_DESCRIBE_CLASS(PageNavigationWindow, (Olm_Core::UI::Window), (MoveLeft, MoveRight), (),
                         (_leftButton, _rightButton, _edgeThreshold, _cameraController, _cameraBounds))
};

PLATFORM_REGISTER(PageNavigationWindow)

}  // namespace Olm_Core::Templates::Sandbox
