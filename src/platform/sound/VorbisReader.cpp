/*
 * Lets the Vorbis library read a string in memory as if it were a file, through callbacks that
 * keep their place in this object. Opening checks the format and channel count; each `Read` then
 * goes on where the last one stopped.
 */
#include "platform/sound/VorbisReader.h"

#include <algorithm>
#include <cstdio>
#include <cstring>

#include "platform/base/Errors.h"

namespace platform {

VorbisReader::VorbisReader(const std::string& file) : file(&file) {
    // No closing callback, as the string belongs to the caller and must outlive the reader.
    const ov_callbacks callbacks = {&ReadBytes, &Seek, nullptr, &Tell};
    if (ov_open_callbacks(this, &vorbis, nullptr, 0, callbacks) != 0)
        throw FormatError("it is no Ogg Vorbis file");
    const int channels = ov_info(&vorbis, -1)->channels;
    if (channels == 1 || channels == 2) return;
    // The destructor does not run after a throw here, so the opened stream is cleared by hand.
    ov_clear(&vorbis);
    throw FormatError("it has neither one channel nor two");
}

VorbisReader::~VorbisReader() { ov_clear(&vorbis); }

float VorbisReader::Length() { return float(ov_time_total(&vorbis, -1)); }

AudioClip::Samples VorbisReader::Read(float seconds) {
    const vorbis_info& info = *ov_info(&vorbis, -1);
    AudioClip::Samples samples{.rate = int(info.rate), .channels = info.channels};
    // Half a second of stereo at 44100 a second makes room for 44100 values.
    samples.values.resize(size_t(seconds * float(info.rate)) * size_t(info.channels));
    size_t filled = 0;
    while (filled < samples.values.size()) {
        const size_t room = (samples.values.size() - filled) * sizeof(int16_t);
        int section = 0;
        // Asks for signed 16-bit values, low byte first. One call may give far less than the room,
        // hence the loop.
        const long read =
            ov_read(&vorbis, reinterpret_cast<char*>(&samples.values[filled]), int(room), 0, 2, 1, &section);
        if (read == OV_HOLE) continue;  // a gap; what follows it is sound again
        if (read < 0) throw FormatError("it is damaged");
        if (read == 0) break;
        filled += size_t(read) / sizeof(int16_t);
    }
    // Cuts off the room left over at the end of the file, down to nothing when no sound remains.
    samples.values.resize(filled);
    return samples;
}

size_t VorbisReader::ReadBytes(void* to, size_t size, size_t count, void* self) {
    auto& reader = *static_cast<VorbisReader*>(self);
    // At the end this is 0, which the library takes as the end of the file.
    const size_t bytes = std::min(size * count, reader.file->size() - reader.place);
    std::memcpy(to, reader.file->data() + reader.place, bytes);
    reader.place += bytes;
    return size ? bytes / size : 0;
}

int VorbisReader::Seek(void* self, ogg_int64_t offset, int origin) {
    auto& reader = *static_cast<VorbisReader*>(self);
    const auto size = ogg_int64_t(reader.file->size());
    const ogg_int64_t start = origin == SEEK_SET ? 0 : origin == SEEK_CUR ? ogg_int64_t(reader.place) : size;
    // The very end is a valid place, since the library seeks there to learn the size. A refused
    // seek leaves the place as it was.
    if (start + offset < 0 || start + offset > size) return -1;
    reader.place = size_t(start + offset);
    return 0;
}

long VorbisReader::Tell(void* self) { return long(static_cast<VorbisReader*>(self)->place); }

}  // namespace platform
