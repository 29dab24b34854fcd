/*
 * Builds and steps a whole app inside a test, over a temporary folder and assets written in the
 * test. `Begin` makes the running app, both at first and after `Restart`, while folder, shelf and
 * recorded log lines outlast it. Every log line that comes passes through `Check`, which compares
 * errors with those announced. The destructor ends the app, reports assets still held, and then
 * fails for announced errors that never came.
 */
#include "support/TestApp.h"

#include <algorithm>

#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/drawing/Display.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/locales/Locales.h"
#include "platform/scenes/SceneBuilder.h"

// Libraries stay loaded to the end, or the leak check loses sight of what the graphics driver's globals hold.
extern "C" int dlclose(void*) { return 0; }

TestFolder::TestFolder() {
    std::string pattern = (std::filesystem::temp_directory_path() / "tindle-XXXXXX").string();
    if (!mkdtemp(pattern.data())) throw Error("No folder for the test could be made.");
    path = pattern;
}

TestFolder::~TestFolder() {
    // With an error code `remove_all` does not throw on a failed removal, which a destructor could
    // not let out.
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

void TestShelf::Put(const std::string& file, std::string text) {
    // Split at the last dot: "kite.template" gives key "kite" and kind "template". Two files of
    // one key replace each other, whatever their kinds.
    const size_t dot = file.rfind('.');
    files[file.substr(0, dot)] = std::move(text);
    kinds[file.substr(0, dot)] = file.substr(dot + 1);
}

std::optional<std::string> TestShelf::Identify(const std::string& key) const {
    return files.contains(key) ? std::optional(key) : std::nullopt;
}

AssetFile TestShelf::Open(const std::string& identity) const {
    return {kinds.at(identity), identity, identity + "." + kinds.at(identity), files.at(identity)};
}

std::vector<std::string> TestShelf::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, text] : files) keys.push_back(key);
    return keys;
}

TestApp::TestApp(Facts facts) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);  // also where there is a display
    // No server but those of this machine, which no proxy stands before.
    for (const char* proxy : {"http_proxy", "https_proxy"}) setenv(proxy, "http://127.0.0.1:9", 1);
    Log::SetLoudness(LogLine::Level::Warning);
    // Listens before the app begins, so that errors of its start count as well.
    listening = Log::Written().Add([this](const LogLine& line) { Check(line); });
    Begin(std::move(facts));
}

void TestApp::Begin(Facts facts) {
    // Lies in the test's folder, so an app begun again finds what the one before has saved.
    facts.dataFolder = folder.Path() / "data";
    running = std::make_unique<Frame>(
        RuntimeSetup{.facts = std::move(facts), .clock = Clock::Drive::ByHand, .seed = 7});
    The<Assets>().AddShelf(shelf);
}

void TestApp::UseOwnContent() {
    The<KeyedAssets>().SetRuntimePath(TINDLE_PACKED);
    The<Assets>().Load("world");
    The<Display>();
}

void TestApp::Restart() {
    // Copied first, because the facts go with the app. The old app must also be gone before
    // `Begin` makes the next, as plain assignment there would have both alive at once.
    Facts facts = The<Facts>();
    running = nullptr;
    Begin(std::move(facts));
}

namespace {

// Made last, it goes first: the world has ended by then, with its services and all who waited, and the assets
// that they had must be given back. Loads and requests that are still under way end with the app.
class Leftovers {
public:
    ~Leftovers() {
        // Gives back what the locales hold, or their assets would be reported as forgotten.
        if (locales) locales->ReleaseAssets();
        for (const AssetHandle<>& load : assets.HeldLoads())
            if (load.IsDone())
                ADD_FAILURE() << "Nobody has given back '" << load.DebugName()
                              << "'; references: " << load.References();
    }

private:
    KeyedAssets& assets = The<KeyedAssets>();
    // Looked up now, because the destructor runs when services are already ending. It reads
    // `assets`, which must therefore be declared before it.
    Locales* locales = assets.HeldLoads().empty() ? nullptr : &The<Locales>();
};

}  // namespace

TestApp::~TestApp() {
    // After `Quit` there is no app left to ask, so this check is left out.
    if (running) The<Leftovers>();
    running = nullptr;
    // Only now, so that errors logged while the app ends are still checked.
    listening.End();
    for (const std::string& error : expected) ADD_FAILURE() << "This error did not come: " << error;
}

void TestApp::Check(const LogLine& line) {
    lines.push_back(line);
    if (line.level < LogLine::Level::Error) return;
    const auto announced = std::ranges::find_if(
        expected, [&](const std::string& text) { return line.text.find(text) != line.text.npos; });
    if (announced == expected.end())
        ADD_FAILURE() << "Nobody expected this error: " << line.text;
    else
        expected.erase(announced);
}

bool TestApp::HasLogged(const std::string& text) const {
    return std::ranges::any_of(lines,
                               [&](const LogLine& line) { return line.text.find(text) != line.text.npos; });
}

void TestApp::Run(double seconds) {
    // Whole frames only: 0.5 s makes 30 steps, 0.02 s makes 2. The small margin keeps rounding
    // from adding one more.
    for (double left = seconds; left > 1e-6; left -= frame) Step();
}

void TestApp::RunUntil(const std::function<bool()>& condition, double limit) {
    for (double left = limit; left > 0; left -= frame) {
        if (condition()) return;
        Step();
    }
    ADD_FAILURE() << "After " << limit << " s it still does not hold.";
}

Ref<Scene> TestApp::Open(const std::string& scene, SceneMode mode) {
    const Task<Ref<Scene>> loading = World().Load(The<Assets>().Load<SceneData>(scene), mode);
    Step();
    // Brings a failed load into the test as an exception, instead of a scene that is not there.
    if (const std::exception_ptr error = loading.Error()) std::rethrow_exception(error);
    return World().FindScene(scene);
}

Ref<SceneObject> TestApp::Copy(const std::string& key, const Placing& placing) {
    const std::shared_ptr<Template> original = The<Assets>().Load<Template>(key);
    const Ref<SceneObject> copy = World().Copy(original->Root(), placing);
    // The local reference ends with this function, so the copy itself keeps its template.
    copy->Hold(original);
    return copy;
}
