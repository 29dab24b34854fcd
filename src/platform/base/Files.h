#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

// All of a file, or none when it cannot be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

enum class Access { Everybody, OwnerOnly };

// With all folders above it, unless it is there. Throws an `Error` that names the path.
void MakeFolder(const std::filesystem::path& folder, Access access);

// Replaces a file as a whole: whoever reads it, also after a crash, finds the old text or the new one; that
// holds after a power cut, too, for what is the owner's only. Folders that are missing are made. Throws an
// `Error` that names the path.
void WriteFile(const std::filesystem::path& path, std::string_view text, Access access = Access::Everybody);

}  // namespace platform
