#include "platform/runtime/RunLock.h"

#include <cerrno>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "platform/base/Errors.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"

namespace platform {

RunLock::RunLock(const std::filesystem::path& folder) {
    try {
        MakeFolder(folder, Access::OwnerOnly);
    } catch (const Error& error) {
        Log::Warning(error.what());
        return;
    }
    file = open((folder / "running.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    isTaken = file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

RunLock::~RunLock() {
    if (file >= 0) close(file);
}

}  // namespace platform
