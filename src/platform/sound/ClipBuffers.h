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
// once; whoever plays the clip later finds them there. Of a song, each voice has a copy of its own, with no
// more than the next seconds.
class ClipBuffers {
public:
    using Content = std::variant<std::string, AudioClip::Samples>;  // an Ogg Vorbis file, or what is in one

    ClipBuffers(std::string name, Content content);
    ClipBuffers(const ClipBuffers& song);  // nothing of it is unpacked yet
    ~ClipBuffers();

    float Length() const { return length; }  // seconds
    bool IsSong() const;

    // Starts anew when the device is another one.
    void Prepare();
    const std::vector<ALuint>& All() const { return all; }
    float Start() const { return start; }        // seconds, of the first one
    float Unpacked() const { return unpacked; }  // seconds
    bool IsComplete() const { return isComplete; }

    // One piece more, unless a song is well ahead, and as many as it takes to have so many seconds.
    void Unpack(float seconds);

    // For songs: the first pieces go, or the beginning follows the end.
    void Drop(size_t pieces);
    void Repeat();

private:
    void UnpackPiece();
    void Store(const AudioClip::Samples& piece);

    const std::string name;
    const std::shared_ptr<const Content> content;
    float length = 0;

    std::weak_ptr<SoundDevice> device;
    std::unique_ptr<VorbisReader> reader;  // while there is more to unpack
    std::vector<ALuint> all;
    std::vector<float> ends;  // seconds, of each
    float start = 0;          // seconds that were dropped
    float unpacked = 0;
    bool isComplete = false;
};

}  // namespace platform
