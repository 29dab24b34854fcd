#include "sticker_sandbox/scene/SandboxSceneInstaller.h"

PLATFORM_REGISTER(Fenn::Sandbox::SandboxSceneInstaller)

namespace Fenn::Sandbox {

using Stickers::Sticker;

template <class T, class Given>
static void Provide(Container& container, const Ref<Given>& part) {
    if (part) container.Bind<T>().Instance(Ref<T>(part));
}

void SandboxSceneInstaller::InstallBindings(Container& container) {
    Provide<Camera::CameraController>(container, cameraController);
    container.Bind<Sticker::Factory>().Instance(std::make_shared<Sticker::Factory>([this, &container] {
        return container.Copy(stickerTemplate->Root(), {.parent = &Object()})->Find<Sticker>();
    }));
    Provide<Stickers::Managers::StickerManager>(container, stickerManager);
    Provide<Stickers::Managers::StickerInput>(container, stickerInput);
    Provide<StickerMovedListener>(container, stickerMovedListener);
    Provide<Stickers::Managers::StickerPoolManager>(container, stickerPoolManager);
    Provide<Tray::TrayManager>(container, trayManager);
    Provide<AudioEvents::MusicEventManager>(container, musicManager);
    Provide<SandboxAudioManager>(container, audioManager);
}

}  // namespace Fenn::Sandbox
