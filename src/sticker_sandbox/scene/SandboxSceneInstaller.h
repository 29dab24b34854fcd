#pragma once

#include "sticker_sandbox/managers/StickerManager.h"
#include "sticker_sandbox/scene/SandboxTrayManager.h"

namespace Fenn::Sandbox {

// The services of a sandbox scene.
class SandboxSceneInstaller : public Installer {
public:
    void InstallBindings(Container& container) override;

private:
    Ref<Camera::CameraController> cameraController;
    std::shared_ptr<Template> stickerTemplate;
    Ref<Stickers::Managers::StickerManager> stickerManager;
    Ref<Stickers::Managers::StickerInput> stickerInput;
    Ref<StickerMovedListener> stickerMovedListener;
    Ref<Stickers::Managers::StickerPoolManager> stickerPoolManager;
    Ref<SandboxTrayManager> trayManager;
    Ref<AudioEvents::MusicEventManager> musicManager;
    Ref<SandboxAudioManager> audioManager;

    BOOST_DESCRIBE_CLASS(SandboxSceneInstaller, (Installer), (), (),
                         (cameraController, stickerTemplate, stickerManager, stickerInput,
                          stickerMovedListener, stickerPoolManager, trayManager, musicManager, audioManager))
};

}  // namespace Fenn::Sandbox
