/*
 * Runs the client against a scripted local server and checks both directions: how a record looks
 * when it is sent, and what an answer turns into. A test scripts the answers of a route, starts a
 * call that gives a Task, and hands the Task with the app to OutcomeOf for the result or to
 * FailureOf for the error. Bodies that break a rule and addresses without a server must fail
 * before a request goes out.
 */
#include <gtest/gtest.h>

#include "backend/api/records/AuthRecords.h"
#include "backend/api/records/UserRecords.h"
#include "backend/http/ApiClient.h"
#include "backend/http/HttpErrors.h"
#include "backend/http/WebRequestDataSender.h"
#include "support/Outcome.h"
#include "support/Server.h"

using namespace Fenn::Networking;
using namespace Fenn::GamingService;
using Users::FullUserInfo;

namespace {

struct ApiClientTest : testing::Test {
    Task<FullUserInfo> Create(std::optional<std::string> name) {
        return client->Post<FullUserInfo>(
            BodyRequest{{server.Address() + "/Users/?a=b"}, CreateUserRequestDto{std::move(name)}});
    }
    GetRequest At(const std::string& path) { return {{server.Address() + path}}; }

    TestApp app;
    Server server;
    // The 2 and 32 are the first wait and the limit for waits between attempts. No authorization
    // service is set on this sender.
    std::shared_ptr<WebRequestDataSender> sender = std::make_shared<WebRequestDataSender>(nullptr, 2, 32);
    std::shared_ptr<ApiClient> client = std::make_shared<ApiClient>(sender);
};

}  // namespace

TEST_F(ApiClientTest, RecordsGoOutAndComeBack) {
    // The key ID has to find its way to Id, and a field that the record lacks must not make the
    // answer fail.
    server.Script("POST /Users/", {{200, R"({"ID": 7, "name": "Player", "unknown": [1]})"}});
    const FullUserInfo user = OutcomeOf(app, Create("Player"));
    EXPECT_EQ(user.Id, 7);
    EXPECT_EQ(user.Name, "Player");

    const Server::Request sent = server.Requests().at(0);
    EXPECT_EQ(sent.target, "/Users/?a=b");  // only queries are built anew
    EXPECT_EQ(sent.body, R"({"name":"Player"})");
}

TEST_F(ApiClientTest, AFaultyBodyIsNeverSent) {
    EXPECT_EQ(FailureOf<ArgumentError>(app, Create({})), "Property Name should not be null.");
    // In UTF-8 this name has four bytes but two characters. A length counted in bytes would pass
    // the minimum of 3, so the error shows that characters are counted.
    EXPECT_EQ(FailureOf<ArgumentError>(app, Create("éé")),
              "Property Name length should be between 3 and 100.");
    EXPECT_TRUE(server.Requests().empty());
}

TEST_F(ApiClientTest, AnAnswerThatHoldsNothingIsAnErrorUnlessItMayBeNone) {
    for (const char* nothing : {"", " \n", "null"}) {
        // Three equal answers, one for each of the three calls below. Only the type that was asked
        // for decides whether nothing is an error.
        server.Script("GET /it", {{200, nothing}, {200, nothing}, {200, nothing}});
        FailureOf<EmptyAnswerError>(app, client->Get<FullUserInfo>(At("/it")));
        FailureOf<EmptyAnswerError>(app, client->Get<std::vector<FullUserInfo>>(At("/it")));
        EXPECT_EQ(OutcomeOf(app, client->Get<std::optional<std::string>>(At("/it"))), std::nullopt);
    }
    // An optional must still hand over a value that is there: the JSON text arrives without its
    // quotes.
    server.Script("DELETE /it", {{200, "\"gone\""}});
    EXPECT_EQ(OutcomeOf(app, client->Delete<std::optional<std::string>>(At("/it"))), "gone");
}

TEST_F(ApiClientTest, ErrorsCiteNothingOfAnAnswer) {
    // The first text breaks off inside a string and is no JSON. The other two are well-formed but
    // still have to fail as a LoginResult, and those errors must not quote the value either.
    for (const char* text :
         {R"({"accessToken": "secret)", R"({"accountId": "secret"})", R"({"clientId": "secret"})"}) {
        server.Script("GET /it", {{200, text}});
        const std::string message = FailureOf<Error>(app, client->Get<Auth::LoginResult>(At("/it")));
        EXPECT_EQ(message.find("secret"), std::string::npos) << message;
    }
}

TEST_F(ApiClientTest, WithoutAnAddressEveryCallEndsAtOnceAsAConnectionError) {
    const Task<std::vector<FullUserInfo>> get =
        client->Get<std::vector<FullUserInfo>>({{"/Users"}, {{"a", "b"}}});
    const Task<FullUserInfo> post =
        client->Post<FullUserInfo>(BodyRequest{{"/Users"}, CreateUserRequestDto{"Player"}});
    // No frame runs between the calls and these checks, so the failure has to be in the Task when
    // the call returns.
    EXPECT_TRUE(get.IsDone());
    EXPECT_TRUE(post.IsDone());
    FailureOf<ConnectionError>(app, get);
    FailureOf<ConnectionError>(app, post);
}
