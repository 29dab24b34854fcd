#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/base/Log.h"
#include "platform/frame/Frame.h"
#include "platform/objects/World.h"
#include "platform/scenes/Template.h"

// A folder that goes with the test.
class TestFolder {
public:
    TestFolder();
    ~TestFolder();
    const std::filesystem::path& Path() const { return path; }

private:
    std::filesystem::path path;
};

// Assets written down in the test: "kite.template", "park.scene", "tunes.data".
class TestShelf : public platform::AssetShelf {
public:
    void Put(const std::string& file, std::string text);
    std::optional<std::string> Identify(const std::string& key) const override;
    platform::AssetFile Open(const std::string& identity) const override;
    std::vector<std::string> Keys() const override;

private:
    std::map<std::string, std::string> files;  // by key; the kind stands in `kinds`
    std::map<std::string, std::string> kinds;
};

// An app for one test, stepped by hand. Its clocks, facts, folder and seed are its own, and an error line
// that the test did not announce fails it.
class TestApp {
public:
    explicit TestApp(platform::Facts facts = {});
    ~TestApp();

    static constexpr double frame = 1.0 / 60;

    void Step(double seconds = frame) { running->Step(seconds); }
    void Run(double seconds);
    void RunUntil(const std::function<bool()>& condition, double limit = 10);

    // Takes the content that the app is delivered with, and shows what it draws.
    void UseOwnContent();

    void Put(const std::string& file, std::string text) { shelf->Put(file, std::move(text)); }
    platform::Ref<platform::Scene> Open(const std::string& scene,
                                        platform::SceneMode mode = platform::SceneMode::Single);
    platform::Ref<platform::SceneObject> Copy(const std::string& templateKey,
                                              const platform::Placing& placing = {});
    platform::Ref<platform::SceneObject> Find(const std::string& path) { return World().FindObject(path); }

    platform::World& World() { return platform::The<platform::World>(); }

    // Announces an error line that holds this text.
    void Expect(std::string error) { expected.push_back(std::move(error)); }
    const std::vector<platform::LogLine>& Lines() const { return lines; }
    bool HasLogged(const std::string& text) const;

    // Ends the app early; what it leaves on disk can still be read.
    void Quit() { running = nullptr; }

    // Ends the app and starts it again over the same folder.
    void Restart();
    const std::filesystem::path& Folder() const { return folder.Path(); }

private:
    void Begin(platform::Facts facts);
    void Check(const platform::LogLine& line);

    TestFolder folder;
    std::vector<platform::LogLine> lines;
    std::vector<std::string> expected;
    platform::Subscription listening;
    std::shared_ptr<TestShelf> shelf = std::make_shared<TestShelf>();
    std::unique_ptr<platform::Frame> running;
};
