#include <thread>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include "platform/base/Files.h"
#include "platform/device/AppLinks.h"
#include "platform/device/Keychain.h"
#include "platform/device/LocalNotifications.h"
#include "platform/device/Opener.h"
#include "platform/device/StoreReview.h"
#include "support/TestApp.h"

using testing::ElementsAre;

static Facts StartedWith(std::vector<std::string> options) {
    Facts facts;
    facts.launchArguments = std::move(options);
    return facts;
}

TEST(KeychainTest, IsSharedByTheStudiosAppsAndClosedToAllOthers) {
    TestApp app;
    Keychain ours, theirs;
    EXPECT_FALSE(ours.Find("guid"));
    ours.Set("guid", "1234");
    EXPECT_EQ(theirs.Find("guid"), "1234");
    theirs.Delete("guid");
    EXPECT_FALSE(ours.Find("guid"));

    const auto rights = [&](const char* path) {
        struct stat facts = {};
        stat((app.Folder() / path).c_str(), &facts);
        return facts.st_mode & 0777;
    };
    EXPECT_EQ(rights("fenn"), 0700u);
    EXPECT_EQ(rights("fenn/keychain.json"), 0600u);
}

TEST(KeychainTest, WhatCouldNotBeWrittenIsTriedAgain) {
    TestApp app;
    Keychain ours, theirs;
    WriteFile(app.Folder() / "fenn", "in the way");
    for (int time = 0; time < 2; ++time) app.Expect("Could not write");
    ours.Set("guid", "1234");
    EXPECT_EQ(ours.Find("guid"), "1234");

    std::filesystem::remove(app.Folder() / "fenn");
    theirs.Set("account", "3");
    EXPECT_EQ(ours.Find("account"), "3");
    EXPECT_EQ(theirs.Find("guid"), "1234");
}

TEST(OpenerTest, OnlyPagesAndMailLeaveTheApp) {
    TestApp app;
    std::vector<std::string> opened;
    The<Opener>().Opened().Add([&](const std::string& address) { opened.push_back(address); });
    for (const char* address :
         {"https://example.org/a?b=1;rm", "HTTP://example.org", "mailto:a@example.org", "file:///etc/passwd",
          "javascript:alert(1)", "-v", "", "market://details?id=org.tindle.play"})
        The<Opener>().Open(address);
    EXPECT_THAT(opened,
                ElementsAre("https://example.org/a?b=1;rm", "HTTP://example.org", "mailto:a@example.org"));
    EXPECT_TRUE(app.HasLogged("of the kind 'file'"));
    app.Run(0.1);
    EXPECT_TRUE(app.HasLogged("The store shows its rating prompt."));
}

TEST(StoreReviewTest, TheStoreMayRefuse) {
    TestApp app(StartedWith({"--store-review=QuotaExceeded"}));
    const Task<std::string> asked = The<StoreReview>().Request();
    EXPECT_FALSE(asked.IsDone());
    app.Step();
    ASSERT_TRUE(asked.IsDone());
    Detach([](Task<std::string> task) -> Task<> { EXPECT_EQ(co_await task, "QuotaExceeded"); }(asked));
}

TEST(AppLinksTest, LinksAreHeardOnTheMainThreadAndNeverLogged) {
    TestApp app(StartedWith({"senses", "--quiet", "olm-tndl://tnd?id_token=secret"}));
    AppLinks& links = The<AppLinks>();
    EXPECT_EQ(links.LaunchLink(), "olm-tndl://tnd?id_token=secret");

    std::vector<std::string> heard;
    links.Received().Add([&](const std::string& link) { heard.push_back(link); });
    std::jthread([&] { links.Receive("olm-tndl://tnd?id_token=other"); }).join();
    links.Receive("olm-tndl://" + std::string(AppLinks::longest, 'x'));
    EXPECT_TRUE(heard.empty());
    app.Step();
    EXPECT_THAT(heard, ElementsAre("olm-tndl://tnd?id_token=other"));
    EXPECT_TRUE(app.HasLogged("too long"));
    EXPECT_FALSE(app.HasLogged("olm-tndl"));
}

TEST(LocalNotificationsTest, AreKeptAcrossStartsAndShownWhenDue) {
    TestFolder folder;
    const auto start = [&](const std::function<void(Frame&, LocalNotifications&)>& run) {
        Frame app({.facts = {.dataFolder = folder.Path()}, .clock = Clock::Drive::ByHand, .seed = 1});
        run(app, The<LocalNotifications>());
    };
    std::vector<std::string> lines;
    Subscription listening = Log::Written().Add([&](const LogLine& line) { lines.push_back(line.text); });

    start([&](Frame& app, LocalNotifications& notes) {
        notes.Open({"default", "Notifications", "Main notifications"});
        notes.RequestPermission();
        EXPECT_EQ(notes.GetPermission(), LocalNotifications::Permission::Pending);
        app.Step(0);
        EXPECT_EQ(notes.GetPermission(), LocalNotifications::Permission::Granted);

        const DateTime now = The<Clock>().LocalNow();
        EXPECT_EQ(notes.Schedule("Hello", "Come and play", now.AddSeconds(60)), 1);
        EXPECT_EQ(notes.Schedule("Tomorrow", "Again", now.AddDays(1)), 2);
        EXPECT_EQ(notes.Schedule("Next week", "Once more", now.AddDays(7)), 3);
        app.Step(30);
        EXPECT_THAT(lines, testing::Not(testing::Contains(testing::HasSubstr("Come and play"))));
        app.Step(31);
        EXPECT_THAT(lines, testing::Contains(testing::HasSubstr("Come and play")));
        EXPECT_EQ(notes.CountDelivered(), 1u);
        notes.ClearDelivered();
        The<Clock>().Sleep(1);
    });
    start([&](Frame&, LocalNotifications& notes) {
        EXPECT_EQ(notes.CountScheduled(), 2u);
        EXPECT_EQ(notes.CountDelivered(), 0u);
        notes.CancelAll();
        EXPECT_EQ(notes.Schedule("New", "One", The<Clock>().LocalNow().AddDays(1)), 4);
    });
    listening.End();
}
