#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/base/Files.h"
#include "support/AppProcess.h"
#include "support/TestApp.h"

TEST(AppProcessTest, AfterAHardEndTheNextStartClearsUp) {
    const TestFolder folder;
    const std::filesystem::path bundles = AppProcess::DataFolder(folder.Path()) / "bundles";
    for (int start = 0; start < 2; ++start) {
        WriteFile(bundles / "kites-1.bundle.1.part", "half a file");
        WriteFile(bundles / "kites-0.bundle", "a whole one");
        AppProcess app(folder.Path(), {"senses"});
        app.RunUntil([&] { return !std::filesystem::exists(bundles / "kites-1.bundle.1.part"); });
        EXPECT_TRUE(std::filesystem::exists(bundles / "kites-0.bundle"));
        app.Kill();
        EXPECT_THAT(app.Log(), testing::Not(testing::HasSubstr("error")));
    }
}

TEST(AppProcessTest, ASecondOneSaysSoAndEnds) {
    const TestFolder folder;
    AppProcess first(folder.Path(), {"senses"});
    first.RunUntil(
        [&] { return std::filesystem::exists(AppProcess::DataFolder(folder.Path()) / "running.lock"); });
    AppProcess second(folder.Path(), {"senses"});
    first.RunUntil([&] { return second.Log().find("Tindle is running already.") != std::string::npos; });
}

TEST(AppProcessTest, PlaysWithoutADataFolderOfAnyUse) {
    const TestFolder folder;
    const std::filesystem::path data = AppProcess::DataFolder(folder.Path());
    std::filesystem::create_symlink(data, data);
    AppProcess app(folder.Path());
    app.RunUntil([&] { return app.Log().find("open MainMenu") != std::string::npos; }, 100);
}
