#include "presentation/audio_manager/LocalisedInactivityAudioPlayer.h"

#include "platform/description/Register.h"
#include "presentation/audio_manager/LocalisedVOLoader.h"

PLATFORM_REGISTER(Fenn::AudioManager::LocalisedInactivityAudioPlayer)

namespace Fenn::AudioManager {

void LocalisedInactivityAudioPlayer::OnStart() {
    CheckManager();
    Detach(LoadPrompts());
}

Task<> LocalisedInactivityAudioPlayer::LoadPrompts() {
    inactivityAudioClips = co_await LocalisedVOLoader::LoadAudioFilesAsync(inactivityClips, Lifetime());
    CountAnew();
}

}  // namespace Fenn::AudioManager
