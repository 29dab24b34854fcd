#include "presentation/audio_manager/MusicEventListener.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::Sandbox::MusicEventListener)

namespace Varrow::Tindle::Sandbox {

void Mark(Marks<MusicEventListener>& marks) { marks(&MusicEventListener::Constructor).InjectionMethod(); }

void MusicEventListener::Constructor(Ref<Fenn::AudioEvents::MusicEventManager> manager) {
    musicManager = manager;
    lastEvent = manager->LastEvent();
}

void MusicEventListener::OnEnable() {
    if (musicManager)
        musicManager->EventTriggered().Add(this, &MusicEventListener::OnAudioEventEventTriggered);
}

void MusicEventListener::OnDisable() {
    if (musicManager)
        musicManager->EventTriggered().Remove(this, &MusicEventListener::OnAudioEventEventTriggered);
}

}  // namespace Varrow::Tindle::Sandbox
