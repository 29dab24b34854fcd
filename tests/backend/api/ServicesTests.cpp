/*
 * Runs the backend services against a local HTTP server and compares the requests it recorded, and
 * the results the calls gave, with expectations written out by hand. The fixture owns the
 * settings, client, token manager and storage that the services share, and points the settings at
 * the server. It is also the ISessionServices through which GameSessionManager reaches users and
 * sessions, so a test has to fill those two pointers before a manager asks for them. The two tests
 * of the save cache at the end script no answers, since they work on the storage alone.
 */
#include <gtest/gtest.h>

#include "backend/api/AccountService.h"
#include "backend/api/ConfigsService.h"
#include "backend/api/GameSavesService.h"
#include "backend/api/GameSessionManager.h"
#include "backend/api/GamesService.h"
#include "backend/api/UrlSigningService.h"
#include "backend/http/ApiClient.h"
#include "backend/http/HttpErrors.h"
#include "backend/http/WebRequestDataSender.h"
#include "platform/description/Json.h"
#include "platform/description/Register.h"
#include "support/Outcome.h"
#include "support/Server.h"

using namespace Fenn::GamingService;
using Fenn::Foundation::Storage::StorageType;

namespace {

// Gives fixed identifiers and tokens, so that expected headers can be written as literals: the
// access token "star" has to show up as "Bearer star". The list of configs is its one piece of
// changeable state.
class KnownDevice : public ITokenManager, public Living {
public:
    const std::vector<Configs::GameConfigModelDto>& GameConfigs() const override { return configs; }
    void SetGameConfigs(const std::vector<Configs::GameConfigModelDto>& given) override { configs = given; }
    Guid ClientId() const override { return Guid::FromName("device"); }
    std::string AccessToken() const override { return "star"; }
    std::string RefreshToken() const override { return "moon"; }
    // Dropped on purpose of the fixed values: whatever a service stores, the next request still
    // carries "star".
    void StoreAuthTokens(const std::string&, const std::string&) override {}
    int32_t AccountId() const override { return 3; }

private:
    std::vector<Configs::GameConfigModelDto> configs;
};

struct ServicesTest : testing::Test, ISessionServices {
    // The body runs after all members are built, so both the server and the settings exist here.
    // The "/api" added here is the prefix that the expected request lines further down get as
    // well.
    ServicesTest() { settings->apiUrl = server.Address() + "/api"; }

    // Puts the three dependencies that these constructors have in common in front of the special
    // ones. It hands over the settings by reference; ConfigsService and SessionsService take the
    // shared pointer itself and are therefore made by hand in the tests.
    template <class Service, class... Arguments>
    std::shared_ptr<Service> Make(Arguments... arguments) {
        return std::make_shared<Service>(*settings, client, tokens, arguments...);
    }

    // Answers every request with this, or with the fitting default for its path.
    void Answer(const std::string& route, const std::string& body) {
        // The body is captured by copy because the handler runs long after the argument is gone.
        // Tests call this repeatedly for one route and count on the latest body being the one that
        // is served.
        server.On(route, [body](const Server::Request&) { return Server::Answer{200, body}; });
    }

    // Both getters answer with a finished task, so a manager under test never waits for its
    // services, only for the requests they make.
    Task<Ref<IUsersService>> GetUsersService() override { return Completed(Ref<IUsersService>(users)); }
    Task<Ref<ISessionsService>> GetSessionService() override {
        return Completed(Ref<ISessionsService>(sessions));
    }

    // The order of the members matters: each is built from those above it, as the client from the
    // sender and the storage from the prefixes and guids. Destruction goes the other way, so the
    // app and the server outlast the services.
    TestApp app;
    Server server;
    std::shared_ptr<Fenn::GameService::GamingServiceSettings> settings =
        std::make_shared<Fenn::GameService::GamingServiceSettings>();
    std::shared_ptr<Fenn::Networking::WebRequestDataSender> sender =
        std::make_shared<Fenn::Networking::WebRequestDataSender>(nullptr, 2, 32);
    std::shared_ptr<Fenn::Networking::ApiClient> client =
        std::make_shared<Fenn::Networking::ApiClient>(sender);
    std::shared_ptr<KnownDevice> tokens = std::make_shared<KnownDevice>();
    std::shared_ptr<Fenn::Foundation::Storage::EnvironmentPrefixProvider> prefixes =
        std::make_shared<Fenn::Foundation::Storage::EnvironmentPrefixProvider>();
    std::shared_ptr<Fenn::Foundation::DefaultSharedGUIDManager> guids =
        std::make_shared<Fenn::Foundation::DefaultSharedGUIDManager>();
    std::shared_ptr<Fenn::Foundation::Storage::StorageManager> storage =
        std::make_shared<Fenn::Foundation::Storage::StorageManager>(prefixes, guids);
    std::shared_ptr<UsersService> users;
    std::shared_ptr<SessionsService> sessions;
};

// A save as a game would define it. Version() hands out Rules, which the cache compares with the
// version asked for on loading, and Timestamp is written by the cache when it saves.
struct Progress {
    int32_t Stars = 0;
    int32_t Rules = 1;
    DateTime Timestamp;

    int32_t Version() const { return Rules; }

    // The described names are the keys in the stored JSON, which is why the cache test can write
    // {"Stars": 5} by hand and read it back.
    BOOST_DESCRIBE_CLASS(Progress, (), (Stars, Rules, Timestamp), (), ())
};

}  // namespace

TEST_F(ServicesTest, EveryCallHasItsPlaceOnTheBackend) {
    for (const char* method : {"GET", "POST", "PATCH", "DELETE"})
        server.On(std::string(method) + " /*", [](const Server::Request& request) {
            // The default answer needs the shape that the caller parses: a list for the users and
            // for a path that ends in "/Configs", an object for other calls, nothing for a
            // deletion. "/Games/tndl/Configs/game" ends differently and gets an object.
            const bool isList = request.method == "GET" &&
                                (request.Path() == "/api/Users" || request.Path().ends_with("/Configs"));
            return Server::Answer{200, request.method == "DELETE" ? "" : isList ? "[]" : "{}"};
        });
    const auto account = Make<AccountService>();
    const auto configs = std::make_shared<ConfigsService>(settings, client, tokens);
    const auto games = Make<GamesService>();
    const auto saves = Make<GameSavesService>(storage);
    users = Make<UsersService>();
    sessions = std::make_shared<SessionsService>(settings, client, tokens);
    const std::string query = "?clientId=" + tokens->ClientId().ToText() + "&gameVersion=1.0.1";

    struct Case {
        std::function<void()> call;
        std::string line;
        std::string body;
        HttpHeaders headers;  // beside the content type
    };
    const HttpHeaders bearer = {{"Authorization", "Bearer star"}};
    // Waits until the call is over, so that its request is on record, and drops the result, since
    // here the request is what counts. It is generic because each call returns another type of
    // task.
    const auto run = [this](auto task) { static_cast<void>(OutcomeOf(app, std::move(task))); };
    // The lambdas run in the loop below, not while the table is built. Note where a version goes:
    // creating a config puts it in the body, updating and deleting put it in the query as
    // configVersion, and a session sends it as a header. User ids of 0 and -1 are expected in the
    // path as they are.
    const Case cases[] = {
        {[&] { run(account->GetParentAccount()); }, "GET /Accounts", "", bearer},
        {[&] { run(account->UpdateParentAccount({"Ann"})); }, "PATCH /Accounts",
         R"({"name":"Ann","emailConfirmed":false,"consents":null})", bearer},
        {[&] { run(account->DeleteParentAccount()); }, "DELETE /Accounts", "", bearer},
        {[&] { run(users->GetUsers()); }, "GET /Users", "", bearer},
        {[&] { run(users->CreateUser({"Player"})); }, "POST /Users", R"({"name":"Player"})", bearer},
        {[&] { run(users->GetUser(0)); }, "GET /Users/0", "", bearer},
        {[&] { run(users->UpdateUser(-1, {"Bob"})); }, "PATCH /Users/-1", R"({"name":"Bob"})", bearer},
        {[&] { run(users->DeleteUser(12)); }, "DELETE /Users/12", "", bearer},
        {[&] { run(configs->GetConfigs("1.0.1")); }, "GET /Games/tndl/Configs" + query, "", {}},
        {[&] { run(configs->GetConfigsByConfigCode("game", "1.0.1")); },
         "GET /Games/tndl/Configs/game" + query,
         "",
         {}},
        {[&] { run(configs->CreateGameConfig("other", {.Version = "1", .ConfigCode = "game"})); },
         "POST /Games/other/Configs", R"({"version":"1","configCode":"game","data":null,"overrides":null})",
         bearer},
        {[&] { run(configs->UpdateGameConfig("other", "game", "1", {})); },
         "PATCH /Games/other/Configs/game?configVersion=1", R"({"data":null,"overrides":null})", bearer},
        {[&] { run(configs->DeleteGameConfig("other", "game", "1")); },
         "DELETE /Games/other/Configs/game?configVersion=1", "", bearer},
        {[&] { run(games->GetGame("tndl")); }, "GET /Games/tndl", "", bearer},
        {[&] { run(sessions->CreateGameSession(7, {Json::object()})); },
         "POST /Games/tndl/Users/7/Sessions",
         R"({"sessionInfo":{}})",
         {{"Authorization", "Bearer star"}, {"gameVersion", "1.0.1"}, {"platform", "LinuxPlayer"}}},
        {[&] { run(saves->CreateGameSave(12, {{{"stars", 2}}})); },
         "POST /Saves",
         R"({"saveData":{"stars":2}})",
         {{"Authorization", "Bearer star"}, {"sessionId", "12"}}},
        {[&] { run(saves->GetLastUserGameSave("tndl", 7)); }, "GET /Games/tndl/Users/7/Saves", "", bearer},
    };
    for (const Case& c : cases) {
        c.call();
        // Taking the newest request works because each call has ended before this line and the
        // calls run one after the other.
        const Server::Request sent = server.Requests().back();
        // The rows leave out the prefix, so it is inserted behind the first space: "GET /Accounts"
        // becomes "GET /api/Accounts".
        EXPECT_EQ(sent.Line(),
                  c.line.substr(0, c.line.find(' ') + 1) + "/api" + c.line.substr(c.line.find(' ') + 1));
        EXPECT_EQ(sent.body, c.body) << c.line;
        EXPECT_EQ(sent.Header("Content-Type"), "application/json") << c.line;
        for (const auto& [name, value] : c.headers) EXPECT_EQ(sent.Header(name), value) << c.line;
        // An empty list of headers is a demand too: reading configs has to work without a token,
        // so none may be sent.
        if (c.headers.empty()) EXPECT_EQ(sent.Header("Authorization"), "") << c.line;
    }
}

TEST_F(ServicesTest, WhatTheBackendHasAgainstAGameIsAResult) {
    // The two answers are used up in order, so the first GetGame below meets the 400 and the
    // second the 404. The first comes back as an error value inside the result, the second as a
    // failure of the task.
    server.Script("GET /api/Games/cake", {{400, R"({"title": "No such game", "status": 400})"}, {404}});
    const auto games = Make<GamesService>();
    const auto answer = OutcomeOf(app, games->GetGame("cake"));
    EXPECT_FALSE(answer.IsSuccess());
    EXPECT_EQ(answer.ErrorValue().Status, 400);
    EXPECT_EQ(answer.ErrorValue().Title, "No such game");
    // A field missing from the error body stays unset instead of turning into empty text.
    EXPECT_EQ(answer.ErrorValue().Detail, std::nullopt);
    FailureOf<Fenn::Networking::NotFoundError>(app, games->GetGame("cake"));
}

TEST_F(ServicesTest, TheSignerStandsAtTheRootOfTheEventsHost) {
    using UrlSigning::UrlSignerEndpointProvider;
    // An absolute address loses its path and query, and its port if that is the default of the
    // scheme: 443 goes, 8443 stays. Text without a scheme is not taken apart but simply gets
    // "/signer" appended, as "events" shows.
    const std::pair<const char*, const char*> cases[] = {
        {"https://events.org:443/a?b=c", "https://events.org/signer"},
        {"https://events.org:8443/a", "https://events.org:8443/signer"},
        {"", "/signer"},
        {"  ", "  /signer"},
        {"events", "events/signer"},
    };
    for (const auto& [events, signer] : cases)
        EXPECT_EQ(UrlSignerEndpointProvider(events).GetEndpointUrl(), signer);

    // The provider below is given an address ending in "/events", yet the route is "/signer",
    // since the path is cut off first.
    Answer("POST /signer",
           R"({"signatures": ["b", "a"], "expirationTimeUtc": "2099-01-01T00:00:00.0000000Z"})");
    const auto provider = std::make_shared<UrlSignerEndpointProvider>(server.Address() + "/events");
    const auto signing = std::make_shared<UrlSigning::UrlSigningService>(provider, client);
    const auto signedUrls = OutcomeOf(app, signing->SignUrls({"one", "two"}));
    // The signatures come in the order of the answer, unsorted: "one" belongs to "b" and "two" to
    // "a".
    EXPECT_EQ(signedUrls.Signatures, (std::vector<std::string>{"b", "a"}));
    EXPECT_EQ(signedUrls.ExpirationTimeUtc.Split().year, 2099);
    EXPECT_EQ(server.Requests().at(0).body, R"({"urls":["one","two"]})");
    EXPECT_EQ(server.Requests().at(0).Header("Authorization"), "");

    // A missing provider has to surface as a failed task of the connection kind, which callers
    // handle like any other lost connection.
    const auto nowhere = std::make_shared<UrlSigning::UrlSigningService>(nullptr, client);
    FailureOf<Fenn::Networking::ConnectionError>(app, nowhere->SignUrls({}));
}

TEST_F(ServicesTest, TheStoredChildStaysIfTheAccountStillHasIt) {
    struct Case {
        int32_t stored;
        const char* known;
        int32_t chosen;
        // Counted over the whole test rather than per row, so the row that creates a child stands
        // last; any row after it would have to expect 1 as well.
        size_t created;
    };
    // The stored id wins if the account lists it, as 9 does. If not, the first listed child is
    // taken, so 0 and 5 both end at 7. With an empty list a child is created, and the server names
    // it 11.
    const Case cases[] = {
        {0, R"([{"id": 7}, {"id": 9}])", 7, 0},
        {9, R"([{"id": 7}, {"id": 9}])", 9, 0},
        {5, R"([{"id": 7}, {"id": 9}])", 7, 0},
        {5, "[]", 11, 1},
    };
    users = Make<UsersService>();
    sessions = std::make_shared<SessionsService>(settings, client, tokens);
    Answer("POST /api/Users", R"({"id": 11})");
    // The fixture goes in as a plain pointer with `users` beside it, so `users` has to be set by
    // now.
    const auto manager = std::make_shared<Fenn::GamingService::Runtime::GameSessionManager>(
        Ref<ISessionServices>(this, users), storage);
    int32_t number = 40;
    for (const Case& c : cases) {
        const std::string opening = "POST /api/Games/tndl/Users/" + std::to_string(c.chosen) + "/Sessions";
        Answer("GET /api/Users", c.known);
        // Every row gets a session id of its own, from 41 to 44. Rows one and three both end at
        // child 7, and the new number tells their sessions apart.
        Answer(opening, "{\"id\": " + std::to_string(++number) + "}");
        manager->SetUserId(c.stored);
        OutcomeOf(app, manager->CreateGameSession());
        EXPECT_EQ(manager->UserId(), c.chosen);
        EXPECT_EQ(manager->SessionId(), number);
        EXPECT_EQ(sessions->FindGameSession(c.chosen)->Id, number);
        EXPECT_EQ(server.Count("POST /api/Users"), c.created);
    }
    // If the children cannot be listed, the call fails before anything is replaced, and the
    // session of the last row, 44, stays in place.
    server.Script("GET /api/Users", {{404}});
    FailureOf<Fenn::Networking::NotFoundError>(app, manager->CreateGameSession());
    EXPECT_EQ(manager->SessionId(), number);
}

TEST_F(ServicesTest, EachChildHasOneCachedSave) {
    const auto saves = Make<GameSavesService>(storage);
    EXPECT_FALSE(saves->LoadCachedSaveData<Progress>(7, 0));
    Progress first{.Stars = 1, .Rules = 2}, second{.Stars = 5};
    saves->CacheSaveData(7, first);
    saves->CacheSaveData(8, second);
    first.Stars = 2;
    saves->CacheSaveData(7, first);
    // CacheSaveData stamps the object it is given, so the caller's own copy carries the time of
    // saving afterwards.
    EXPECT_EQ(first.Timestamp, The<Clock>().UtcNow());
    // The second argument is the lowest version accepted. Child 7 was saved with Rules = 2, so 2
    // finds it and 3 does not; child 8 has the default of 1 and is found with 0.
    EXPECT_EQ(saves->LoadCachedSaveData<Progress>(7, 2)->Stars, 2);
    EXPECT_FALSE(saves->LoadCachedSaveData<Progress>(7, 3));
    EXPECT_EQ(saves->LoadCachedSaveData<Progress>(8, 0)->Stars, 5);
}

TEST_F(ServicesTest, WhatCannotBeReadOfTheCacheCountsAsAbsent) {
    const auto saves = Make<GameSavesService>(storage);
    // Writes past the service, straight to the one key under which the saves of all children lie
    // as a single JSON object.
    const auto store = [&](const char* text) {
        storage->Save(StorageType::Preferences, GameSavesService::CacheKey, text);
    };
    // One entry has the wrong type, one is good and one has a key that is no number. A bad entry
    // must not cost its neighbours: child 8 is still readable after child 7 has been saved anew.
    store(R"({"7": {"Stars": "many"}, "8": {"Stars": 5}, "odd": 1})");
    EXPECT_FALSE(saves->LoadCachedSaveData<Progress>(7, 0));
    Progress progress{.Stars = 1};
    saves->CacheSaveData(7, progress);
    EXPECT_EQ(saves->LoadCachedSaveData<Progress>(7, 0)->Stars, 1);
    EXPECT_EQ(saves->LoadCachedSaveData<Progress>(8, 0)->Stars, 5);
    EXPECT_EQ(app.Lines().size(), 1u);

    // Here the text as a whole is no object of saves. Loading finds nothing, and the next save has
    // to start a new cache instead of failing on the old one.
    for (const char* broken : {R"({"7": )", "[1]", "null", ""}) {
        store(broken);
        EXPECT_FALSE(saves->LoadCachedSaveData<Progress>(7, 0)) << broken;
        saves->CacheSaveData(7, progress);
        EXPECT_EQ(saves->LoadCachedSaveData<Progress>(7, 0)->Stars, 1) << broken;
    }
    // One line from the first half, and one for each of three texts in the loop.
    EXPECT_EQ(app.Lines().size(), 4u);  // null is no fault
}
