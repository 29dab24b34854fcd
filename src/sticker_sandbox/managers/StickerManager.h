#pragma once

#include "presentation/widgets/TrayManager.h"
#include "sticker_sandbox/managers/SandboxGameManager.h"
#include "sticker_sandbox/managers/StickerInput.h"
#include "sticker_sandbox/managers/StickerLimits.h"

namespace Fenn::Sandbox::Stickers::Managers {

// Whether the child has placed a sticker, or the scene.
enum class UserAdded { No, Yes };

// Brings stickers into the scene, out of the tray or for those who spawn them, and takes them away again.
class StickerManager : public Behaviour {
public:
    using Kind = std::shared_ptr<StickerData>;

    // None when all of its kind are out.
    Ref<Sticker> SpawnSticker(const Kind& stickerData, Vector2 position, UserAdded userAdded);
    void ReleaseSticker(Ref<Sticker> sticker);

    // Gives a sticker what it needs for its life in this scene.
    void SetUp(Sticker& sticker, const Kind& stickerData);

    // Also by the copies that an endless tray has of its slots; none in an empty one.
    Kind GetStickerData(int index) const;
    const Ref<SceneObject>& StickersParent() const { return stickerParent; }

    Listeners<Sticker&> StickerDespawned() { return stickerPoolManager->StickerReleased(); }

    void OnEnable() override;
    void OnDisable() override { disabling.Cancel(); }

private:
    using SwipeInput = Input::Gestures::SwipeInput;

    Task<> LateSubscription(CancellationToken disabled);
    void Subscribe();
    void Init();
    Routine MakeTrayEndless();

    void OnDraggedOut(Vector2 slotPosition);
    void OnReleased(const SwipeInput& swipe);

    int maxStickers = 100;
    StickerKinds trayStickers;
    Ref<SceneObject> stickerParent;
    Ref<Collider> floor;
    Ref<SandboxGameManager> sandboxGameManager;
    OptionalService<Tray::TrayManager> trayManager;
    Service<StickerInput> stickerInput;
    Service<StickerPoolManager> stickerPoolManager;
    Service<Camera::CameraController> cameraController;
    OptionalService<Input::InputReader> inputReader;
    OptionalService<AudioEvents::MusicEventManager> musicEventManager;
    OptionalService<StickerMovedListener> stickerMovedListener;

    Ref<Sticker> lastSticker;  // pulled out by the present press
    int selectedIndex = -1;    // of the slot under it
    float floorTop = 0;        // heights of the floor's back and front
    float floorBottom = 0;
    std::unique_ptr<StickerLimits> limits;
    bool _inited = false;
    CancellationSource disabling;

    BOOST_DESCRIBE_CLASS(StickerManager, (Behaviour), (), (),
                         (maxStickers, trayStickers, stickerParent, floor, sandboxGameManager, trayManager,
                          stickerInput, stickerPoolManager, cameraController, inputReader, musicEventManager,
                          stickerMovedListener))
};

}  // namespace Fenn::Sandbox::Stickers::Managers
