#pragma once

#include <filesystem>

namespace platform {

// Held by the one app that runs over a data folder: two would write over each other's files. It goes with the
// process, also after a kill. Where nothing can be written there is nothing to guard.
class RunLock {
public:
    // Makes the folder, for its owner alone, unless it is there.
    explicit RunLock(const std::filesystem::path& folder);
    ~RunLock();
    RunLock(const RunLock&) = delete;

    bool IsTaken() const { return isTaken; }  // by another app

private:
    int file = -1;
    bool isTaken = false;
};

}  // namespace platform
