/*
 * Reads and replaces whole files through POSIX calls. A write makes the missing folders, fills a
 * second file beside the target and renames it over the target as the last step, so a failure
 * before that leaves the old text in place. Failures travel in errno until Fail turns them into an
 * exception; KeptFile catches that and remembers it instead.
 */
#include "platform/base/Files.h"

#include <cstring>
#include <fstream>
#include <sstream>

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/stat.h>
#include <unistd.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"

namespace platform {

std::optional<std::string> ReadFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::error_code ignored;
    // A directory can be opened as a stream on some platforms, hence the check of its own.
    if (!file || std::filesystem::is_directory(path, ignored)) return std::nullopt;
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
}

[[noreturn]] static void Fail(const std::filesystem::path& path) {
    throw Error(fmt::format("Could not write {}: {}", path.string(), std::strerror(errno)));
}

void MakeFolder(const std::filesystem::path& folder, Access access) {
    std::error_code unreadable;
    if (folder.empty() || std::filesystem::exists(folder, unreadable)) return;
    // The recursion ends at a folder that exists or at the empty parent of a relative path. Only
    // the last folder gets the narrower access.
    MakeFolder(folder.parent_path(), Access::Everybody);
    // EEXIST is fine: someone else may have made the folder since the check above.
    if (mkdir(folder.c_str(), access == Access::OwnerOnly ? 0700 : 0755) != 0 && errno != EEXIST)
        Fail(folder);
}

// Nothing half written stays beside the file.
[[noreturn]] static void GiveUp(const std::filesystem::path& beside, const std::filesystem::path& path) {
    // unlink may overwrite errno, which Fail still needs for its message.
    const int error = errno;
    unlink(beside.c_str());
    errno = error;
    Fail(path);
}

// write may take only part of the text, so the rest is offered again; an interrupted call is
// simply repeated.
static bool WriteAll(int file, std::string_view text) {
    while (!text.empty()) {
        const ssize_t count = write(file, text.data(), text.size());
        if (count < 0 && errno != EINTR) return false;
        if (count > 0) text.remove_prefix(size_t(count));
    }
    return true;
}

void WriteFile(const std::filesystem::path& path, std::string_view text, Access access) {
    MakeFolder(path.parent_path(), access);
    // In the same folder, because rename cannot replace a file across file systems.
    const std::filesystem::path beside = path.string() + ".new";
    const int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC,
                          access == Access::OwnerOnly ? 0600 : 0644);
    if (file < 0) Fail(path);
    // Without the sync a power cut may leave the new name with none of the text.
    if (!WriteAll(file, text) || (access == Access::OwnerOnly && fdatasync(file) != 0)) {
        const int error = errno;
        close(file);
        errno = error;
        GiveUp(beside, path);
    }
    if (close(file) != 0 || rename(beside.c_str(), path.c_str()) != 0) GiveUp(beside, path);
}

void KeptFile::Store(std::string_view text) {
    try {
        WriteFile(path, text, Access::OwnerOnly);
        isBehind = false;
    } catch (const Error& error) {
        // exchange gives the former state, so only the first failure in a row is logged; a success
        // in between arms the message again.
        if (!std::exchange(isBehind, true)) Log::Error(error.what());
    }
}

}  // namespace platform
