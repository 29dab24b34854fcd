/*
 * Turns bytes into zstd frames and back, hashes them with 128-bit XXH3, and reads pieces of files.
 * Pack keeps the bytes raw when compressing gains nothing, and no flag records this: Unpack gets
 * the unpacked size from its caller and tells raw from packed by comparing the two sizes.
 * UnpackedSize reads that size from the frame's header. A file hashed in pieces gives the same
 * digits as the same bytes hashed at once.
 */
#include "platform/loading/Packing.h"

#include <cstring>
#include <fstream>
#include <memory>
#include <vector>

#define XXH_INLINE_ALL
#include <fcntl.h>
#include <fmt/format.h>
#include <unistd.h>
#include <xxhash.h>
#include <zstd.h>

#include "platform/base/Errors.h"

namespace platform {

std::string Pack(std::string_view bytes) {
    constexpr int level = 9;
    std::string packed(ZSTD_compressBound(bytes.size()), '\0');
    const size_t size = ZSTD_compress(packed.data(), packed.size(), bytes.data(), bytes.size(), level);
    if (ZSTD_isError(size)) throw Error(std::string("Packing failed: ") + ZSTD_getErrorName(size));
    // An equal size counts as no gain: 100 bytes that pack to 100 are returned raw, since Unpack
    // takes equal sizes for raw bytes.
    if (size >= bytes.size()) return std::string(bytes);
    packed.resize(size);
    return packed;
}

std::string Unpack(std::string packed, size_t size) {
    if (packed.size() == size) return packed;
    std::string bytes(size, '\0');
    Unpack(packed, std::as_writable_bytes(std::span(bytes)));
    return bytes;
}

void Unpack(std::string_view packed, std::span<std::byte> bytes) {
    if (packed.size() == bytes.size()) {
        std::memcpy(bytes.data(), packed.data(), packed.size());
        return;
    }
    const size_t written = ZSTD_decompress(bytes.data(), bytes.size(), packed.data(), packed.size());
    if (ZSTD_isError(written) || written != bytes.size()) throw FormatError("The packed data is damaged.");
}

size_t UnpackedSize(std::string_view packed) {
    // Bytes without a zstd header that states a size count as raw, so their own size is the
    // answer.
    const unsigned long long size = ZSTD_getFrameContentSize(packed.data(), packed.size());
    return size == ZSTD_CONTENTSIZE_ERROR || size == ZSTD_CONTENTSIZE_UNKNOWN ? packed.size() : size_t(size);
}

static std::string ToText(XXH128_hash_t hash) {
    return fmt::format("{:016x}{:016x}", hash.high64, hash.low64);
}

std::string ContentHash(std::string_view bytes) { return ToText(XXH3_128bits(bytes.data(), bytes.size())); }

std::string ContentHashOfFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return {};
    const std::unique_ptr<XXH3_state_t, XXH_errorcode (*)(XXH3_state_t*)> state(XXH3_createState(),
                                                                                &XXH3_freeState);
    XXH3_128bits_reset(state.get());
    std::vector<char> buffer(1 << 18);
    // The last read can fall short and set the fail state while gcount still holds its bytes, so
    // the loop goes by the count.
    while (file.read(buffer.data(), std::streamsize(buffer.size())), file.gcount() > 0)
        XXH3_128bits_update(state.get(), buffer.data(), size_t(file.gcount()));
    return ToText(XXH3_128bits_digest(state.get()));
}

std::string ReadPart(const std::filesystem::path& path, int64_t offset, size_t size) {
    std::string bytes(size, '\0');
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    size_t got = 0;
    while (file >= 0 && got < size) {
        // pread may deliver less than asked, so each turn continues behind what is there. End of
        // file or an error leaves got short, which throws below once the file is closed.
        const ssize_t count = pread(file, bytes.data() + got, size - got, offset + off_t(got));
        if (count <= 0) break;
        got += size_t(count);
    }
    if (file >= 0) close(file);
    if (got < size) throw Error(fmt::format("{} cannot be read.", path.filename().string()));
    return bytes;
}

}  // namespace platform
