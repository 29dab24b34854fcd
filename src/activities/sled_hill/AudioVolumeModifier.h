#pragma once

#include "platform/base/Maths.h"
#include "platform/sound/AudioSource.h"
#include "platform/values/ObservableValue.h"

namespace Varrow::Tindle::Audio::Components {

// Makes a sound as loud as some value is large, whatever its sign.
struct AudioVolumeModifier {
    void AssignTrackedProperty(ObservableValue<float>& value);
    void Dispose() { tracker.End(); }

    float minVolume = 0.1f;
    float maxVolume = 1;
    float minTrackedInput = 0;
    float maxTrackedInput = 10;
    Ref<platform::AudioSource> AudioSource;

private:
    Subscription tracker;

    BOOST_DESCRIBE_CLASS(AudioVolumeModifier, (),
                         (minVolume, maxVolume, minTrackedInput, maxTrackedInput, AudioSource), (), ())
};

}  // namespace Varrow::Tindle::Audio::Components

namespace Varrow::Tindle::Utilities::Math::FloatExtensions {

using platform::Remap;

}  // namespace Varrow::Tindle::Utilities::Math::FloatExtensions
