/*
 * Starts the whole backend against two local servers, one for the game backend and one for events
 * and files, and checks what is sent, in which order, and what outlives a restart or the loss of a
 * server. The fixture builds the services as one House: MoveIn makes it and listens to its account
 * events, MoveOut drops it, and Restart does both around a restart of the app, while servers and
 * settings stay. Settings have to be changed before the services read them, and the newer client's
 * address is copied in MoveIn. Requests and events are then compared as lines of text.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "backend/analytics/AnalyticServiceFactory.h"
#include "backend/auth/GamingServicesFactory.h"
#include "backend/configs/ConfigLoaders.h"
#include "backend/configs/DeploymentSettings.h"
#include "backend/configs/RemoteConfig.h"
#include "backend/http/ConnectionStatusManager.h"
#include "backend/http/HttpErrors.h"
#include "backend/http/WebRequestDataSender.h"
#include "backend/hub/Bootstrapper.h"
#include "backend/olm_core/AccountService.h"
#include "backend/olm_core/ApiService.h"
#include "backend/olm_core/TokenService.h"
#include "backend/olm_core/WebRequestFactory.h"
#include "backend/olm_core/WebRequestSender.h"
#include "backend/remote_configs/ConfigInstaller.h"
#include "core/app/ApplicationFocusListener.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "platform/assets/Assets.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/services/Container.h"
#include "platform/web/HttpClient.h"
#include "presentation/links/WebPageFactory.h"
#include "support/Backends.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"
#include "support/PlainSettings.h"

using namespace Fenn;
using namespace Fenn::Foundation::Storage;
using namespace Olm_Core::EnvCore::Configs;
namespace EnvCore = Olm_Core::EnvCore;
using Networking::InternetConnectionStatus;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;
using Varrow::Tindle::Configs::DeploymentSettings;
using Varrow::Tindle::Configs::Data::RemoteConfig;
using Varrow::Tindle::Configs::MainMenu::IFeaturedCategoryConfig;
using Varrow::Tindle::Configs::Upgrade::IUpgradeConfig;

namespace {

// Two sections of the configuration: one that the app's own document has, and one that it lacks.
struct Sections : Living {
    Sections(Ref<IConfigProvider<IFeaturedCategoryConfig>> featured,
             Ref<IConfigProvider<IUpgradeConfig>> upgrade)
        : featured(featured), upgrade(upgrade) {}

    Ref<IConfigProvider<IFeaturedCategoryConfig>> featured;
    Ref<IConfigProvider<IUpgradeConfig>> upgrade;
};

// All services of the backend, with both its clients, bound as the app binds them.
struct House {
    House() {
        container.Bind<Foundation::SharedGUIDManager, Foundation::ISharedGUIDManager>();
        container.Bind<EnvironmentPrefixProvider, IEnvironmentPrefixProvider>();
        container.Bind<StorageManager, IStorageManager>();
        container.BindInterfaces<Varrow::Tindle::AnalyticServiceFactory>();
        container.BindInterfacesAndSelf<GamingService::GamingServicesFactory>();
        container.Bind<GameData::ActivityProgressTracker, GameData::IActivityProgressTracker>();
        container.Bind<BackendHub::Bootstrapper, BackendHub::IBootstrapper>();
        container.Bind<Networking::ConnectionStatusManager, Networking::IConnectionStatusManager>();

        container.Bind<Olm_Core::Converter::IDataSerializer>().Instance(
            std::shared_ptr<Olm_Core::Converter::IDataSerializer>(
                std::make_shared<Olm_Core::Converter::DefaultJsonSerializer>()));
        container.BindInterfaces<Olm_Core::LocalStorage::PreferencesStorageService>();
        container.BindInterfaces<Olm_Core::Networking::Senders::WebRequestFactory>();
        container.BindInterfaces<Olm_Core::Networking::WebRequestSender>();
        container.BindInterfaces<EnvCore::Token::TokenService>();
        container.BindInterfaces<EnvCore::Networking::ApiService>();
        container.BindInterfaces<EnvCore::Account::AccountService>();
        // The version given here is the one that the newer client sends as gameVersion, and it is
        // part of the key under which the configuration is cached, "Configs_1.0.0".
        Varrow::Tindle::Configs::ConfigInstaller::Install(
            container, The<Assets>().Load<DefaultConfigsAsset>("DefaultConfigs"), "1.0.0");
        container.Bind<Sections>();
    }
    template <class T>
    Ref<T> Get() {
        return container.Resolve<T>();
    }
    Container container{"Project"};
};

class BootstrapperTest : public testing::Test {
protected:
    BootstrapperTest() {
        // The servers are declared before the other members and already have their addresses here.
        // The settings have to be filled before MoveIn, which copies one of them.
        settings->gamingService->apiUrl = game.ApiUrl();
        settings->analytics->endpointUrl = host.EventsAddress();
        settings->analytics->basicAuthHeader = "dGluZGxlOnRlc3Q=";
        MoveIn();
    }

    // Holds for each test of this fixture: no token or basic credential may show up in the log,
    // and of the requests to the second host only those to the signer may carry a bearer token.
    // The house goes first, so that what it logs on its way out is checked as well.
    ~BootstrapperTest() override {
        MoveOut();
        for (const LogLine& line : app.Lines())
            EXPECT_THAT(line.text, Not(testing::ContainsRegex("(access|refresh)[0-9]|dGluZGxl")));
        for (const Server::Request& request : host.Requests())
            if (request.Path() != "/signer")
                EXPECT_THAT(request.Header("Authorization"), Not(StartsWith("Bearer"))) << request.Line();
    }

    // The app's own, packed by the first test that needs it.
    static const std::filesystem::path& ContentFolder() {
        // Both are static, so packing happens once for all tests, and the content lives on as long
        // as the path to its output is in use.
        static PackedContent content;
        static const std::filesystem::path folder = [] {
            content.PutOwn("backend");
            content.Pack();
            return content.Output();
        }();
        return folder;
    }

    void MoveIn() {
        // This has to come first, as the House loads its DefaultConfigs asset while it is built.
        The<KeyedAssets>().SetRuntimePath(ContentFolder());
        // The older client reads its address from settings, the newer one from here. A test that
        // changes apiUrl afterwards must call Restart for both to agree.
        The<DeploymentSettings>().ApiUrl = settings->gamingService->apiUrl;
        settings->gameData = The<Assets>().Load<GameData::GameDataConfig>("GameDataConfig");
        house.emplace();
        // These handlers refer to the fixture, so the house must not outlive it.
        house->Get<GamingService::IGamingServicesFactory>()->OnAccountIdUpdated().Add(
            [this](const GamingService::AccountGameSession& who) {
                Tell(fmt::format("{}/{}/{}", who.AccountId, who.UserId, who.GameSessionId));
            });
        house->Get<GamingService::IGamingServicesFactory>()->OnAuthorised().Add(
            [this](const GamingService::UserAuthorizationData& data) {
                Tell(fmt::format("authorised {}", data.AccountId));
            });
    }
    void MoveOut() {
        house.reset();
        // The asset was loaded through the present app, so it is let go before the app restarts;
        // MoveIn loads it anew.
        settings->gameData = nullptr;
    }
    // The servers keep their record of requests, so the counts in events go on from the run
    // before.
    void Restart() {
        MoveOut();
        app.Restart();
        MoveIn();
    }

    // An event, and behind which request to the game backend it came.
    void Tell(const std::string& event) {
        // The count shows what an event waited for: "3/7/1 after 7" came when seven requests had
        // reached the game backend, and before the eighth.
        events.push_back(fmt::format("{} after {}", event, game.Requests().size()));
    }

    // Before the app starts the backend, the newer client gets the configuration, then the older one, with a
    // sender of its own, the settings; then somebody looks whether there is a network.
    void FetchConfigs() {
        // The embedded configuration must be there at once, without a frame; only the remote one
        // may take time.
        EXPECT_TRUE(house->Get<EmbeddedConfigLoader<RemoteConfig>>()->Fetch().IsDone());
        OutcomeOf(app, house->Get<RemoteConfigLoader<RemoteConfig>>()->Fetch());
    }
    void FetchSettings() {
        // No authorization service is set on this sender, so its request goes out without a token.
        // The token manager shares the house's storage, which is why the query has the same client
        // id as the sign-in later.
        const auto sender = std::make_shared<Networking::WebRequestDataSender>(nullptr, 2, 32);
        const auto client = std::make_shared<Networking::ApiClient>(sender);
        const auto tokens = std::make_shared<GamingService::TokenManager>(*settings->gamingService,
                                                                          house->Get<IStorageManager>());
        GamingService::ConfigsService configs(settings->gamingService, client, tokens);
        // Expects the server to have a configuration with this number, so a test that calls
        // StartAll has to call SetConfig first.
        EXPECT_EQ(OutcomeOf(app, configs.GetConfigsByConfigCode("game", "1.0.1")).Data["VersionNumber"], 1);
    }
    // The address is taken by value because the coroutine goes on after its caller's text may be
    // gone.
    static Task<InternetConnectionStatus> Probe(std::string address) {
        const HttpResponse answer =
            co_await The<HttpClient>().Send({.method = "HEAD", .address = std::move(address)});
        // A status of 0 means that no answer came. Any other counts as online, even an error,
        // since some server was reached.
        co_return answer.status ? InternetConnectionStatus::Online : InternetConnectionStatus::Offline;
    }

    Task<> Begin() { return house->Get<BackendHub::IBootstrapper>()->Bootstrap(settings); }
    void Start() {
        OutcomeOf(app, Begin());
        // The start may be over while requests are still open. Waiting for them as well keeps the
        // later checks of counts and exact lists from depending on timing.
        app.RunUntil([&] { return Tracker()->GetUserData() && The<HttpClient>().CountOpen() == 0; });
    }
    // The order is that of the expected requests: the newer client's configuration, the older
    // one's, and then the sign-in.
    void StartAll() {
        FetchConfigs();
        FetchSettings();
        EXPECT_EQ(OutcomeOf(app, Probe(host.EventsAddress())), InternetConnectionStatus::Online);
        Start();
    }

    bool IsOnline() {
        return OutcomeOf(app, house->Get<Networking::IConnectionStatusManager>()->IsConnectedToInternet());
    }
    Ref<GameData::IActivityProgressTracker> Tracker() {
        return house->Get<GameData::IActivityProgressTracker>();
    }
    // As the app does it at the end of an activity.
    void CompleteAnActivity() {
        OutcomeOf(app, Tracker()->TrackActivityComplete("radodarezo", "tracing", 0));
        const auto saves =
            OutcomeOf(app, house->Get<GamingService::IGamingServicesFactory>()->GetGameSavesService());
        // Writes the progress to the local cache, where the next start finds it even if no server
        // has a save.
        saves->CacheSaveData(Tracker()->GetUserData()->UserId, *Tracker()->GetUserData());
    }
    void Fire(const std::string& event) {
        house->Get<EnvCore::Analytics::IAnalyticsAdapter>()->Fire({{"event_type", event}});
    }
    void BeAwayForLong() {
        // The focus listener is a component of a scene, so a scene with nothing else in it is
        // opened before the focus changes. Between losing and regaining it the clock moves on by
        // 301 s.
        app.Put("shell.scene",
                R"({"objects": [{"name": "Focus", "components": [{"$type": "ApplicationFocusListener"}]}]})");
        app.Open("shell");
        The<Notices>().SetFocused(false);
        The<Clock>().Sleep(301);
        The<Notices>().SetFocused(true);
    }

    static std::string Route(const std::string& method, const std::string& path) {
        return method + " " + GameBackend::root + path;
    }
    // What the game backend was asked since the last call: "POST /Users as access1 {"name":"Player"}".
    std::vector<std::string> TakeAsked() {
        std::vector<std::string> lines;
        // asked stays where the last call ended, also across a Restart, so each request is handed
        // out once. The copy in the loop's head keeps the list steady while it is read.
        for (const std::vector<Server::Request> all = game.Requests(); asked < all.size(); ++asked) {
            const Server::Request& request = all[asked];
            const std::string bearer = request.Header("Authorization");
            // Cuts off the common root, so a target has to begin with it. A request without a
            // token gets no " as " part, which makes a missing or unexpected authorization visible
            // in the comparison.
            lines.push_back(request.method + " " + request.target.substr(strlen(GameBackend::root)) +
                            (bearer.empty() ? "" : " as " + bearer.substr(strlen("Bearer "))) +
                            (request.body.empty() ? "" : " " + request.body));
        }
        return lines;
    }

    GameBackend game;
    EventsAndFilesHost host;
    // Members are destroyed in reverse order, so the app goes before the two servers that it talks
    // to.
    TestApp app;
    std::shared_ptr<PlainSettings> settings = std::make_shared<PlainSettings>();
    std::optional<House> house;
    std::vector<std::string> events;
    size_t asked = 0;
};

}  // namespace

TEST_F(BootstrapperTest, TheFirstStartTellsTheBackendWhoPlaysAndNothingElse) {
    game.SetConfig("game", {{"VersionNumber", 1}});
    // Fired before the start: the event has to be kept and sent once the service is there, ahead
    // of later ones.
    Fire("early");
    app.Expect("Resource not found");  // a new player has no save
    StartAll();
    Fire("late");
    app.RunUntil([&] { return host.Events().size() == 2; });
    // Leaves time for requests that should not come, as the lists below are compared in full.
    app.Run(10);

    // Each client has an id of its own store: the newer one's comes from the account service, the
    // older one's from the key chain. The expected lines show which id goes with which request.
    const std::string newerId = house->Get<EnvCore::Account::IAccountService>()->ClientId().ToText();
    const std::string clientId =
        house->Get<IStorageManager>()->Load<Guid>(StorageType::KeyChain, "group.com.varrow.shared").ToText();
    EXPECT_THAT(TakeAsked(),
                ElementsAre("GET /Games/tndl/Configs?clientId=" + newerId + "&gameVersion=1.0.0",
                            "GET /Games/tndl/Configs/game?clientId=" + clientId + "&gameVersion=1.0.1",
                            "POST /Auth/signupAnonymous {\"clientId\":\"" + clientId +
                                R"(","createdInGame":"tndl","createdInPlatform":"LinuxPlayer"})",
                            "GET /Accounts as access1", "GET /Users as access1",
                            R"(POST /Users as access1 {"name":"Player"})",
                            R"(POST /Games/tndl/Users/7/Sessions as access1 {"sessionInfo":{}})",
                            "GET /Games/tndl/Users/7/Saves as access1"));
    // The seventh request, the one that opens the session.
    EXPECT_EQ(game.Requests()[6].Header("gameVersion"), "1.0.1");
    EXPECT_EQ(game.Requests()[6].Header("platform"), "LinuxPlayer");
    // At first nobody is known, hence the zeros. Account 3, user 7 and session 1 are told together
    // once the session is open, and the player counts as authorised before the save is asked for.
    EXPECT_THAT(events, ElementsAre("0/0/0 after 2", "3/7/1 after 7", "authorised 3 after 7"));

    EXPECT_THAT(host.Lines(), ElementsAre("HEAD /events", "POST /events", "POST /events"));
    const std::vector<Json> sent = host.Events();
    EXPECT_EQ(sent[0]["event_name"], "early");
    EXPECT_EQ(sent[1]["event_name"], "late");
    // The index counts from 0 within a session, and "early" has taken the 0.
    EXPECT_EQ(sent[1]["event_index"], 1);
    EXPECT_EQ(sent[1]["user_id"], 7);
    EXPECT_EQ(sent[1]["account_id"], 3);
    EXPECT_EQ(Tracker()->GetUserData()->AccountId, clientId + ".3");
}

TEST_F(BootstrapperTest, TheNextStartFindsTheSamePlayerAndProgress) {
    game.SetConfig("game", {{"VersionNumber", 1}});
    app.Expect("Resource not found");
    StartAll();
    CompleteAnActivity();
    Fire("first");
    app.RunUntil([&] { return host.Events().size() == 1; });
    const std::vector<std::string> before = TakeAsked();

    Restart();
    events.clear();
    app.Expect("Resource not found");
    StartAll();
    Fire("second");
    app.RunUntil([&] { return host.Events().size() == 2; });
    // The first two lines equal those of the first run, so both client ids were kept. The stored
    // refresh token replaces the sign-up, and no new user is made, since GET /Users finds the one
    // from before.
    EXPECT_THAT(TakeAsked(),
                ElementsAre(before[0], before[1], R"(POST /Auth/refresh {"refreshToken":"refresh1"})",
                            "GET /Accounts as access2", "GET /Users as access2",
                            R"(POST /Games/tndl/Users/7/Sessions as access2 {"sessionInfo":{}})",
                            "GET /Games/tndl/Users/7/Saves as access2"));
    // The first run made 8 requests and the two configurations make 10: account and user are told
    // from storage by then, with no session yet. Refresh, account, user and session bring the
    // count to 14, when session 2 is known.
    EXPECT_THAT(events, ElementsAre("3/7/0 after 10", "3/7/2 after 14", "authorised 3 after 14"));
    EXPECT_EQ(host.Events()[0]["install_guid"], host.Events()[1]["install_guid"]);
    // The server has no save, so the one completed activity can only come from the local cache.
    EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).ActivitiesCompleted, 1);

    // Offline the player is known, and everything else is there.
    Restart();
    game.Close();
    host.Close();
    // Start and not StartAll, whose earlier steps demand answers from both servers.
    Start();
    EXPECT_EQ(Tracker()->GetUserData()->UserId, 7);
    EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).ActivitiesCompleted, 1);
}

TEST_F(BootstrapperTest, PlayCountsAtOnceWhileTheServerIsOutOfOrder) {
    app.Expect("Resource not found");
    Start();
    CompleteAnActivity();
    const auto cached = [] { return The<Preferences>().FindText("PlayerRefsKey_LocalCacheSaveData"); };
    const auto before = cached();

    Restart();
    // Answers each attempt with 503, so the sign-in stays in its retries for the rest of the test.
    game.On(Route("POST", "/Auth/refresh"), [](const auto&) { return Server::Answer{503}; });
    const Task<> start = Begin();
    // No frame has run since Begin, so the player's progress has to be in place before the first
    // answer from the server.
    ASSERT_TRUE(Tracker()->GetUserData());
    EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).ActivitiesCompleted, 1);
    EXPECT_EQ(cached(), before);  // with its old time, or it would beat a later save on the server
    EXPECT_FALSE(start.IsDone());
}

TEST_F(BootstrapperTest, WithoutAnyAddressEverythingButTheBackendIsThere) {
    settings->gamingService->apiUrl.clear();
    settings->analytics->endpointUrl.clear();
    // The second round starts with what the first one leaves behind, one completed activity and a
    // cached configuration. completedBefore is thus both the number of the round and the expected
    // count.
    for (const int completedBefore : {0, 1}) {
        SCOPED_TRACE(completedBefore);
        // Needed in the first round as well: the constructor has already copied the address that
        // was cleared just now.
        Restart();
        // Gives the lines logged since its last call. next is a copy of its own that starts at the
        // present count, so what the restart logged is left out.
        auto takeLines = [&, next = app.Lines().size()]() mutable {
            std::vector<std::string> lines;
            for (; next < app.Lines().size(); ++next) lines.push_back(app.Lines()[next].text);
            return lines;
        };
        const auto deadEnd = ElementsAre(StartsWith("This device is not signed in"), HasSubstr("dead end"));

        const double before = The<Clock>().Now();
        FetchConfigs();
        // The clock has not moved, so without an address the fetches end without waiting or trying
        // again.
        EXPECT_EQ(The<Clock>().Now(), before);
        const Ref<Sections> sections = house->Get<Sections>();
        ASSERT_TRUE(sections->featured->Current());
        // The section comes from the app's own document at first, with an empty name, and from the
        // cached configuration in the second round. The upgrade section is in neither, so it stays
        // empty.
        EXPECT_EQ(sections->featured->Current()->Name, completedBefore ? "cached" : "");
        EXPECT_FALSE(sections->upgrade->Current());
        EXPECT_FALSE(IsOnline());
        EXPECT_THAT(takeLines(), IsEmpty());

        const Task<> start = Begin();
        Fire("dropped");
        // A few frames have to be enough: the start may not hang on a sign-in that cannot succeed.
        for (int frame = 0; frame < 5; ++frame) app.Step();
        ASSERT_TRUE(start.IsDone());
        EXPECT_THAT(takeLines(), deadEnd);
        EXPECT_TRUE(house->Get<Analytic::IAnalyticServiceFactory>()->GetService().IsDone());
        EXPECT_EQ(The<UI::UrlLookupService>().GetUrl(UI::UrlKey::ContactUs), "mailto:hello@tindle.example");

        const auto users =
            OutcomeOf(app, house->Get<GamingService::IGamingServicesFactory>()->GetUsersService());
        const auto older = users->GetUsers();
        const auto newer = house->Get<EnvCore::Account::IAccountService>()->GetAccountFromRemote({});
        // Both calls are over at once but report it differently: the older client's task fails
        // with an error, the newer one's gives a result that is marked as failed.
        ASSERT_TRUE(older.IsDone() && newer.IsDone());
        FailureOf<Networking::ConnectionError>(app, older);
        EXPECT_TRUE(OutcomeOf(app, newer).IsFailed());

        EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).ActivitiesCompleted, completedBefore);
        CompleteAnActivity();
        // Progress is kept under user 0 as long as nobody is signed in.
        EXPECT_EQ(Tracker()->GetUserData()->UserId, 0);
        EXPECT_EQ(OutcomeOf(app, Tracker()->GetStatistics()).FavouriteSong->Name, "SongFarm");

        const auto online = [] { return Completed(InternetConnectionStatus::Online); };
        // From here on the device counts as online although the backend has no address. Ninety
        // seconds of that must not start new attempts that fill the log.
        house->Get<Networking::IConnectionStatusManager>()->InternalInitialize(
            InternetConnectionStatus::Online, online, *settings->network);
        EXPECT_TRUE(IsOnline());
        app.Run(90);
        EXPECT_THAT(takeLines(), IsEmpty());
        BeAwayForLong();
        EXPECT_THAT(takeLines(), deadEnd);  // the new session was noticed
        EXPECT_EQ(The<HttpClient>().CountOpen(), 0);

        // Prepares the second round: the preferences outlive the restart, and the key ends with
        // the version that the House gives to its installer.
        The<Preferences>().SetText("Configs_1.0.0",
                                   R"({"data": {"featuredCategoryConfig": {"name": "cached"}}})");
    }
    EXPECT_THAT(game.Lines(), IsEmpty());
    EXPECT_THAT(host.Lines(), IsEmpty());
}

TEST_F(BootstrapperTest, ALongAbsenceBeginsANewSession) {
    // With a save on the server the "Resource not found" of the other tests does not come up, so
    // it need not be expected.
    game.On(Route("GET", "/Games/tndl/Users/7/Saves"), [](const Server::Request&) {
        return Server::Answer{200, R"({"saveData": {"ConfigVersion": 1}})"};
    });
    Start();
    Fire("before");
    app.RunUntil([&] { return host.Events().size() == 1; });

    BeAwayForLong();
    Fire("after");
    const std::string sessions = Route("POST", "/Games/tndl/Users/7/Sessions");
    // The start opened the first session and the return after 301 s the second, so the route is
    // counted twice.
    app.RunUntil([&] { return host.Events().size() == 2 && game.Count(sessions) == 2; });
    EXPECT_NE(host.Events()[0]["session_guid"], host.Events()[1]["session_guid"]);
    // The new session has its own guid and begins to count its events at 0 again.
    EXPECT_EQ(host.Events()[1]["event_index"], 0);
}

TEST_F(BootstrapperTest, AnAbsenceDuringTheSignInIsNoPlay) {
    // Holds up the sign-in, so that the absence falls into the middle of the start.
    game.Script(Route("POST", "/Auth/signupAnonymous"), {{.fault = Server::Fault::Stalled}});
    const Task<> start = Begin();
    BeAwayForLong();
    OutcomeOf(app, start);
    Fire("after");
    app.RunUntil([&] { return host.Events().size() == 1; });
    // The clock moved on by 301 s during the absence alone, so a value below 300 shows that this
    // time was not counted as play.
    EXPECT_LT(host.Events()[0]["active_time"], 300);
}

TEST_F(BootstrapperTest, TokensStayWithTheHostThatGaveThem) {
    app.Expect("Resource not found");
    Start();
    // The number before any refusal; the checks below compare with it instead of assuming that the
    // start made no refresh.
    const size_t refreshes = game.Count(Route("POST", "/Auth/refresh"));

    host.Script("POST /events", {{401}});
    app.Expect("Failed to send event");
    app.Expect("A task failed");
    Fire("refused");
    app.RunUntil([&] { return host.Count("POST /events") == 1; });
    // Gives a wrongly started refresh the time to reach the game backend before the count is
    // compared.
    app.Run(1);
    EXPECT_EQ(game.Count(Route("POST", "/Auth/refresh")), refreshes);

    // A redirect to the other host must end as an error. If it were followed, the request could
    // take the player's token there.
    game.Script(Route("GET", "/Users"), {{302, "", {{"Location", host.Address() + "/Users"}}}});
    const auto users = OutcomeOf(app, house->Get<GamingService::IGamingServicesFactory>()->GetUsersService());
    EXPECT_EQ(FailureOf<Networking::HttpError>(app, users->GetUsers()), "HTTP Error: 302");
    EXPECT_EQ(host.Count("GET /Users"), 0);

    // The signer is the one service on this host that gets the token, so its refusal does lead to
    // a refresh: two requests to it and one refresh.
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
    // The start has to end without an error even so; the missing parts are reported in the log,
    // and analytics still gets its service.
    OutcomeOf(app, Begin());
    EXPECT_TRUE(OutcomeOf(app, house->Get<Analytic::IAnalyticServiceFactory>()->GetService()));
}

TEST_F(BootstrapperTest, TheAppMayEndInTheMiddleOfItsStart) {
    game.Script(Route("GET", "/Accounts"), {{.fault = Server::Fault::Stalled}});
    const Task<> start = Begin();
    app.RunUntil([&] { return game.Count(Route("GET", "/Accounts")) == 1; });
    // The services go while a request of the start is still open, and only then does the app quit.
    // The start must neither end nor fail through this.
    house.reset();
    app.Quit();
    EXPECT_FALSE(start.IsDone());
}

TEST_F(BootstrapperTest, WithoutTheDataOfTheGamesNoProgressIsMade) {
    settings->gameData = nullptr;
    // Unlike the other settings this one is required: the start itself fails, and the error names
    // what is missing. The tracker then stays without user data instead of making an empty
    // progress.
    EXPECT_THAT(FailureOf<NullReferenceError>(app, Begin()), HasSubstr("GameDataConfig"));
    app.Run(1);
    EXPECT_EQ(Tracker()->GetUserData(), nullptr);
}
