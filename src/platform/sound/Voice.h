#pragma once

#include <memory>

#include <AL/al.h>

#include "platform/sound/AudioClip.h"

namespace platform {

class ClipBuffers;

// One playing of a clip. It ends by itself, unless it loops.
class Voice {
public:
    struct Tuning {
        float gain = 1;
        float pitch = 1;
        bool loop = false;
    };

    Voice(std::shared_ptr<AudioClip> clip, const Tuning& tuning);
    ~Voice();
    Voice(const Voice&) = delete;

    // To be called in every frame: it also keeps the clip's samples coming.
    void Tune(const Tuning& tuning);

    // In place of tuning it: it dies away within a moment, a song within some more. False once it is silent.
    bool Fade(float seconds);

    const std::shared_ptr<AudioClip>& Clip() const { return clip; }
    void Pause();
    void Unpause();
    bool IsPlaying() const;
    bool IsPaused() const { return State() == AL_PAUSED; }
    bool HasEnded() const;
    float Position() const;  // seconds in the clip

private:
    ALint State() const;
    bool HasStarved() const;  // it has played all that there was, and there is more to come
    void Feed(const Tuning& tuning);
    void ForgetHeard();
    float Heard() const;  // seconds; of a song, with its repetitions

    std::shared_ptr<AudioClip> clip;
    std::shared_ptr<ClipBuffers> buffers;  // of a song, its own
    ALuint source = 0;
    float gain = 0;
    float left = 1;        // of the gain, while it fades
    size_t fed = 0;        // how many of the buffers it has
    float fedSeconds = 0;  // when they end
};

}  // namespace platform
