#pragma once

#include "platform/objects/Behaviour.h"
#include "presentation/audio/AudioClipsUsageContainer.h"

namespace Olm_Core::Audio {

// The configs whose clips are to be loaded at the start.
class AudioStartup : public Behaviour {
public:
    // True at the first call only, which gives them.
    bool TryUnpack(AudioConfigList& configs);

private:
    std::vector<std::shared_ptr<AudioConfigs::AudioConfig>> _preloadConfigs;
    bool _unpacked = false;

    BOOST_DESCRIBE_CLASS(AudioStartup, (Behaviour), (), (), (_preloadConfigs))
};

namespace Utils {

struct SoundTimer {
    float _timeMinSeconds = 0;
    float _timeMaxSeconds = 0;

    float RandomTime() const;  // both ends included

    BOOST_DESCRIBE_CLASS(SoundTimer, (), (_timeMinSeconds, _timeMaxSeconds), (), ())
};

}  // namespace Utils
}  // namespace Olm_Core::Audio
