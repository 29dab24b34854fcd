#include <gmock/gmock.h>

#include "backend/analytics/AnalyticServiceFactory.h"
#include "backend/auth/GamingServicesFactory.h"
#include "backend/http/HttpErrors.h"
#include "backend/http/WebRequestDataSender.h"
#include "backend/hub/Bootstrapper.h"
#include "core/utils/ApplicationFocusListener.h"
#include "platform/containers/Container.h"
#include "platform/web/HttpClient.h"
#include "presentation/links/WebPageFactory.h"
#include "support/Backends.h"
#include "support/Outcome.h"

using namespace Fenn;
using namespace Fenn::Foundation::Storage;
using platform::Json;
using platform::Ref;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

namespace {

class Settings : public BackendHub::IProjectSettings, public platform::Living {
public:
    float SessionResetDuration() const override { return 300; }
    std::shared_ptr<const GameData::GameDataConfig> GetGameDataConfig() const override { return gameData; }
    std::shared_ptr<const Networking::NetworkSettings> GetNetworkSettings() const override { return network; }
    std::shared_ptr<const GameService::GamingServiceSettings> GetGamingServiceSettings() const override {
        return gamingService;
    }
    std::shared_ptr<const Analytic::AnalyticSettings> GetAnalyticsSettings() const override {
        return analytics;
    }
    std::shared_ptr<const UI::ExternalUrlsSettings> GetExternalUrlsSettings() const override { return urls; }
    std::string RateAppURL() const override { return "market://details?id=tindle"; }
    std::string ContactUsURL() const override { return "mailto:hello@tindle.example"; }

    std::shared_ptr<GameData::GameDataConfig> gameData = std::make_shared<GameData::GameDataConfig>();
    std::shared_ptr<Networking::NetworkSettings> network = std::make_shared<Networking::NetworkSettings>();
    std::shared_ptr<GameService::GamingServiceSettings> gamingService =
        std::make_shared<GameService::GamingServiceSettings>();
    std::shared_ptr<Analytic::AnalyticSettings> analytics = std::make_shared<Analytic::AnalyticSettings>();
    std::shared_ptr<UI::ExternalUrlsSettings> urls = std::make_shared<UI::ExternalUrlsSettings>();
};

// All services of the backend, bound as the app binds them.
struct House {
    House() {
        container.Bind<Foundation::SharedGUIDManager, Foundation::ISharedGUIDManager>();
        container.Bind<EnvironmentPrefixProvider, IEnvironmentPrefixProvider>();
        container.Bind<StorageManager, IStorageManager>();
        container.BindInterfaces<Varrow::Tindle::AnalyticServiceFactory>();
        container.BindInterfacesAndSelf<GamingService::GamingServicesFactory>();
        container.Bind<GameData::ActivityProgressTracker, GameData::IActivityProgressTracker>();
        container.Bind<BackendHub::Bootstrapper, BackendHub::IBootstrapper>();
    }
    template <class T>
    Ref<T> Get() {
        return container.Resolve<T>();
    }
    platform::Container container{"Project"};
};

class BootstrapperTest : public testing::Test {
protected:
    BootstrapperTest() {
        settings->gamingService->apiUrl = game.ApiUrl();
        settings->analytics->endpointUrl = host.EventsAddress();
        settings->analytics->basicAuthHeader = "dGluZGxlOnRlc3Q=";
        settings->gameData->Version = 1;
        settings->gameData->ActivityTypes = {{"tracing"}};
        settings->gameData->Themes = {{.Name = "farm", .Activities = {{.Type = "tracing", .Name = "Trace"}}}};
    }

    ~BootstrapperTest() override {
        for (const platform::LogLine& line : app.Lines())
            EXPECT_THAT(line.text, Not(testing::ContainsRegex("(access|refresh)[0-9]|dGluZGxl")));
        for (const Server::Request& request : host.Requests())
            if (request.Path() != "/signer")
                EXPECT_THAT(request.Header("Authorization"), Not(StartsWith("Bearer"))) << request.Line();
    }

    void ForgetAddresses() {
        settings->gamingService->apiUrl.clear();
        settings->analytics->endpointUrl.clear();
    }

    platform::Task<> Begin() { return house->Get<BackendHub::IBootstrapper>()->Bootstrap(settings); }
    void Start() {
        OutcomeOf(app, Begin());
        app.RunUntil([&] { return Tracker()->GetUserData() != nullptr; });
    }
    void Restart() {
        house.reset();
        app.Restart();
        house.emplace();
    }
    Ref<GameData::IActivityProgressTracker> Tracker() {
        return house->Get<GameData::IActivityProgressTracker>();
    }
    void Fire(const std::string& event) {
        house->Get<Olm_Core::EnvCore::Analytics::IAnalyticsAdapter>()->Fire({{"event_type", event}});
    }
    std::string Stored(const std::string& key) {
        return house->Get<IStorageManager>()->Load<std::string>(StorageType::Preferences, key);
    }
    static std::string Route(const std::string& method, const std::string& path) {
        return method + " " + GameBackend::root + path;
    }

    GameBackend game;
    EventsAndFilesHost host;
    TestApp app;
    std::shared_ptr<Settings> settings = std::make_shared<Settings>();
    std::optional<House> house{std::in_place};
};

}  // namespace

TEST_F(BootstrapperTest, TheFirstStartTellsTheBackendWhoPlaysAndWhatHappens) {
    // What the app does before, with a client of its own.
    game.SetConfig("game", {{"VersionNumber", 1}});
    const auto sender = std::make_shared<Networking::WebRequestDataSender>(nullptr, 2, 32);
    const auto client = std::make_shared<Networking::ApiClient>(sender);
    const auto tokens = std::make_shared<GamingService::TokenManager>(*settings->gamingService,
                                                                      house->Get<IStorageManager>());
    GamingService::ConfigsService configs(settings->gamingService, client, tokens);
    EXPECT_EQ(OutcomeOf(app, configs.GetConfigsByConfigCode("game", "1.0.1")).Data["VersionNumber"], 1);
    EXPECT_EQ(OutcomeOf(app, platform::The<platform::HttpClient>().Send(
                                 {.method = "HEAD", .address = host.EventsAddress()}))
                  .status,
              405);

    Fire("early");
    app.Expect("Resource not found");  // a new player has no save
    Start();
    Fire("late");
    app.RunUntil([&] { return host.Events().size() == 2; });

    const std::string clientId = tokens->ClientId().ToText();
    EXPECT_THAT(
        game.Lines(),
        ElementsAre(Route("GET", "/Games/tndl/Configs/game?clientId=" + clientId + "&gameVersion=1.0.1"),
                    Route("POST", "/Auth/signupAnonymous"), Route("GET", "/Accounts"), Route("GET", "/Users"),
                    Route("POST", "/Users"), Route("POST", "/Games/tndl/Users/7/Sessions"),
                    Route("GET", "/Games/tndl/Users/7/Saves")));
    const std::vector<Server::Request> requests = game.Requests();
    EXPECT_EQ(requests[0].Header("Authorization"), "");
    EXPECT_EQ(platform::ParseJson(requests[1].body)["clientId"], clientId);

    EXPECT_THAT(host.Lines(), ElementsAre("HEAD /events", "POST /events", "POST /events"));
    const std::vector<Json> events = host.Events();
    EXPECT_EQ(events[0]["event_name"], "early");
    EXPECT_EQ(events[1]["event_name"], "late");
    EXPECT_EQ(events[1]["event_index"], 1);
    EXPECT_EQ(events[1]["user_id"], 7);
    EXPECT_EQ(events[1]["account_id"], 3);
    EXPECT_EQ(Tracker()->GetUserData()->AccountId, clientId + ".3");
}

TEST_F(BootstrapperTest, TheNextStartFindsTheSamePlayerAndProgress) {
    app.Expect("Resource not found");
    Start();
    const std::string install = Stored("PlayerRefsKeyInstallGuid");
    OutcomeOf(app, Tracker()->TrackActivityComplete("farm", "tracing", 0));
    const auto saves =
        OutcomeOf(app, house->Get<GamingService::IGamingServicesFactory>()->GetGameSavesService());
    saves->CacheSaveData(7, *Tracker()->GetUserData());

    Restart();
    app.Expect("Resource not found");
    Start();
    EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).ActivitiesCompleted, 1);
    EXPECT_EQ(game.Count(Route("POST", "/Auth/signupAnonymous")), 1);
    EXPECT_EQ(game.Count(Route("POST", "/Auth/refresh")), 1);
    EXPECT_EQ(game.Count(Route("POST", "/Users")), 1);
    EXPECT_EQ(Stored("PlayerRefsKeyInstallGuid"), install);

    // Offline the player is known, and everything else is there.
    Restart();
    game.Close();
    host.Close();
    Start();
    EXPECT_EQ(Tracker()->GetUserData()->UserId, 7);
    EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).ActivitiesCompleted, 1);
}

TEST_F(BootstrapperTest, WithoutAnyAddressEverythingButTheBackendIsThere) {
    ForgetAddresses();
    for (const int completedBefore : {0, 1}) {
        const size_t linesBefore = app.Lines().size();
        const platform::Task<> start = Begin();
        Fire("dropped");
        for (int frame = 0; frame < 5; ++frame) app.Step();
        ASSERT_TRUE(start.IsDone());
        std::vector<std::string> lines;
        for (size_t i = linesBefore; i < app.Lines().size(); ++i) lines.push_back(app.Lines()[i].text);
        EXPECT_THAT(lines,
                    ElementsAre(StartsWith("This device is not signed in"), testing::HasSubstr("dead end")));

        EXPECT_EQ(platform::The<UI::UrlLookupService>().GetUrl(UI::UrlKey::ContactUs),
                  "mailto:hello@tindle.example");
        EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).ActivitiesCompleted, completedBefore);
        OutcomeOf(app, Tracker()->TrackActivityComplete("farm", "tracing", 0));
        EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).FavouriteActivity->Name, "Trace");
        const auto saves =
            OutcomeOf(app, house->Get<GamingService::IGamingServicesFactory>()->GetGameSavesService());
        saves->CacheSaveData(0, *Tracker()->GetUserData());
        app.Run(90);
        Restart();
    }
    EXPECT_THAT(game.Lines(), IsEmpty());
    EXPECT_THAT(host.Lines(), IsEmpty());
}

TEST_F(BootstrapperTest, ALongAbsenceBeginsANewSession) {
    app.Put("shell.scene",
            R"({"objects": [{"name": "Focus", "components": [{"$type": "ApplicationFocusListener"}]}]})");
    app.Open("shell");
    game.On(Route("GET", "/Games/tndl/Users/7/Saves"), [](const Server::Request&) {
        return Server::Answer{200, R"({"saveData": {"ConfigVersion": 1}})"};
    });
    Start();
    Fire("before");
    app.RunUntil([&] { return host.Events().size() == 1; });

    app.Runtime().notices.SetFocused(false);
    app.Runtime().clock.Sleep(301);
    app.Runtime().notices.SetFocused(true);
    Fire("after");
    const std::string sessions = Route("POST", "/Games/tndl/Users/7/Sessions");
    app.RunUntil([&] { return host.Events().size() == 2 && game.Count(sessions) == 2; });
    EXPECT_NE(host.Events()[0]["session_guid"], host.Events()[1]["session_guid"]);
    EXPECT_EQ(host.Events()[1]["event_index"], 0);
}

TEST_F(BootstrapperTest, TokensStayWithTheHostThatGaveThem) {
    app.Expect("Resource not found");
    Start();
    const size_t refreshes = game.Count(Route("POST", "/Auth/refresh"));

    host.Script("POST /events", {{401}});
    app.Expect("Failed to send event");
    app.Expect("A task failed");
    Fire("refused");
    app.RunUntil([&] { return host.Count("POST /events") == 1; });
    app.Run(1);
    EXPECT_EQ(game.Count(Route("POST", "/Auth/refresh")), refreshes);

    game.Script(Route("GET", "/Users"), {{302, "", {{"Location", host.Address() + "/Users"}}}});
    const auto users = OutcomeOf(app, house->Get<GamingService::IGamingServicesFactory>()->GetUsersService());
    EXPECT_EQ(FailureOf<Networking::HttpError>(app, users->GetUsers()), "HTTP Error: 302");
    EXPECT_EQ(host.Count("GET /Users"), 0);

    host.Script("POST /signer", {{401}});
    const auto signer = house->Get<GamingService::IGamingServicesFactory>()->GetUrlSigningService();
    EXPECT_EQ(OutcomeOf(app, signer->SignUrls({"a", "b"})).Signatures.size(), 2);
    EXPECT_EQ(host.Count("POST /signer"), 2);
    EXPECT_EQ(game.Count(Route("POST", "/Auth/refresh")), refreshes + 1);
}

TEST_F(BootstrapperTest, WhatIsMissingInTheSettingsStopsNothingElse) {
    settings->gamingService = nullptr;
    settings->urls = nullptr;
    app.Expect("no Fenn.GameService.GamingServiceSettings");
    app.Expect("no Fenn.UI.ExternalUrlsSettings");
    OutcomeOf(app, Begin());
    EXPECT_TRUE(OutcomeOf(app, house->Get<Analytic::IAnalyticServiceFactory>()->GetService()));
}

TEST_F(BootstrapperTest, TheAppMayEndInTheMiddleOfItsStart) {
    game.Script(Route("GET", "/Accounts"), {{.fault = Server::Fault::Stalled}});
    const platform::Task<> start = Begin();
    app.RunUntil([&] { return game.Count(Route("GET", "/Accounts")) == 1; });
    house.reset();
    app.Quit();
    EXPECT_FALSE(start.IsDone());
}
