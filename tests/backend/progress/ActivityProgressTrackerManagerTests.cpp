/*
 * Plays through how a child's progress survives restarts, lost connections and a change of
 * account. After sign-in the manager sets the record cached on the device against the save on the
 * server, and the outcome shows in the tracker and in the cache of the user. Client holds the
 * objects of one app run, while Home keeps backend, app and settings across runs and swaps the
 * Client on Restart. SignIn must precede whatever touches the cache, because it fetches the saves
 * service, and answers must be scripted before the step that asks for them.
 */
#include <gmock/gmock.h>

#include "backend/auth/GamingServicesFactory.h"
#include "backend/http/WebRequestDataSender.h"
#include "backend/progress/ActivityProgressTrackerManager.h"
#include "platform/description/Records.h"
#include "platform/web/HttpClient.h"
#include "presentation/utils/SessionTimeTracker.h"
#include "support/Backends.h"
#include "support/Outcome.h"
#include "support/PlainSettings.h"

using namespace Fenn;
using namespace Fenn::Foundation::Storage;
using GameData::Models::UserData;
using Fault = Server::Fault;

namespace {

// The backend's first account has user 7, and the tests that script or count this route rely on
// that id.
const std::string savesRoute = std::string("GET ") + GameBackend::root + "/Games/tndl/Users/7/Saves";

// One run of the app, as far as progress goes.
struct Client {
    Task<> SignIn() {
        return factory->InternalInitialize(settings->gamingService, sender, sessions, nullptr);
    }

    // Has to stay the first member: Client is an aggregate built from the settings alone. The
    // others fall back on their initialisers, in order, so each may use those above it.
    std::shared_ptr<PlainSettings> settings;
    std::shared_ptr<EnvironmentPrefixProvider> prefix = std::make_shared<EnvironmentPrefixProvider>();
    std::shared_ptr<Foundation::SharedGUIDManager> keychain =
        std::make_shared<Foundation::SharedGUIDManager>();
    std::shared_ptr<StorageManager> storage = std::make_shared<StorageManager>(prefix, keychain);
    std::shared_ptr<Networking::WebRequestDataSender> sender =
        std::make_shared<Networking::WebRequestDataSender>(nullptr, 2, 32);
    std::shared_ptr<Utils::SessionTimeTracker> sessions = std::make_shared<Utils::SessionTimeTracker>(300);
    std::shared_ptr<GamingService::GamingServicesFactory> factory =
        std::make_shared<GamingService::GamingServicesFactory>(storage);
    std::shared_ptr<GameData::ActivityProgressTracker> tracker =
        std::make_shared<GameData::ActivityProgressTracker>();
    std::shared_ptr<GameData::ActivityProgressTrackerManager> manager =
        std::make_shared<GameData::ActivityProgressTrackerManager>(factory, tracker);
    // Null until Home::SignIn fills it, and so again after each restart.
    Ref<GamingService::IGameSavesService> saves;
};

// A child's device and the backend.
struct Home {
    Home() {
        settings->gamingService->apiUrl = game.ApiUrl();
        // Makes 2 the current version, so a record or save with version 1 counts as outdated.
        settings->gameData->Version = 2;
    }

    void SignIn() {
        OutcomeOf(app, client->SignIn());
        client->saves = OutcomeOf(app, client->factory->GetGameSavesService());
    }
    void Begin() {
        client->manager->InternalInitialize(settings);
        // The step gives the manager the chance to send its requests. Before that none is open,
        // and waiting for zero would say nothing.
        app.Step();
        app.RunUntil([&] { return client->tracker->GetUserData() && The<HttpClient>().CountOpen() == 0; });
    }
    void ComeBackAfterALongAbsence() {
        client->sessions->HandleApplicationFocusChange(false);
        // Just over the 300 given to the session tracker, so the return counts as a long absence
        // and progress is loaded again.
        The<Clock>().Sleep(301);
        client->sessions->HandleApplicationFocusChange(true);
    }
    void Restart() {
        // The old run must be gone before the app restarts, so that the next Client finds only
        // what was stored and nothing left in memory.
        client.reset();
        app.Restart();
        client.emplace(settings);
    }

    void Cache(int32_t userId, int32_t version, const std::string& activity) {
        UserData record{.ConfigVersion = version, .UserId = userId};
        // An empty name gives a record without activities, which Cached() shows as "{}", unlike
        // "none" for no record at all.
        if (!activity.empty()) record.ActivityCompleteCount[activity] = 1;
        client->saves->CacheSaveData(userId, record);
    }
    std::string Cached(int32_t userId) {
        const auto record = client->saves->LoadCachedSaveData<UserData>(userId, 0);
        return record ? WriteJsonOf(record->ActivityCompleteCount) : "none";
    }
    // As the app does it at the end of an activity.
    void Complete(const std::string& type) {
        OutcomeOf(app, client->tracker->TrackActivityComplete("farm", type, 0));
        // Cached under the id that the record itself carries, which is 0 as long as no sign-in has
        // succeeded. Complete("tracing") adds one to the count "farm_tracing_0".
        const std::shared_ptr<UserData> record = client->tracker->GetUserData();
        client->saves->CacheSaveData(record->UserId, *record);
    }
    std::string Current() const { return WriteJsonOf(client->tracker->GetUserData()->ActivityCompleteCount); }

    GameBackend game;
    TestApp app;
    std::shared_ptr<PlainSettings> settings = std::make_shared<PlainSettings>();
    std::optional<Client> client{settings};
};

Server::Answer Save(const std::string& data) {
    return {200, R"({"id": 1, "userId": 7, "saveData": )" + data + "}"};
}

// The request arrives but the answer breaks off, so the client cannot know what the server holds.
// A 404, in contrast, settles that there is no save.
const Server::Answer lost = {.body = "{}", .fault = Fault::ClosedInBody};

Server::Answer Save(int version, const std::string& time) {
    return Save(R"({"ConfigVersion": )" + std::to_string(version) + R"(, "start_time": ")" + time +
                R"(", "ActivityCompleteCount": {"remote": 1}})");
}

}  // namespace

TEST(ProgressTest, TheNewestSaveWins) {
    const std::string past = "2025-06-01T10:00:00.000Z", future = "2025-06-03T10:00:00Z";
    // Means no cached record, whereas an empty local means a record without activities.
    constexpr int none = -1;
    struct Case {
        const char* name;
        int localVersion;
        const char* local;  // its only activity, or nothing
        Server::Answer remote;
        std::string chosen;
        const char* error = nullptr;
    };
    // A record cached by Home::Cache falls between the two dates: it beats a save of 1 June and
    // loses to one of 3 June. Time decides only between records of the current version that both
    // have activities. An empty local record gives way to an older save, and an empty save, though
    // newer, does not wipe out local activities.
    const Case cases[] = {
        {"nothing anywhere", none, "", {404}, "{}", "Resource not found."},
        {"a new device", none, "", Save(2, past), R"({"remote":1})"},
        {"never saved", 2, "local", {200, "null"}, R"({"local":1})", "the answer is empty"},
        {"offline", 2, "local", lost, R"({"local":1})"},
        {"played elsewhere", 2, "local", Save(2, future), R"({"remote":1})"},
        {"played here", 2, "local", Save(2, past), R"({"local":1})"},
        {"an offline start before", 2, "", Save(2, past), R"({"remote":1})"},
        {"local rules outdated", 1, "local", Save(2, past), R"({"remote":1})"},
        {"remote rules outdated", 2, "local", Save(1, future), R"({"local":1})",
         "Game save data version 1 is different than config version 2"},
        {"empty save", 2, "local", Save("{}"), R"({"local":1})",
         "Game save data version -1 is different than config version 2"},
        {"emptied elsewhere", 2, "local",
         Save(R"({"ConfigVersion": 2, "start_time": "2025-06-03T10:00:00Z"})"), R"({"local":1})"},
        {"unreadable save", 2, "local", Save(R"({"ConfigVersion": 2, "start_time": "secret"})"),
         R"({"local":1})", "start_time"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        // Each case gets a device and a backend of its own, so neither cache nor request count
        // carries over.
        Home home;
        home.SignIn();
        if (c.localVersion != none) home.Cache(7, c.localVersion, c.local);
        home.game.Script(savesRoute, {c.remote});
        if (c.error) home.app.Expect(c.error);
        home.Begin();
        EXPECT_EQ(home.Current(), c.chosen);
        EXPECT_EQ(home.Cached(7), c.chosen);
        EXPECT_EQ(home.game.Count(savesRoute), 1u);  // though the account has been reported twice
        // An unreadable field is reported by its name; its content must stay out of the log.
        EXPECT_FALSE(home.app.HasLogged("secret"));
    }
}

TEST(ProgressTest, AnActivityCompletedWhileTheSaveIsOnItsWayIsKept) {
    Home home;
    home.SignIn();
    home.game.Script(savesRoute, {Save(2, "2025-06-01T10:00:00Z")});
    home.Begin();

    Server::Answer late = Save(2, "2025-06-01T10:00:00Z");
    late.fault = Fault::Stalled;
    // The return sets off two requests for the save, hence two held answers, and a count of 3 with
    // the one from Begin.
    home.game.Script(savesRoute, {late, late});
    home.ComeBackAfterALongAbsence();
    home.app.RunUntil([&] { return home.game.Count(savesRoute) == 3; });
    home.Complete("tracing");
    home.app.Run(0.2);
    // Taken after the activity, so a different record can only come from the held answers. Holding
    // the pointer also keeps the old address from being used again, which the comparison below
    // needs.
    const std::shared_ptr<UserData> before = home.client->tracker->GetUserData();
    home.game.Release();
    home.app.RunUntil([&] { return home.client->tracker->GetUserData() != before; });
    // Leaves time for the second held answer, which must not drop the activity either.
    home.app.Run(0.5);
    EXPECT_EQ(home.Current(), R"({"remote":1,"farm_tracing_0":1})");
}

TEST(ProgressTest, WhatWasPlayedBeforeTheFirstSignInGoesToTheNewUserOnce) {
    Home home;
    home.SignIn();
    home.Cache(0, 2, "first");
    home.game.Script(savesRoute, {lost});
    home.Begin();
    // The save is unknown after the lost answer, so what user 0 played is not taken over yet.
    EXPECT_EQ(home.Current(), "{}");
    home.Complete("tracing");

    home.Restart();
    home.SignIn();
    home.app.Expect("Resource not found.");
    home.Begin();
    // Now the server has said that there is no save, and both parts come together, each counted
    // once.
    EXPECT_EQ(home.Current(), R"({"farm_tracing_0":1,"first":1})");
    EXPECT_EQ(home.client->tracker->GetUserData()->UserId, 7);
    EXPECT_EQ(home.client->tracker->GetUserData()->AccountId,
              home.client->keychain->GetString("group.com.varrow.shared").value() + ".3");
    EXPECT_EQ(home.Cached(7), R"({"farm_tracing_0":1,"first":1})");
    // Emptied by the takeover, so a further start cannot add the same activities again.
    EXPECT_EQ(home.Cached(0), "{}");
}

TEST(ProgressTest, TheUserOfALostAccountLeavesItsProgressToTheNext) {
    const auto on = [](const std::string& route) {
        const size_t space = route.find(' ');
        // Puts the API root behind the method: for "GET /Users" the space is at 3, so "GET " is
        // followed by the root and then "/Users".
        return route.substr(0, space + 1) + GameBackend::root + route.substr(space + 1);
    };
    Home home;
    home.SignIn();
    home.app.Expect("Resource not found.");
    home.Begin();
    home.Complete("tracing");

    // The server fails at each step of the way once.
    home.game.On(on("GET /Users"), [](const auto&) { return Server::Answer{200, R"([{"id": 8}])"}; });
    home.game.On(on("POST /Games/tndl/Users/8/Sessions"),
                 [](const auto&) { return Server::Answer{200, R"({"id": 5, "userId": 8})"}; });
    // The refused refreshes cost the app the account of user 7. It has to sign up anew, and the
    // handler above then names user 8.
    home.game.Script(on("POST /Auth/refresh"), {{400}, {400}});
    home.app.Expect("The account could not be opened");
    for (int user = 7; user <= 8; ++user) home.app.Expect("Resource not found.");
    // Each round gets one step further before the connection breaks. The progress has to outlast
    // all three breaks, though no round completes the move to user 8.
    for (const char* step : {"POST /Auth/signupAnonymous", "GET /Users", "GET /Games/tndl/Users/8/Saves"}) {
        SCOPED_TRACE(step);
        home.Restart();
        home.game.Script(on(step), {lost});
        home.SignIn();
        home.Begin();
    }
    home.Restart();
    // With this 404 it is settled that user 8 has no save, so the progress moves over and the
    // record of user 7 is left empty.
    home.game.Script(on("GET /Games/tndl/Users/8/Saves"), {{404}});
    home.SignIn();
    home.Begin();
    EXPECT_EQ(home.Current(), R"({"farm_tracing_0":1})");
    EXPECT_EQ(home.Cached(8), R"({"farm_tracing_0":1})");
    EXPECT_EQ(home.Cached(7), "{}");
}

TEST(ProgressTest, AClockThatWentBackLosesNothing) {
    Home home;
    home.SignIn();
    // Written as JSON because Home::Cache sets no start time. The cached 4 June is later than the
    // save's 3 June, so the local record stays.
    auto record = ReadJsonAs<UserData>(R"({"ConfigVersion": 2, "start_time": "2025-06-04T10:00:00Z",
                                           "UserId": 7, "ActivityCompleteCount": {"local": 1}})");
    home.client->saves->CacheSaveData(7, record);
    home.game.Script(savesRoute, {Save(2, "2025-06-03T10:00:00Z")});
    home.Begin();
    EXPECT_EQ(home.Current(), R"({"local":1})");
}

TEST(ProgressTest, AChildWhoBeganOfflineKeepsItsProgressWhenTheNetworkIsBack) {
    Home home;
    // Scripted ahead of SignIn, which is where the sign-up is sent. Losing it must not keep the
    // child from playing.
    home.game.Script(std::string("POST ") + GameBackend::root + "/Auth/signupAnonymous", {lost});
    home.SignIn();
    home.Begin();
    home.Complete("tracing");

    home.app.Expect("Resource not found.");
    home.ComeBackAfterALongAbsence();
    home.app.RunUntil([&] { return home.client->tracker->GetUserData()->UserId == 7; });
    EXPECT_EQ(home.Current(), R"({"farm_tracing_0":1})");
    // User 0 exists on the device alone, so the server must not be asked for its save.
    EXPECT_EQ(home.game.Count(std::string("GET ") + GameBackend::root + "/Games/tndl/Users/0/Saves"), 0u);
}

TEST(ProgressTest, WithoutAServerProgressIsFoundAgain) {
    Home home;
    // The Client shares this settings object, so the change also reaches the run that Home has
    // already built.
    home.settings->gamingService->apiUrl.clear();
    for (int start = 1; start <= 2; ++start) {
        home.SignIn();
        home.Begin();
        home.Complete("tracing");
        // The count goes on across the restart, 1 and then 2, while the statistics below show 1 at
        // both starts, as they cover the current run.
        EXPECT_EQ(home.Current(), R"({"farm_tracing_0":)" + std::to_string(start) + "}");
        EXPECT_EQ(OutcomeOf(home.app, home.client->tracker->GetStatistics()).ActivitiesCompleted, 1);
        home.Restart();
    }
    EXPECT_TRUE(home.game.Requests().empty());
}
