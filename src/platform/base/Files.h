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

// A file, the owner's only, that follows what the app knows. With a full disk the app goes on with that: it
// is logged once, and the next change tries again.
class KeptFile {
public:
    explicit KeptFile(std::filesystem::path path) : path(std::move(path)) {}

    const std::filesystem::path& Path() const { return path; }
    bool IsBehind() const { return isBehind; }  // it could not be written
    void Store(std::string_view text);

private:
    std::filesystem::path path;
    bool isBehind = false;
};

}  // namespace platform
