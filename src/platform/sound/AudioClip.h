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

    static std::shared_ptr<AudioClip> FromVorbis(const std::string& name, std::string file);
    static std::shared_ptr<AudioClip> FromSamples(const std::string& name, Samples samples);

    AudioClip(std::string name, std::shared_ptr<ClipBuffers> samples);
    ~AudioClip() override;

    float Length() const;  // seconds

private:
    friend class Voice;

    std::shared_ptr<ClipBuffers> buffers;

    BOOST_DESCRIBE_CLASS(AudioClip, (Asset), (), (), ())
};
extern template const ValueForm& FormOf<std::shared_ptr<AudioClip>>();

}  // namespace platform
