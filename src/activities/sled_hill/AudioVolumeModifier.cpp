#include "activities/sled_hill/AudioVolumeModifier.h"

PLATFORM_REGISTER(Varrow::Tindle::Audio::Components::AudioVolumeModifier)

namespace Varrow::Tindle::Audio::Components {

void AudioVolumeModifier::AssignTrackedProperty(ObservableValue<float>& value) {
    Dispose();
    if (!AudioSource) return;
    tracker = value.Watch(AudioSource.Get(), [range = *this](float x) {
        range.AudioSource->SetVolume(Remap(std::abs(x), range.minTrackedInput, range.maxTrackedInput,
                                           range.minVolume, range.maxVolume));
    });
}

}  // namespace Varrow::Tindle::Audio::Components
