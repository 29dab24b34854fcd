/*
 * Loads the localised prompts at the start and begins the inactivity count afterwards, so that no
 * prompt falls due before loading has ended.
 */
#include "presentation/audio_manager/LocalisedInactivityAudioPlayer.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Fenn::AudioManager::LocalisedInactivityAudioPlayer)

namespace Fenn::AudioManager {

void LocalisedInactivityAudioPlayer::OnStart() {
    CheckManager();
    Detach(LoadPrompts());
}

Task<> LocalisedInactivityAudioPlayer::LoadPrompts() {
    // A cancelled load throws here, and the count does not begin.
    co_await LoadLines(*this, Lifetime());
    CountAnew();
}

}  // namespace Fenn::AudioManager
