#pragma once

#include <string>

#include "platform/sound/AudioClip.h"

namespace platform {

// An Ogg Vorbis file of these samples. Throws an `ArgumentError` when their rate or channels do not suit.
std::string WriteVorbis(const AudioClip::Samples& samples, float quality = 0.4f);  // 0 to 1

}  // namespace platform
