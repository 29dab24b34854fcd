#include "presentation/audio_manager/ToggleSoundPlayer.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(Varrow::Tindle::ToggleSoundPlayer)

namespace Varrow::Tindle {

void Mark(Marks<ToggleSoundPlayer>& marks) { marks(&ToggleSoundPlayer::audioManager).InjectedIfThere(); }

void ToggleSoundPlayer::ToggleSound() {
    if (!audioManager) return;
    audioManager->Play(isOn ? offClip : onClip, audioType, playbackType, volume);
    isOn = !isOn;
}

}  // namespace Varrow::Tindle
