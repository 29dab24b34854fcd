#include "platform/graphics/Fingerprint.h"

#include <xxhash.h>

namespace platform {

void Fingerprint::AddBytes(const void* bytes, size_t count) {
    number = XXH3_64bits_withSeed(bytes, count, number);
}

}  // namespace platform
