#pragma once

#include <span>

#include <AL/alc.h>

#include "platform/sound/Sound.h"

namespace platform {

// An open device of the sound library. What still belongs to it goes with it.
class SoundDevice {
public:
    explicit SoundDevice(Sound::Output wanted);
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;

    // Whether there is one that can be heard.
    static bool HasSpeakers();

    Sound::Output Output() const { return output; }
    bool IsConnected() const;  // for ever lost, once the sound server ends or the headset is pulled out
    void SetPaused(bool paused);
    void Render(std::span<float> samples);  // left and right by turns

    // Sources of the library are never amplified, the listener is.
    static constexpr float headroom = 10;  // 20 dB

private:
    Sound::Output output;
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
};

}  // namespace platform
