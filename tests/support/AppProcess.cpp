/*
 * Starts the app as a child process with its own arguments and surroundings, watches it and ends
 * it. The constructor sends all output to one log file, which RunUntil quotes when a test fails.
 * The process id doubles as the state: HasEnded and Kill set it to 0 once the child has been
 * waited for, and no signal is sent after that.
 */
#include "support/AppProcess.h"

#include <chrono>
#include <cstring>
#include <thread>

#include <fcntl.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>

#include "platform/base/Errors.h"
#include "platform/base/Files.h"

// Builds the null-ended array that posix_spawn wants. The pointers lead into the given strings,
// which must therefore outlive it and stay unchanged.
static std::vector<char*> Pointers(std::vector<std::string>& texts) {
    std::vector<char*> pointers;
    for (std::string& text : texts) pointers.push_back(text.data());
    pointers.push_back(nullptr);
    return pointers;
}

AppProcess::AppProcess(const std::filesystem::path& folder, const std::vector<std::string>& options,
                       const std::string& display)
    : log(folder / "app.log") {
    // Opening the log creates the file but not its folder, so the folder has to be there before
    // the spawn.
    std::filesystem::create_directories(folder);
    std::vector<std::string> words = {TINDLE_APP};
    words.insert(words.end(), options.begin(), options.end());
    const std::string nowhere = "http://127.0.0.1:9";
    // This list replaces the whole environment, so the child inherits no variable from the test
    // run.
    std::vector<std::string> surroundings = {"HOME=" + folder.string(), "XDG_DATA_HOME=" + folder.string(),
                                             "PATH=" + folder.string(), "ALSOFT_DRIVERS=null",
                                             "http_proxy=" + nowhere,   "https_proxy=" + nowhere};
    surroundings.push_back(display.empty() ? "SDL_VIDEODRIVER=offscreen" : "DISPLAY=" + display);

    if (const auto deployment = folder / "deployment.json"; exists(deployment))
        surroundings.push_back("TINDLE_DEPLOYMENT=" + deployment.string());

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, 1, log.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    // Comes after the opening of the log, so that errors land in the same file as ordinary output.
    posix_spawn_file_actions_adddup2(&files, 1, 2);
    const int error = posix_spawn(&process, TINDLE_APP, &files, nullptr, Pointers(words).data(),
                                  Pointers(surroundings).data());
    posix_spawn_file_actions_destroy(&files);
    // posix_spawn returns its error number instead of setting errno.
    if (error != 0) throw Error(std::string("The app could not be started: ") + std::strerror(error));
}

bool AppProcess::HasEnded() {
    // With WNOHANG, waitpid gives 0 while the child still runs and its id once it has ended. The
    // id is then dropped, as the system may hand it to another process.
    if (process != 0 && waitpid(process, nullptr, WNOHANG) == process) process = 0;
    return process == 0;
}

void AppProcess::RunUntil(const std::function<bool()>& condition, double limit) {
    using Steady = std::chrono::steady_clock;
    const Steady::time_point start = Steady::now();
    // The condition is asked first, so it may also hold after the app has ended.
    while (!condition()) {
        const bool hasEnded = HasEnded();
        if (hasEnded || std::chrono::duration<double>(Steady::now() - start).count() > limit) {
            ADD_FAILURE() << (hasEnded ? "The app has ended:\n" : "It still does not hold:\n") << Log();
            return;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
}

void AppProcess::Kill() {
    if (HasEnded()) return;
    kill(process, SIGKILL);
    // Waits until the child is really gone, so that nothing writes to the folder any more when
    // Kill returns.
    waitpid(process, nullptr, 0);
    process = 0;
}

std::string AppProcess::Log() const { return ReadFile(log).value_or(""); }
