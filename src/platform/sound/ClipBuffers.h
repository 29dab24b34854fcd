#pragma once

#include <memory>
#include <string>
#include <variant>
#include <vector>

#include <AL/al.h>

#include "platform/sound/AudioClip.h"

namespace platform {

class SoundDevice;
class VorbisReader;

// A clip's samples on the sound device. They are unpacked a piece at a time, so that a long song starts at
// once; whoever plays the clip later finds them there.
class ClipBuffers {
public:
    using Content = std::variant<std::string, AudioClip::Samples>;  // an Ogg Vorbis file, or what is in one

    ClipBuffers(std::string name, Content content);
    ~ClipBuffers();

    float Length() const { return length; }  // seconds

    // Starts anew when the device is another one.
    void Prepare();
    const std::vector<ALuint>& All() const { return all; }
    float Unpacked() const { return unpacked; }  // seconds
    bool IsComplete() const { return isComplete; }

    // One piece more, and as many as it takes to have so many seconds.
    void Unpack(float seconds);

private:
    void UnpackPiece();
    void Store(const AudioClip::Samples& piece);
    void Drop();

    const std::string name;
    const Content content;
    float length = 0;

    std::weak_ptr<SoundDevice> device;
    std::unique_ptr<VorbisReader> reader;  // while there is more to unpack
    std::vector<ALuint> all;
    float unpacked = 0;
    bool isComplete = false;
};

}  // namespace platform
