#pragma once

#include <string>

#include <vorbis/vorbisfile.h>

#include "platform/sound/AudioClip.h"

namespace platform {

// Unpacks an Ogg Vorbis file that lies in memory, which it does not own. Throws a `FormatError` for one that
// is damaged.
class VorbisReader {
public:
    explicit VorbisReader(const std::string& file);
    ~VorbisReader();
    VorbisReader(const VorbisReader&) = delete;

    float Length();  // seconds

    // The next part, of at most so many seconds; empty at the end.
    AudioClip::Samples Read(float seconds);

private:
    static size_t ReadBytes(void* to, size_t size, size_t count, void* self);
    static int Seek(void* self, ogg_int64_t offset, int origin);
    static long Tell(void* self);

    const std::string* file;
    size_t place = 0;
    OggVorbis_File vorbis = {};
};

}  // namespace platform
