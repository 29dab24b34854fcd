#include <gmock/gmock.h>

#include "backend/analytics/AnalyticServiceFactory.h"
#include "backend/analytics/EndEventLoggers.h"
#include "backend/analytics/EndEvents.h"
#include "backend/http/WebRequestDataSender.h"
#include "platform/services/Container.h"
#include "presentation/utils/SessionTimeTracker.h"
#include "support/Backends.h"
#include "support/TestApp.h"

using namespace Fenn;
using namespace Fenn::Analytic;
using namespace Fenn::Foundation::Storage;
using testing::ElementsAre;
using Fault = Server::Fault;

namespace {

class Players : public IAnalyticsGlobalParamsQuery {
public:
    int32_t UserId() const override { return 7; }
    int32_t AccountId() const override { return 3; }
};

// The app's way to its analytics, from one start to the next.
struct Client {
    explicit Client(std::shared_ptr<const AnalyticSettings> settings) : settings(std::move(settings)) {}

    void Begin() {
        factory->InternalInitialize(settings, sender, sessions, std::make_shared<Players>(), storage);
    }

    std::shared_ptr<const AnalyticSettings> settings;
    std::shared_ptr<EnvironmentPrefixProvider> prefix = std::make_shared<EnvironmentPrefixProvider>();
    std::shared_ptr<Foundation::SharedGUIDManager> keychain =
        std::make_shared<Foundation::SharedGUIDManager>();
    std::shared_ptr<StorageManager> storage = std::make_shared<StorageManager>(prefix, keychain);
    std::shared_ptr<Networking::WebRequestDataSender> sender =
        std::make_shared<Networking::WebRequestDataSender>(nullptr, 1, 1);
    std::shared_ptr<Utils::SessionTimeTracker> sessions = std::make_shared<Utils::SessionTimeTracker>(300);
    std::shared_ptr<Varrow::Tindle::AnalyticServiceFactory> factory =
        std::make_shared<Varrow::Tindle::AnalyticServiceFactory>();
};

struct AnalyticServiceTest : testing::Test {
    AnalyticServiceTest() {
        settings->endpointUrl = host.EventsAddress();
        settings->gameId = "tndl";
        settings->basicAuthHeader = "dGluZGxlOnRlc3Q=";
    }

    void Fire(const std::string& name) { client->factory->Fire({{"event_type", name}}); }
    void RunUntilSent(size_t count) {
        app.RunUntil([&] { return host.Requests().size() >= count; }, 60);
    }
    // "index name" of each event that has arrived.
    std::vector<std::string> Arrived() {
        std::vector<std::string> texts;
        for (const Json& event : host.Events())
            texts.push_back(event["event_index"].dump() + " " + event["event_name"].get<std::string>());
        return texts;
    }

    EventsAndFilesHost host;
    TestApp app;
    std::shared_ptr<AnalyticSettings> settings = std::make_shared<AnalyticSettings>();
    std::optional<Client> client{settings};
};

}  // namespace

TEST_F(AnalyticServiceTest, AnEventIsAnEnvelopeAroundItsData) {
    client->Begin();
    app.Run(2.5);
    client->factory->Fire({{"name", "menu"},
                           {"event_type", "screen_view"},
                           {"at", DateTime({.year = 2025, .month = 1, .day = 2})},
                           {"took", 0.1f},
                           {"count", 2},
                           {"first", true}});
    app.Run(0.9);
    EXPECT_TRUE(host.Requests().empty());
    RunUntilSent(1);

    const Server::Request request = host.Requests().front();
    EXPECT_EQ(request.Line(), "POST /events");
    EXPECT_EQ(request.Header("Content-Type"), "application/json");
    EXPECT_EQ(request.Header("Authorization"), "Basic dGluZGxlOnRlc3Q=");
    Json event = ParseJson(request.body);
    for (const char* guid : {"session_guid", "install_guid"}) {
        EXPECT_TRUE(Guid::Parse(event[guid].get<std::string>())) << guid;
        event[guid] = "";
    }
    EXPECT_TRUE(event["created_at"].get<std::string>().starts_with("2025-06-02T09:00:02."));
    event["created_at"] = "";
    EXPECT_EQ(
        WriteJson(event),
        R"({"session_guid":"","event_index":0,"event_name":"screen_view","event_data":)"
        R"("{\"name\":\"menu\",\"at\":\"2025-01-02T00:00:00.000Z\",\"took\":0.1,\"count\":2,\"first\":true}",)"
        R"("created_at":"","active_time":2,"install_guid":"","game_id":"tndl","user_id":7,"account_id":3,)"
        R"("app_version":"1.0.1"})");
}

TEST_F(AnalyticServiceTest, EventsGoOneByOneInTheirOrder) {
    Fire("early");
    app.Run(0.1);
    client->Begin();
    app.Step();
    host.Script("POST /events", {{.fault = Fault::Stalled}});
    for (const char* name : {"a", "b"}) {
        app.Run(0.8);
        Fire(name);
    }
    RunUntilSent(1);
    app.Run(2);
    EXPECT_EQ(host.Requests().size(), 1u);
    host.Release();
    RunUntilSent(3);
    EXPECT_THAT(Arrived(), ElementsAre("0 early", "1 a", "2 b"));
}

TEST_F(AnalyticServiceTest, ALongAbsenceBeginsANewSessionOfTheSameInstallation) {
    client->Begin();
    Fire("before");
    client->sessions->HandleApplicationFocusChange(false);
    The<Clock>().Sleep(301);
    client->sessions->HandleApplicationFocusChange(true);
    Fire("after");
    RunUntilSent(2);

    client.reset();
    app.Restart();
    settings->gameId.clear();
    client.emplace(settings);
    client->Begin();
    Fire("restarted");
    RunUntilSent(3);

    EXPECT_THAT(Arrived(), ElementsAre("0 before", "0 after", "0 restarted"));
    const std::vector<Json> events = host.Events();
    EXPECT_NE(events[0]["session_guid"], events[1]["session_guid"]);
    EXPECT_EQ(events[0]["install_guid"], events[2]["install_guid"]);
    EXPECT_FALSE(events[2].contains("game_id"));
}

TEST_F(AnalyticServiceTest, WithoutAConnectionAnEventIsTriedFiveTimesThenTheNext) {
    host.Script("POST /events", std::vector<Server::Answer>(5, {.fault = Fault::ClosedBefore}));
    client->Begin();
    Fire("lost");
    Fire("next");
    app.Expect("Failed to send event \"lost\" after 5 attempts. Dropping event.");
    RunUntilSent(1);
    for (const double wait : {2, 4, 8, 16, 30}) {
        const double before = The<Clock>().Now();
        RunUntilSent(host.Requests().size() + 1);
        EXPECT_NEAR(The<Clock>().Now() - before, wait, 0.4);
    }
    EXPECT_EQ(ParseJson(host.Requests().back().body)["event_name"], "next");
}

TEST_F(AnalyticServiceTest, ARefusedEventHoldsTheOthersUntilTheNextBatch) {
    for (const int status : {500, 401}) {
        SCOPED_TRACE(status);
        const size_t before = host.Requests().size();
        host.Script("POST /events", {{status, "secret"}});
        client->Begin();
        Fire("refused");
        Fire("held");
        app.Expect("Failed to send event \"refused\"");
        app.Expect(status == 500 ? "All retry attempts failed" : "Unauthorized access");
        app.Run(5);
        EXPECT_EQ(host.Requests().size(), before + 1);
        Fire("next");
        RunUntilSent(before + 3);
        EXPECT_FALSE(app.HasLogged("secret"));
        EXPECT_FALSE(app.HasLogged(settings->basicAuthHeader));
    }
    EXPECT_THAT(Arrived(), ElementsAre("0 refused", "1 held", "2 next", "0 refused", "1 held", "2 next"));
}

TEST_F(AnalyticServiceTest, WithoutAnAddressEventsAreDroppedInSilence) {
    settings->endpointUrl.clear();
    client->Begin();
    Fire("lost");
    app.Run(10);
    EXPECT_TRUE(app.Lines().empty());
}

TEST_F(AnalyticServiceTest, AnEventWithoutANameFailsByItself) {
    client->Begin();
    app.Expect("event_type");
    client->factory->Fire({{"name", "menu"}});
    Fire("good");
    RunUntilSent(1);
    EXPECT_THAT(Arrived(), ElementsAre("0 good"));
}

TEST_F(AnalyticServiceTest, SceneEventsReportWhatTheSceneSays) {
    Container container("test");
    container.Bind<Varrow::Tindle::AnalyticServiceFactory, IAnalyticServiceFactory>().Instance(
        client->factory);
    const auto report = [&](auto component, const auto& fill) {
        container.Inject(*component);
        fill(*component);
        Detach(component->ReportEvent());
    };
    const Ref<SceneObject> round = app.World().Make("Round");
    report(round->AddComponent<RunnerEndEventLogger>(), [](auto& logger) {
        logger.Theme = ThemeViewEvent::ROCKETSHIP;
        logger.Collected = 4;
    });
    report(round->AddComponent<SortEndEventLogger>(), [](auto& logger) {
        logger.Theme = ThemeViewEvent(9);
        logger.Name = "cookies";
        logger.SortAttempts = 3;
        logger.Sorts = 2;
    });
    report(round->AddComponent<TraceEndEventLogger>(), [](auto& logger) { logger.Shapes = 5; });
    app.Run(0.1);
    client->Begin();
    RunUntilSent(3);

    std::vector<std::string> data;
    for (const Json& event : host.Events()) data.push_back(event["event_data"].get<std::string>());
    EXPECT_THAT(
        data, ElementsAre(
                  R"({"theme":"rocket","collected":4,"target":0,"item":0})",
                  R"({"theme":"unknown","name":"cookies","attempts":3,"successes":2})",
                  R"({"theme":"wheels","shapes_attempted":0,"shapes_completed":0,"shapes":5,"randoms":0})"));
    EXPECT_THAT(Arrived(), ElementsAre("0 runner_end", "1 sort_end", "2 trace_end"));
}

TEST(EndEventsTest, EachRecordHasItsNamesOnTheWire) {
    EXPECT_EQ(WriteJsonOf(ColoringEndEvent{.Theme = "farm", .Image = "cow", .Fills = 3, .Colors = 2}),
              R"({"theme":"farm","image":"cow","fills":3,"colors":2,"refreshes":0})");
    LettersEndEvent letters;
    letters.Attempts = 2;
    EXPECT_EQ(WriteJsonOf(letters),
              R"({"theme":null,"name":null,"attempts":2,"successes":0,"random":false})");
    EXPECT_EQ(WriteJsonOf(SoundboardEndEvent{.SoundsPlayed = 9, .Sounds = 4}),
              R"({"theme":null,"sounds_played":9,"sounds":4})");
}
