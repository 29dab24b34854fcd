#include <gtest/gtest.h>

#include "platform/base/Files.h"
#include "support/AppProcess.h"
#include "support/Backends.h"
#include "support/TestApp.h"

namespace {

struct CrashTest : testing::Test {
    CrashTest() {
        WriteFile(folder.Path() / "deployment.json", Json({{"ApiUrl", backend.ApiUrl()},
                                                           {"EndpointUrl", host.EventsAddress()},
                                                           {"BasicCredentials", "dGluZGxlOnRlc3Q="}})
                                                         .dump());
    }

    // Plays up to the menu, and one moment more.
    void PlayToTheMenu(size_t visits) {
        AppProcess app(folder.Path());
        app.RunUntil([&] { return Find("screen_view").size() == visits; }, 100);
        app.Kill();
    }
    std::vector<std::string> Find(const std::string& name) const {
        std::vector<std::string> data;
        for (const Json& event : host.Events())
            if (event["event_name"] == name) data.push_back(event["event_data"]);
        return data;
    }

    TestFolder folder;
    GameBackend backend;
    EventsAndFilesHost host;
};

}  // namespace

TEST_F(CrashTest, TheNextStartTellsWhereTheLastOneWasCutShort) {
    PlayToTheMenu(1);
    EXPECT_TRUE(Find("session_error").empty());
    PlayToTheMenu(2);
    const auto errors = Find("session_error");
    ASSERT_EQ(errors.size(), 1);
    EXPECT_EQ(Json::parse(errors[0])["action"], "menu");
}
