/*
 * Ties a listener to the music event manager. Constructor hands over the manager and has to run
 * before the enabling that should subscribe, since without a manager OnEnable subscribes to
 * nothing.
 */
#include "presentation/audio_manager/MusicEventListener.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::Sandbox::MusicEventListener)

namespace Varrow::Tindle::Sandbox {

void MusicEventListener::Constructor(Service<Fenn::AudioEvents::MusicEventManager> manager) {
    musicManager = manager;
    lastEvent = manager->LastEvent();
}

void MusicEventListener::OnEnable() {
    if (musicManager)
        HearWhileEnabled(musicManager->EventTriggered(), &MusicEventListener::OnAudioEventEventTriggered);
}

}  // namespace Varrow::Tindle::Sandbox
