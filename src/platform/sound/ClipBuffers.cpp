/*
 * Unpacks a clip into OpenAL buffers piece by piece. Prepare has to come before Unpack: it ties
 * the buffers to the present device and opens a reader for a Vorbis file. Unpack then adds pieces
 * through UnpackPiece and Store, while Drop removes them from the front. Copies share the content
 * but have buffers and a reader of their own.
 */
#include "platform/sound/ClipBuffers.h"

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/runtime/Runtime.h"
#include "platform/sound/SoundDevice.h"
#include "platform/sound/VorbisReader.h"

namespace platform {

static constexpr float pieceLength = 0.25f;  // seconds
static constexpr float longestKept = 10;     // seconds: a minute takes 10 MB
static constexpr float songAhead = 3;        // seconds

static void LogDamage(const std::string& name, const std::exception& error) {
    Log::Error(fmt::format("The sound '{}' cannot be played: {}.", name, error.what()));
}

static float LengthOf(const AudioClip::Samples& samples) {
    // Values count both channels: 88200 of them at a rate of 44100 in stereo last 1 second.
    return float(samples.values.size()) / float(samples.rate * samples.channels);
}

ClipBuffers::ClipBuffers(std::string clipName, Content clipContent)
    : name(std::move(clipName)), content(std::make_shared<Content>(std::move(clipContent))) {
    if (const auto* samples = std::get_if<AudioClip::Samples>(content.get())) {
        length = LengthOf(*samples);
        return;
    }
    try {
        length = VorbisReader(std::get<std::string>(*content)).Length();
    } catch (const FormatError& error) {
        // The length stays 0, and a source does not play such a clip.
        LogDamage(name, error);
    }
}

ClipBuffers::ClipBuffers(const ClipBuffers& song)
    : name(song.name), content(song.content), length(song.length) {}

ClipBuffers::~ClipBuffers() { Drop(all.size()); }

bool ClipBuffers::IsSong() const {
    return length > longestKept && std::holds_alternative<std::string>(*content);
}

void ClipBuffers::Drop(size_t pieces) {
    // Buffers belong to their device, so there is nothing to delete once that is gone.
    if (device.lock()) alDeleteBuffers(ALsizei(pieces), all.data());
    // Read before the ends are erased: with ends at 0.25, 0.5 and 0.75, dropping two moves the
    // start to 0.5.
    if (pieces > 0) start = ends[pieces - 1];
    all.erase(all.begin(), all.begin() + ptrdiff_t(pieces));
    ends.erase(ends.begin(), ends.begin() + ptrdiff_t(pieces));
}

// Neither unpacked nor the ends go back to 0, so times run on: after 60 seconds, a repeated piece
// of 0.25 ends at 60.25.
void ClipBuffers::Repeat() {
    reader = std::make_unique<VorbisReader>(std::get<std::string>(*content));
    isComplete = false;
}

void ClipBuffers::Prepare() {
    const std::shared_ptr<SoundDevice>& present = The<Sound>().device;
    if (device.lock() == present) return;
    // Must come before the new device is set, as Drop asks whether the old one still lives.
    Drop(all.size());
    device = present;
    const auto* const file = std::get_if<std::string>(content.get());
    reader = file ? std::make_unique<VorbisReader>(*file) : nullptr;
    start = unpacked = 0;
    isComplete = false;
}

void ClipBuffers::Unpack(float seconds) {
    // For a song at 5 seconds, one more piece is unpacked up to 8 seconds and none beyond that.
    if (!isComplete && !(IsSong() && unpacked > seconds + songAhead)) UnpackPiece();
    while (!isComplete && unpacked < seconds) UnpackPiece();
}

void ClipBuffers::UnpackPiece() {
    if (!reader) {
        // Raw samples have no reader and go in whole, as a single piece.
        isComplete = true;
        return Store(std::get<AudioClip::Samples>(*content));
    }
    try {
        const AudioClip::Samples piece = reader->Read(pieceLength);
        if (!piece.values.empty()) return Store(piece);
    } catch (const FormatError& error) {
        LogDamage(name, error);
    }
    // Reached at the end of the file and after damage alike; pieces unpacked before stay.
    reader = nullptr;
    isComplete = true;
}

void ClipBuffers::Store(const AudioClip::Samples& piece) {
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    // OpenAL copies the data, so the piece may go afterwards. The size is in bytes, two for each
    // value.
    alBufferData(buffer, piece.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, piece.values.data(),
                 ALsizei(piece.values.size() * sizeof(int16_t)), piece.rate);
    all.push_back(buffer);
    unpacked += LengthOf(piece);
    ends.push_back(unpacked);
}

}  // namespace platform
