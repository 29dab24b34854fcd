#include "activity_framework/drag_n_drop/DragNDropController.h"
#include "activity_framework/drag_n_drop/ScreenEdgeDragger.h"
#include "activity_framework/factories/SpawnFactoryItemsContainer.h"
#include "engines/sandbox_template/SandboxDataConfig.h"
#include "engines/sandbox_template/StickersPool.h"
#include "presentation/camera/CameraDragMovement.h"

namespace Olm_Core::Templates::Sandbox {

using namespace Base::DragNDrop;
using namespace EnvCore::CameraControl;

// While a sticker is held, the view moves only when that is held at an edge of the screen.
class SandboxController : public Behaviour {
    void OnEnable() override {
        HearWhileEnabled(_dragNDropController->DragStarted(), &SandboxController::OnDragStarted);
        HearWhileEnabled(_dragNDropController->DragFinished(), &SandboxController::OnDragEnded);
        HearWhileEnabled(_screenEdgeDragger->EdgeDragging(), &SandboxController::OnEdgeDragging);
    }

    void SetHolding(bool isHolding) {
        _cameraDragMovement->ActivateMovement(!isHolding);
        _screenEdgeDragger->ActivateScreenEdgeMovement(isHolding);
    }

    void OnDragStarted(const Ref<IDraggable>&) { SetHolding(true); }
    void OnDragEnded(const Ref<IDraggable>&) { Detach(LetViewGo()); }

    Task<> LetViewGo() {
        co_await NextFrame(Lifetime());
        if (!_dragNDropController->IsDragging()) SetHolding(false);
    }

    void OnEdgeDragging(Vector2 edgeSide, const SwipeInput& swipeInput) {
        if (edgeSide.x == 0) return;
        const Vector3 here = _cameraController->Camera()->Place().Position();
        const Vector3 ahead = here + Vector3(edgeSide.x * _sandboxDataConfig->EdgeDragSpeed(), 0, 0);
        _cameraController->MoveCamera(_cameraBounds->GetBoundedPosition(ahead));
        _dragNDropController->ManualDrag(swipeInput);  // the sticker stays under the finger
    }

    Service<DragNDropController> _dragNDropController;
    Service<ScreenEdgeDragger> _screenEdgeDragger;
    Service<CameraDragMovement> _cameraDragMovement;
    Service<ICameraController> _cameraController;
    Service<SandboxDataConfig> _sandboxDataConfig;
    Service<CameraBounds> _cameraBounds;

    BOOST_DESCRIBE_CLASS(SandboxController, (Behaviour), (), (),
                         (_dragNDropController, _screenEdgeDragger, _cameraDragMovement, _cameraController,
                          _sandboxDataConfig, _cameraBounds))
};

class SandboxInstaller : public Installer {
    void InstallBindings(Container& container) override {
        container.Bind<ScreenEdgeDragger>().Instance(_screenEdgeDragger);
        container.Bind<SandboxDataConfig, SandboxDataConfig, IWorldBounds>().Instance(_sandboxDataConfig);
        container.Bind<CameraDragMovement>().Instance(_cameraDragMovement);
        container.Bind<Base::Factories::SpawnItemFactory>().Instance(_spawnItemFactory);
        container.Bind<Base::Factories::SpawnFactoryItemsContainer>().Instance(_spawnFactoryItemsContainer);
        container.Bind<StickersPool>().Instance(_stickersPool);
        container.Bind<CameraBounds>();
    }

    Ref<SandboxDataConfig> _sandboxDataConfig;
    Ref<ScreenEdgeDragger> _screenEdgeDragger;
    Ref<CameraDragMovement> _cameraDragMovement;
    Ref<Base::Factories::SpawnItemFactory> _spawnItemFactory;
    Ref<Base::Factories::SpawnFactoryItemsContainer> _spawnFactoryItemsContainer;
    Ref<StickersPool> _stickersPool;

    BOOST_DESCRIBE_CLASS(SandboxInstaller, (Installer), (), (),
                         (_sandboxDataConfig, _screenEdgeDragger, _cameraDragMovement, _spawnItemFactory,
                          _spawnFactoryItemsContainer, _stickersPool))
};

class PagesProvider : public Behaviour {
public:
    const std::vector<Ref<Transform>>& Pages() const { return _pages; }

private:
    std::vector<Ref<Transform>> _pages;

    BOOST_DESCRIBE_CLASS(PagesProvider, (Behaviour), (), (), (_pages))
};

PLATFORM_REGISTER(SandboxDataConfig, SandboxController, SandboxInstaller, PagesProvider)

}  // namespace Olm_Core::Templates::Sandbox
