#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <string>
#include <string_view>

namespace platform {

// How content is made small and told apart. The same bytes give the same result on every machine.

// None of the texts grows: what does not get smaller stays as it is.
std::string Pack(std::string_view bytes);

// `size` is that of the unpacked bytes. Throws a `FormatError`.
std::string Unpack(std::string packed, size_t size);
void Unpack(std::string_view packed, std::span<std::byte> bytes);

size_t UnpackedSize(std::string_view packed);

// 32 hexadecimal digits.
std::string ContentHash(std::string_view bytes);
std::string ContentHashOfFile(const std::filesystem::path& file);  // empty when it cannot be read

// A part of a file. Throws an `Error` when it is not there.
std::string ReadPart(const std::filesystem::path& file, int64_t offset, size_t size);

}  // namespace platform
