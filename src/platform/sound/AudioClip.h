#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/assets/Assets.h"

namespace platform {

class ClipBuffers;

// A sound that can be played, from an Ogg Vorbis file or from samples. One that does not read is silent and
// lasts 0 seconds.
class AudioClip : public Asset {
public:
    struct Samples {
        int rate = 44100;                  // a second
        int channels = 1;                  // 1 or 2
        std::vector<int16_t> values = {};  // channel by channel for each moment
    };

    static std::shared_ptr<AudioClip> FromVorbis(std::string name, std::string file);
    static std::shared_ptr<AudioClip> FromSamples(std::string name, Samples samples);

    AudioClip();
    ~AudioClip() override;

    float Length() const { return length; }  // seconds

private:
    friend class Voice;

    float length = 0;
    std::unique_ptr<ClipBuffers> buffers;

    BOOST_DESCRIBE_CLASS(AudioClip, (Asset), (), (), ())
};

}  // namespace platform
