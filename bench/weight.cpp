// How heavy the app is for a computer without a graphics card: how soon it shows something, how much it
// computes while nobody touches it, and how much memory it needs. It runs the real app on a display that
// nobody sees, for which the package xvfb must be there, and takes some minutes:
//
//     cmake --preset release && ninja -C build/release weight && build/release/weight
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <thread>

#include <fmt/format.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/catalogue/Catalogues.h"
#include "platform/base/Files.h"
#include "platform/drawing/Screen.h"
#include "support/AppProcess.h"
#include "support/RealApp.h"

namespace {

constexpr Vector2Int displaySize = {1024, 768};

// An X display of its own; what it shows stands in a file.
class HiddenDisplay {
public:
    explicit HiddenDisplay(const std::filesystem::path& folder) : file(folder / "Xvfb_screen0") {
        int ends[2];
        if (pipe(ends) != 0) throw Error("There is no pipe to be had.");
        const std::string command =
            fmt::format("exec Xvfb -displayfd {} -screen 0 {}x{}x24 -nolisten tcp -fbdir '{}' 2>/dev/null",
                        ends[1], displaySize.x, displaySize.y, folder.string());
        const char* const words[] = {"sh", "-c", command.c_str(), nullptr};
        posix_spawnp(&process, "sh", nullptr, nullptr, const_cast<char* const*>(words), environ);
        close(ends[1]);
        for (char digit; read(ends[0], &digit, 1) == 1 && digit != '\n';) number += digit;
        close(ends[0]);
        if (number.empty()) throw Error("The display did not start. Please install the package xvfb.");
    }
    ~HiddenDisplay() {
        kill(process, SIGTERM);
        waitpid(process, nullptr, 0);
    }
    HiddenDisplay(const HiddenDisplay&) = delete;

    std::string Name() const { return ":" + number; }

    // Something brighter than an empty window, halfway up.
    bool ShowsPicture() const {
        constexpr int dark = 32;
        std::string row(size_t(displaySize.x) * 4, '\0');
        std::ifstream pixels(file, std::ios::binary);
        pixels.seekg(-std::streamoff(row.size()) * displaySize.y / 2, std::ios::end);
        pixels.read(row.data(), std::streamsize(row.size()));
        return std::ranges::any_of(row, [](unsigned char part) { return part > dark; });
    }

private:
    std::filesystem::path file;
    std::string number;
    pid_t process = 0;
};

// In bytes; what several processes share counts in parts.
double Memory(pid_t process) {
    std::ifstream figures(fmt::format("/proc/{}/smaps_rollup", process));
    for (std::string line; std::getline(figures, line);)
        if (line.starts_with("Pss:")) return std::stod(line.substr(4)) * 1024;
    throw Error("The system does not tell the memory of the process.");
}

// Seconds of all processor cores.
double Computing(pid_t process) {
    std::string figures = ReadFile(fmt::format("/proc/{}/stat", process)).value();
    std::istringstream after(figures.substr(figures.rfind(')') + 2));
    std::string skipped;
    double user = 0, system = 0;
    for (int i = 0; i < 11; ++i) after >> skipped;
    after >> user >> system;
    return (user + system) / double(sysconf(_SC_CLK_TCK));
}

struct Start {
    double firstPicture = 0;  // seconds
    double cores = 0;         // at work on average, from the start until the menu has stood for a while
    double memory = 0;        // in the menu
};

Start MeasureStart() {
    using Steady = std::chrono::steady_clock;
    constexpr double watched = 16;  // seconds
    const TestFolder folder;
    const HiddenDisplay display(folder.Path());
    const Steady::time_point begun = Steady::now();
    const auto seconds = [&] { return std::chrono::duration<double>(Steady::now() - begun).count(); };

    Start start;
    AppProcess app(folder.Path() / "home", {}, display.Name());
    app.RunUntil([&] { return display.ShowsPicture(); });
    start.firstPicture = seconds();
    app.RunUntil([&] { return seconds() >= watched; });
    start.cores = Computing(app.Id()) / watched;
    start.memory = Memory(app.Id());
    return start;
}

double Median(std::vector<Start> starts, double Start::* figure) {
    std::ranges::sort(starts, {}, figure);
    return starts[starts.size() / 2].*figure;
}

// A child visits everything once and comes back to the menu.
double MemoryAfterAllActivities() {
    using namespace Olm_Core::EnvCore::Activities::Catalogues;
    RealApp app({.screenSize = Screen::SizeOn(displaySize, {})});
    Log::SetLoudness(LogLine::Level::Exception);  // errors that nobody expects are told all the same
    app.WaitForMenu();
    for (const auto& theme : The<Assets>().Load<TagCatalogue>("Activities-theme")->Items())
        for (const auto& activity : theme->Items()) {
            app.Play(activity->Identificator());
            for (int i = 0; i < 8; ++i) {
                app.app.Run(0.25);
                Picture::OfScreen();
            }
            app.Leave();
            Picture::OfScreen();
        }
    app.app.Run(6);  // until what was kept for the next activity has gone, too
    return Memory(getpid());
}

}  // namespace

int main() {
    try {
        std::vector<Start> starts;
        for (int i = 0; i < 3; ++i) starts.push_back(MeasureStart());
        fmt::print("first picture         {:6.2f} s\n", Median(starts, &Start::firstPicture));
        fmt::print("computing, untouched  {:6.2f} cores\n", Median(starts, &Start::cores));
        fmt::print("memory in the menu    {:6.0f} MB\n", Median(starts, &Start::memory) / 1e6);
        std::fflush(stdout);
        fmt::print("after all activities  {:6.0f} MB\n", MemoryAfterAllActivities() / 1e6);
        return 0;
    } catch (const std::exception& error) {
        Log::Exception(error);
        return 1;
    }
}
