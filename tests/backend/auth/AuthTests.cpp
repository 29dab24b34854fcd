/*
 * Takes the app through its sign-in against a GameBackend and compares the requests that arrived,
 * the events the factory raised and the tokens left in storage. Client bundles what lives for one
 * start of the app and keeps each event as text. Restart replaces the Client and restarts the app
 * while the backend runs on, so a second start meets an account it already has. Begin only starts
 * the sign-in, SignIn also runs it to its end, and TakeAsked hands out the requests that came
 * since the last look.
 */
#include <atomic>

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "backend/auth/GamingServicesFactory.h"
#include "backend/http/HttpErrors.h"
#include "backend/http/WebRequestDataSender.h"
#include "platform/web/HttpClient.h"
#include "presentation/utils/ISessionTimeTracker.h"
#include "support/Backends.h"
#include "support/Outcome.h"
#include "support/Printers.h"

using namespace Fenn;
using namespace Fenn::GamingService;
using namespace Fenn::Foundation::Storage;
using Fault = Server::Fault;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Lets a test declare a new session by raising `reset`, with no real time passing or focus
// changing. The other members do nothing.
class SessionsByHand : public Foundation::ISessionTimeTracker, public Living {
public:
    Listeners<> OnSessionReset() override { return Listeners(reset); }
    double ActiveSessionTime() const override { return 0; }
    void HandleApplicationFocusChange(bool) override {}

    Signal<> reset;
};

// The app's way to its backend, from one start to the next.
struct Client {
    // Listens from the start because the factory raises its first event while InternalInitialize
    // is still running. The listeners hold `this`, so a Client has to stay where it was built; the
    // fixture therefore constructs it in place.
    Client() {
        factory->OnAccountIdUpdated().Add([this](const AccountGameSession& who) {
            // The order is account, player, session: "3/7/0" is a known account and player without
            // a session yet.
            events.push_back(fmt::format("{}/{}/{}", who.AccountId, who.UserId, who.GameSessionId));
        });
        factory->OnAuthorised().Add([this](const UserAuthorizationData& data) {
            events.push_back(fmt::format("authorised {} by {}", data.AccountId, int(data.Action)));
        });
    }

    // Prefix and keychain come before the storage built from them, and the storage before the
    // factory. All are new objects for each Client, so what a later start still knows has to come
    // from beneath them.
    std::shared_ptr<EnvironmentPrefixProvider> prefix = std::make_shared<EnvironmentPrefixProvider>();
    std::shared_ptr<Foundation::SharedGUIDManager> keychain =
        std::make_shared<Foundation::SharedGUIDManager>();
    std::shared_ptr<StorageManager> storage = std::make_shared<StorageManager>(prefix, keychain);
    std::shared_ptr<Networking::WebRequestDataSender> sender =
        std::make_shared<Networking::WebRequestDataSender>(nullptr, 2, 32);
    std::shared_ptr<SessionsByHand> sessions = std::make_shared<SessionsByHand>();
    std::shared_ptr<GamingServicesFactory> factory = std::make_shared<GamingServicesFactory>(storage);
    std::vector<std::string> events;
};

class AuthTest : public testing::Test {
protected:
    AuthTest() { settings->apiUrl = game.ApiUrl(); }

    // Looks through the log of every test for tokens. It finds them by their form, so tokens and
    // passwords in these tests are named access, refresh or secret with a digit behind; one named
    // otherwise would slip through.
    ~AuthTest() override {
        for (const LogLine& line : app.Lines())
            EXPECT_THAT(line.text, testing::Not(testing::ContainsRegex("(access|refresh|secret)[0-9]")));
    }

    // Returns the task without running the app, so a test can see what has happened by then and
    // step in before the first answer.
    Task<> Begin() {
        return client->factory->InternalInitialize(settings, client->sender, client->sessions, nullptr);
    }
    void SignIn() { OutcomeOf(app, Begin()); }
    void RunUntilAuthorised() {
        // Looks only at the newest event, so at least one must be recorded, and the wait ends as
        // soon as that one is an authorisation.
        app.RunUntil([&] { return client->events.back().starts_with("authorised"); });
    }

    // The old Client goes before the app restarts and the new one is built after it, so neither
    // reaches across the restart. Requests made up to here are skipped, so TakeAsked begins with
    // the new start.
    void Restart() {
        client.reset();
        app.Restart();
        client.emplace();
        asked = game.Requests().size();
    }

    // What the backend was asked since the last restart or call, as "POST /Auth/refresh".
    std::vector<std::string> TakeAsked() {
        // Works on a snapshot; a request that arrives meanwhile is left for the next call, as
        // `asked` moves no further than the copy.
        const std::vector<std::string> lines = game.Lines();
        std::vector<std::string> news;
        for (; asked < lines.size(); ++asked) {
            std::string line = lines[asked];
            // Cuts the root out of the middle of the line and leaves "POST /Auth/refresh". Each
            // request has to lie beneath that root, since erase throws if find comes back
            // empty-handed.
            news.push_back(line.erase(line.find(GameBackend::root), strlen(GameBackend::root)));
        }
        return news;
    }
    // The way back from the short form: scripted routes need the full path, the expectations leave
    // the root out.
    static std::string Route(const std::string& method, const std::string& path) {
        return method + " " + GameBackend::root + path;
    }
    // Reads the storage and not the token manager, so it shows what the next start would find.
    std::string StoredToken() {
        return client->storage->Load<std::string>(StorageType::Preferences, "RefreshToken");
    }
    // Asks the factory for the service each time, so the call also goes through whatever waiting
    // the factory imposes during a sign-in.
    Task<std::vector<Users::FullUserInfo>> AskForUsers() {
        const Ref<IUsersService> users = co_await client->factory->GetUsersService();
        co_return co_await users->GetUsers();
    }

    // Declared first and so destroyed last: the backend outlives the app, and the app outlives the
    // Client.
    GameBackend game;
    size_t asked = 0;
    TestApp app;
    std::shared_ptr<GameService::GamingServiceSettings> settings =
        std::make_shared<GameService::GamingServiceSettings>();
    std::optional<Client> client{std::in_place};
};

}  // namespace

TEST_F(AuthTest, TheFirstStartMakesAnAccountWithAPlayerAndASession) {
    EXPECT_FALSE(client->factory->GetUrlSigningService());
    // Up to the end of this call the app has not run, so the signing service and the event "0/0/0"
    // cannot depend on any answer.
    const Task<> start = Begin();
    EXPECT_TRUE(client->factory->GetUrlSigningService());
    EXPECT_THAT(client->events, ElementsAre("0/0/0"));
    OutcomeOf(app, start);

    // The new account lists no players, which is why one is created before the session is opened
    // for it.
    EXPECT_THAT(TakeAsked(), ElementsAre("POST /Auth/signupAnonymous", "GET /Accounts", "GET /Users",
                                         "POST /Users", "POST /Games/tndl/Users/7/Sessions"));
    // The ids are told before the authorisation, so whoever reacts to the latter can already rely
    // on them.
    EXPECT_THAT(client->events, ElementsAre("0/0/0", "3/7/1", "authorised 3 by 1"));
    EXPECT_TRUE(client->factory->IsAuthorised());
    EXPECT_FALSE(client->factory->IsAuthorisedAsRealAccount());

    // The indexes below follow the list of requests above: 0 is the sign-up, 3 the new player and
    // 4 the session. The sign-up goes out without a token, and the request after it already
    // carries the one it brought.
    const std::vector<Server::Request> requests = game.Requests();
    const Json signUp = ParseJson(requests[0].body);
    EXPECT_EQ(signUp["clientId"], client->keychain->GetString(settings->appGroup));
    EXPECT_EQ(signUp["createdInGame"], "tndl");
    EXPECT_EQ(requests[0].Header("Authorization"), "");
    EXPECT_EQ(requests[1].Header("Authorization"), "Bearer access1");
    EXPECT_EQ(requests[3].body, R"({"name":"Player"})");
    EXPECT_EQ(requests[4].body, R"({"sessionInfo":{}})");
    EXPECT_EQ(requests[4].Header("gameVersion"), The<Facts>().appVersion);
    EXPECT_EQ(requests[4].Header("platform"), The<Facts>().platform);
}

TEST_F(AuthTest, TheNextStartComesBackToTheSameAccount) {
    SignIn();
    const std::optional<std::string> identifier = client->keychain->GetString(settings->appGroup);
    Restart();
    // A factory that has not been initialised knows no account, even if one is stored.
    EXPECT_EQ(client->factory->AccountId(), 0);
    SignIn();
    EXPECT_THAT(TakeAsked(), ElementsAre("POST /Auth/refresh", "GET /Accounts", "GET /Users",
                                         "POST /Games/tndl/Users/7/Sessions"));
    // Account and player come from the storage before any answer, hence "3/7/0". The session is
    // the second one this backend opened, hence "3/7/2".
    EXPECT_THAT(client->events, ElementsAre("3/7/0", "3/7/2", "authorised 3 by 1"));
    EXPECT_EQ(client->keychain->GetString(settings->appGroup), identifier);
    EXPECT_EQ(StoredToken(), "refresh2");
}

// What becomes of a stored account when its refresh token is answered oddly.
TEST_F(AuthTest, OnlyARefusedRefreshTokenCostsTheAccount) {
    struct Case {
        const char* name;
        Server::Answer answer;
        std::vector<std::string> asked;
    };
    const std::vector<std::string> refreshOnly = {"POST /Auth/refresh"};
    // Only the 400 counts as a refusal and leads to a new sign-up. A 401, a lost connection, an
    // answer without both tokens and even a 201 with a complete body leave the stored account
    // alone and end the start after one request.
    const Case cases[] = {
        {"refused",
         {400, "secret1"},
         {"POST /Auth/refresh", "POST /Auth/signupAnonymous", "GET /Accounts", "GET /Users",
          "POST /Games/tndl/Users/7/Sessions"}},
        {"unauthorised", {401, "secret1"}, refreshOnly},
        {"created",
         {201, R"({"accessToken": "access9", "refreshToken": "refresh9", "accountId": 3})"},
         refreshOnly},
        {"no answer", {.fault = Fault::ClosedBefore}, refreshOnly},
        {"no tokens", {200, R"({"accountId": 3})"}, refreshOnly},
        {"one token", {200, R"({"accessToken": "access9", "accountId": 3})"}, refreshOnly},
        {"nothing", {200, "{}"}, refreshOnly},
        {"no JSON", {200, "secret1"}, refreshOnly},
    };
    SignIn();
    // The rows build on one another: each starts with the account and token the row before left
    // behind, so the account signed up in the first row is the one the others must keep.
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        const std::string token = StoredToken();
        Restart();
        game.Script(Route("POST", "/Auth/refresh"), {c.answer});
        SignIn();
        EXPECT_EQ(TakeAsked(), c.asked);
        const bool isNew = c.asked.size() > 1;
        EXPECT_EQ(StoredToken() != token, isNew);
        // The stored ids are told at the beginning and once more after the failure. No session is
        // opened and no authorisation follows.
        if (!isNew) EXPECT_THAT(client->events, ElementsAre("3/7/0", "3/7/0"));
    }
}

// The server gives them only once, and the app may never come back.
TEST_F(AuthTest, NewTokensAreStoredWhileTheAppIsMinimised) {
    SignIn();
    Restart();
    const Task<> start = Begin();
    // Paused before the app has run at all, so the answer to the refresh arrives while it is
    // minimised.
    The<Notices>().SetPaused(true);
    app.RunUntil([&] { return StoredToken() == "refresh2"; });
    // Half a second more gives the sign-in the chance to go on wrongly; it has to wait with
    // everything but the storing until the app is back.
    app.Run(0.5);
    EXPECT_FALSE(start.IsDone());
    The<Notices>().SetPaused(false);
    OutcomeOf(app, start);
    EXPECT_EQ(client->events.back(), "authorised 3 by 1");
}

TEST_F(AuthTest, TokensDoNotLeaveOverPlainHttp) {
    settings->apiUrl = "http://example.org";
    EXPECT_TRUE(Begin().IsDone());
    // The start has given up, but the service can still be had, and its calls fail one by one.
    const auto auth = OutcomeOf(app, client->factory->GetAuthService());
    FailureOf<Networking::ConnectionError>(app, auth->GetAccessToken("refresh1"));
    FailureOf<Networking::ConnectionError>(app, auth->SignIn({"a@example.org", "secret1"}));
    // The address is not that of the test backend, which therefore could not count anything. The
    // client is asked instead whether a request is open.
    EXPECT_EQ(The<HttpClient>().CountOpen(), 0u);
}

TEST_F(AuthTest, OfflineTheStoredAccountIsKnown) {
    SignIn();
    Restart();
    // Closed only after a complete sign-in, since there has to be a stored account to fall back
    // on.
    game.Close();
    // Marks the end of the earlier log, so the count below covers the offline start alone. That
    // start may warn once, not once per step.
    const size_t linesBefore = app.Lines().size();
    SignIn();
    EXPECT_THAT(client->events, ElementsAre("3/7/0", "3/7/0"));
    EXPECT_EQ(std::count_if(app.Lines().begin() + linesBefore, app.Lines().end(),
                            [](const auto& line) { return line.level == LogLine::Level::Warning; }),
              1);
    EXPECT_FALSE(client->factory->IsAuthorised());
}

TEST_F(AuthTest, WithoutAnAddressTheStartEndsAtOnce) {
    settings->apiUrl.clear();
    // Done without the app having run, so no request is waited for; the opening event is the only
    // one.
    EXPECT_TRUE(Begin().IsDone());
    EXPECT_THAT(client->events, ElementsAre("0/0/0"));
    EXPECT_TRUE(app.HasLogged("dead end"));
}

TEST_F(AuthTest, CallsRefusedTogetherShareOneRefresh) {
    SignIn();
    TakeAsked();
    game.ExpireAccessToken();
    // Both calls are started before the app runs again, so both go out with the expired token and
    // are refused.
    const auto first = AskForUsers();
    const auto second = AskForUsers();
    EXPECT_EQ(OutcomeOf(app, first).size(), 1);
    EXPECT_EQ(OutcomeOf(app, second).size(), 1);
    // Two refusals, one shared refresh and two repeated calls. The two calls run side by side, so
    // their order is left open.
    EXPECT_THAT(TakeAsked(), testing::UnorderedElementsAre("GET /Users", "GET /Users", "POST /Auth/refresh",
                                                           "GET /Users", "GET /Users"));
    EXPECT_EQ(game.Requests().back().Header("Authorization"), "Bearer access2");
}

TEST_F(AuthTest, ARefusalThatComesLateIsOnlySentAgain) {
    SignIn();
    // Set by the test and read by the handler on the server's side while the app runs, hence
    // atomic.
    std::atomic<bool> mayAnswer = false;
    // Holds the answer back until the token has been replaced, then judges the request by the
    // token it was sent with. The first one came with the old token and gets the 401, its
    // repetition passes.
    game.On(Route("GET", "/Games/tndl"), [&](const Server::Request& request) {
        while (!mayAnswer) std::this_thread::yield();
        return request.Header("Authorization") == "Bearer access2" ? Server::Answer{200, R"({"id": 4})"}
                                                                   : Server::Answer{401};
    });
    const auto games = OutcomeOf(app, client->factory->GetGamesService());
    TakeAsked();
    game.ExpireAccessToken();
    const auto late = games->GetGame("tndl");
    // This call is refused, refreshes the token and ends before the held one is answered.
    OutcomeOf(app, AskForUsers());
    mayAnswer = true;
    EXPECT_TRUE(OutcomeOf(app, late).IsSuccess());
    // When the late 401 arrives, the token is already newer than the one it refers to. The call is
    // repeated with the new token, and no second refresh is made.
    EXPECT_THAT(TakeAsked(),
                testing::UnorderedElementsAre("GET /Games/tndl", "GET /Users", "POST /Auth/refresh",
                                              "GET /Users", "GET /Games/tndl"));
}

TEST_F(AuthTest, ANewSessionSignsInOnceHoweverOftenItIsTold) {
    SignIn();
    TakeAsked();
    game.ExpireAccessToken();
    // Two resets and a call meet with one expired token. They have to share a single refresh, and
    // the two resets a single session.
    client->sessions->reset.Raise();
    client->sessions->reset.Raise();
    OutcomeOf(app, AskForUsers());
    RunUntilAuthorised();
    const std::vector<std::string> lines = TakeAsked();
    EXPECT_EQ(std::ranges::count(lines, "POST /Auth/refresh"), 1);
    EXPECT_EQ(std::ranges::count(lines, "POST /Games/tndl/Users/7/Sessions"), 1);
}

TEST_F(AuthTest, ACallWhoseRefreshIsRefusedFailsAndKeepsTheAccount) {
    SignIn();
    game.ExpireAccessToken();
    // The same 400 that costs the account at a start must only fail the call here: the user is in
    // the middle of something, and the stored token stays.
    game.Script(Route("POST", "/Auth/refresh"), {{400}});
    app.Expect("Failed to refresh authorization header: The refresh token is no longer accepted.");
    FailureOf<Networking::UnauthorizedError>(app, AskForUsers());
    EXPECT_EQ(StoredToken(), "refresh1");
}

// The call's own refresh would be refused, and the account be replaced a second time.
TEST_F(AuthTest, ACallRefusedDuringASignUpGetsItsTokens) {
    SignIn();
    // Both are used once: the refusal sends the coming sign-in on to a sign-up, and the 401 is
    // kept for the call made during it.
    game.Script(Route("POST", "/Auth/refresh"), {{400}});
    game.Script(Route("GET", "/Users"), {{401}});
    std::atomic<bool> mayAnswer = false;
    // Repeats the tokens and id of the first account, so the backend accepts the requests that
    // follow.
    const Server::Answer answer{200,
                                R"({"accessToken": "access1", "refreshToken": "refresh1", "accountId": 3})"};
    // Installed after the first SignIn, whose own sign-up would otherwise be held as well.
    game.On(Route("POST", "/Auth/signupAnonymous"), [&](const Server::Request&) {
        while (!mayAnswer) std::this_thread::yield();
        return answer;
    });
    TakeAsked();
    client->sessions->reset.Raise();
    // The first sign-up was that of SignIn, so a count of 2 means that the second one has arrived
    // and is being held.
    app.RunUntil([&] { return game.Count(Route("POST", "/Auth/signupAnonymous")) == 2; });
    const auto users = AskForUsers();
    // Likewise the second GET of the users is the call just made, and it takes the scripted 401.
    app.RunUntil([&] { return game.Count(Route("GET", "/Users")) == 2; });
    // Time enough for a refresh of the call's own to go out, if it made one. The single refresh
    // counted at the end is that of the sign-in.
    app.Run(0.5);
    mayAnswer = true;
    EXPECT_EQ(OutcomeOf(app, users).size(), 1);
    RunUntilAuthorised();
    const std::vector<std::string> lines = TakeAsked();
    EXPECT_EQ(std::ranges::count(lines, "POST /Auth/refresh"), 1);
    EXPECT_EQ(std::ranges::count(lines, "POST /Auth/signupAnonymous"), 1);
}

TEST_F(AuthTest, ASignUpWithoutAnAccountChangesNothing) {
    game.Script(Route("POST", "/Auth/signupAnonymous"), {{200, "{}"}});
    app.Expect("accountId == 0");
    // The answer is a 200 but names no account. Nothing of it may be stored or told, so the
    // opening event remains the only one.
    SignIn();
    EXPECT_EQ(StoredToken(), "");
    EXPECT_THAT(client->events, ElementsAre("0/0/0"));
}

TEST_F(AuthTest, AnAnswerWithoutAClientIdentifierKeepsTheSharedOne) {
    // Leaves out the client identifier. The answers scripted below go with it: player 8 already
    // exists, so none is created, and session 5 is opened for that player.
    const std::string signedUp = R"({"accessToken": "access1", "refreshToken": "refresh1", "accountId": 3})";
    game.Script(Route("POST", "/Auth/signupAnonymous"), {{200, signedUp}});
    game.Script(Route("GET", "/Accounts"), {{200, R"({"id": 3, "isAnonymous": true})"}});
    game.Script(Route("GET", "/Users"), {{200, R"([{"id": 8}])"}});
    game.Script(Route("POST", "/Games/tndl/Users/8/Sessions"), {{200, R"({"id": 5, "userId": 8})"}});
    const Guid shared = The<Random>().NewGuid();
    // Stored before the start, as another app of the same group would have left it.
    client->storage->Save(StorageType::KeyChain, settings->appGroup, shared);
    SignIn();
    EXPECT_THAT(client->events, ElementsAre("0/0/0", "3/8/5", "authorised 3 by 1"));
    EXPECT_EQ(client->storage->Load<Guid>(StorageType::KeyChain, settings->appGroup), shared);
    // A token manager built anew reads the same identifier, so it is kept in the storage and not
    // just in the factory.
    EXPECT_EQ(TokenManager(*settings, client->storage).ClientId(), shared);
}

TEST_F(AuthTest, ASignInLinkNeedsBothTokens) {
    SignIn();
    // Half a pair is refused before anything is stored: the old refresh token stays and calls
    // still succeed.
    FailureOf<ArgumentError>(app, client->factory->ProcessDeepLink("tindle://auth?id_token=access9"));
    FailureOf<ArgumentError>(app, client->factory->ProcessDeepLink("tindle://auth?refresh_token=refresh9"));
    EXPECT_EQ(StoredToken(), "refresh1");
    EXPECT_EQ(OutcomeOf(app, AskForUsers()).size(), 1);

    // The access token is the one the backend already accepts, so the account can be read with it.
    // The fragment behind "#" is no part of the action.
    OutcomeOf(app, client->factory->ProcessDeepLink(
                       "tindle://auth?id_token=access1&refresh_token=refresh9&action=signUp#top"));
    EXPECT_EQ(client->events.back(), "authorised 3 by 2");
    EXPECT_EQ(StoredToken(), "refresh9");
}

TEST_F(AuthTest, TheSignInPageIsToldWhoAsks) {
    SignIn();
    const auto auth = OutcomeOf(app, client->factory->GetAuthService());
    // Changed after the service was made, so the address has to be put together from the settings
    // at each call.
    settings->loginUrl = "https://auth.example/login";
    settings->loginUrlExtraArgsAndroid = "&enableApple=false";
    const std::string identifier = client->keychain->GetString(settings->appGroup).value();
    const std::string start = "https://auth.example/login?gameCode=tndl&platform=";
    // The platform goes in with small letters. Away from Android the extra arguments set above are
    // not used; on Android they replace both switches.
    EXPECT_EQ(auth->GetLoginUrl(),
              start + "linuxplayer&clientId=" + identifier + "&enableGoogle=false&enableApple=true");
    The<Facts>().platform = "Android";
    EXPECT_EQ(auth->GetLoginUrl(), start + "android&clientId=" + identifier + "&enableApple=false");
}

TEST_F(AuthTest, TwoTokenStoresAgreeOnAllButTheAccessToken) {
    TokenManager first(*settings, client->storage);
    TokenManager second(*settings, client->storage);
    first.StoreAuthTokens("access1", "refresh1");
    first.SetAccountId(3);
    first.SetIsAnonymous(true);
    // The text is fit for the log: it names identifier and account but leaves the tokens out.
    EXPECT_EQ(second.ToString(), first.ToString());
    EXPECT_EQ(first.ToString(), R"({"ClientId":")" + second.ClientId().ToText() +
                                    R"(","AccountId":3,"IsAnonymous":true,"GameConfigs":[]})");
    // The refresh token goes through the storage and reaches both; the access token stays in the
    // manager that received it.
    EXPECT_EQ(second.RefreshToken(), "refresh1");
    EXPECT_EQ(second.AccessToken(), "");

    first.ClearTokens();
    EXPECT_EQ(second.RefreshToken(), "");
    // Clearing takes away the tokens but not the account id, so it is still known whose account it
    // was.
    EXPECT_EQ(second.AccountId(), 3);
}
