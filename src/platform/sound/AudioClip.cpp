/*
 * Makes clips from Ogg Vorbis data or raw samples and registers the loader for sound assets.
 * Either way the content goes into a ClipBuffers, which the clip shares and asks for its length.
 */
#include "platform/sound/AudioClip.h"

#include "platform/base/Errors.h"
#include "platform/description/Register.h"
#include "platform/sound/ClipBuffers.h"

PLATFORM_REGISTER(platform::AudioClip)

namespace platform {

template const ValueForm& FormOf<std::shared_ptr<AudioClip>>();

AudioClip::AudioClip(std::string name, std::shared_ptr<ClipBuffers> samples) : buffers(std::move(samples)) {
    SetName(std::move(name));
}

AudioClip::~AudioClip() = default;

float AudioClip::Length() const { return buffers->Length(); }

std::shared_ptr<AudioClip> AudioClip::FromVorbis(const std::string& name, std::string file) {
    return std::make_shared<AudioClip>(name, std::make_shared<ClipBuffers>(name, std::move(file)));
}

std::shared_ptr<AudioClip> AudioClip::FromSamples(const std::string& name, Samples samples) {
    // The length is later found by dividing by rate times channels, so neither may be 0, and the
    // buffers are stored as mono or stereo.
    if (samples.rate < 1 || samples.channels < 1 || samples.channels > 2)
        throw ArgumentError("A sound has a rate above 0 and one channel or two.");
    return std::make_shared<AudioClip>(name, std::make_shared<ClipBuffers>(name, std::move(samples)));
}

// A plain file, or a packed one with a line of facts in front.
static std::shared_ptr<Asset> MakeSound(const AssetFile& file) {
    const bool isPacked = file.kind == "sound";
    // Keeps what follows the first line break: of "ab\nOggS" the part from index 3. Without a line
    // break, npos + 1 wraps round to 0 and the whole file is kept.
    return AudioClip::FromVorbis(file.name,
                                 isPacked ? file.bytes.substr(file.bytes.find('\n') + 1) : file.bytes);
}

PLATFORM_ASSET_KIND("sound", MakeSound)
[[maybe_unused]] static const bool plainFilesAreSounds = Assets::AddKind("ogg", &MakeSound);

}  // namespace platform
