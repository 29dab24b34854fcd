/*
 * Plays the clip of the state that is being switched to and then flips the state; without a
 * manager, neither happens.
 */
#include "presentation/audio_manager/ToggleSoundPlayer.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::ToggleSoundPlayer)

namespace Varrow::Tindle {

void ToggleSoundPlayer::ToggleSound() {
    if (!audioManager) return;
    audioManager->Play(isOn ? offClip : onClip, audioType, playbackType, volume);
    isOn = !isOn;
}

}  // namespace Varrow::Tindle
