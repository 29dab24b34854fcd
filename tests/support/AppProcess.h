#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include <sys/types.h>

// The real app in a process of its own, for tests of what a hard end leaves behind: silent, and offscreen
// unless it is given an X display, it finds no browser and no network but this machine, and keeps its data
// below the given folder. A "deployment.json" there names its servers.
class AppProcess {
public:
    explicit AppProcess(const std::filesystem::path& folder, const std::vector<std::string>& options = {},
                        const std::string& display = "");
    ~AppProcess() { Kill(); }
    AppProcess(const AppProcess&) = delete;

    static std::filesystem::path DataFolder(const std::filesystem::path& folder) { return folder / "tindle"; }

    // Fails the test with what the app has logged when it ends before the condition holds, or never gets
    // there.
    void RunUntil(const std::function<bool()>& condition, double limit = 60);

    // At once, as when the power goes.
    void Kill();

    std::string Log() const;
    pid_t Id() const { return process; }

private:
    bool HasEnded();

    std::filesystem::path log;
    pid_t process = 0;  // 0 once it has ended
};
