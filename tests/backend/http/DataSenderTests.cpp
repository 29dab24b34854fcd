/*
 * Checks what the sender does with each kind of answer: status 200 gives the text, server errors
 * are tried again with growing waits, a 401 leads to one more attempt with another authorization,
 * and the rest fail at once. Ask starts a call to one scripted route, and Keys stands in for the
 * service that holds and refreshes the authorization. The tests then compare the result with what
 * the server got, above all the Authorization headers in their order.
 */
#include <gtest/gtest.h>

#include "backend/http/HttpErrors.h"
#include "backend/http/WebRequestDataSender.h"
#include "platform/tasks/Waits.h"
#include "support/Outcome.h"
#include "support/Server.h"

using namespace Fenn::Networking;

namespace {

// Hands out "Bearer new1", "Bearer new2", …
class Keys : public IAuthorizationHeaderService, public Living {
public:
    Task<std::string> RefreshAndGetAuthorizationHeader() override {
        const int number = ++refreshes;
        // The delay makes a refresh end some frames after it began. Until then, and after a
        // failure, present keeps its former value.
        co_await Delay(0.5);
        // The last argument is the text of the answer; the log may cite the message but not this
        // text.
        if (isBroken) throw HttpError(400, "Bad request", "secret");
        present = "Bearer new" + std::to_string(number);
        co_return present;
    }
    bool ShouldTryRefresh() const override { return hasRefreshToken; }
    std::string GetAuthorizationHeader() const override { return present; }

    bool hasRefreshToken = true;
    bool isBroken = false;
    std::string present = "Bearer old";
    int refreshes = 0;
};

struct DataSenderTest : testing::Test {
    DataSenderTest() { sender->SetAuthorizationHeaderService(keys); }

    std::shared_ptr<WebRequestDataSender> Sender(float firstWait, float mostWaits) {
        return std::make_shared<WebRequestDataSender>(nullptr, firstWait, mostWaits);
    }
    // The default header equals the value that Keys starts with, so a 401 then means that the
    // present authorization was refused. After a refresh the same call goes out with an outdated
    // one.
    Task<std::string> Ask(const TextDictionary& headers = {{"Authorization", "Bearer old"}},
                          Authority authority = Authority::AccessToken) {
        return sender->SendData({}, server.Address() + "/it", headers, ApiHttpMethod::GET, authority);
    }
    std::vector<std::string> Authorizations() const {
        std::vector<std::string> sent;
        for (const Server::Request& request : server.Requests())
            sent.push_back(request.Header("Authorization"));
        return sent;
    }
    using Texts = std::vector<std::string>;

    TestApp app;
    Server server;
    std::shared_ptr<Keys> keys = std::make_shared<Keys>();
    std::shared_ptr<WebRequestDataSender> sender = Sender(2, 32);
};

}  // namespace

TEST_F(DataSenderTest, OnlyStatus200IsASuccess) {
    server.Script("GET /it", {{200, "hello"}});
    EXPECT_EQ(OutcomeOf(app, Ask()), "hello");

    // Statuses without a text of their own fall back to "HTTP Error: " and the number. With 302
    // among them, a redirect is reported and not followed.
    const std::pair<int, const char*> cases[] = {
        {201, "HTTP Error: 201"}, {204, "No Content"},      {302, "HTTP Error: 302"},
        {400, "Bad request"},     {403, "Forbidden"},       {404, "Resource not found."},
        {418, "HTTP Error: 418"}, {501, "HTTP Error: 501"},
    };
    for (const auto& [status, message] : cases) {
        server.Script("GET /it", {{status, status == 204 ? "" : "secret"}});
        // Caught by hand because the status and the text of the answer are checked too, not just
        // the message.
        try {
            OutcomeOf(app, Ask());
            ADD_FAILURE() << status;
        } catch (const HttpError& error) {
            EXPECT_EQ(error.StatusCode(), status);
            // The message must stand alone: the text of the answer is reached through ResponseText
            // and nowhere else.
            EXPECT_EQ(DescribeChain(error), message);
            EXPECT_EQ(error.ResponseText(), status == 204 ? "" : "secret");
        }
    }
    EXPECT_FALSE(app.HasLogged("secret"));
}

TEST_F(DataSenderTest, AServerOutOfOrderIsAskedAgainAfterLongerAndLongerWaits) {
    const double start = The<Clock>().Now();
    server.On("GET /it", [](const Server::Request&) { return Server::Answer{503}; });
    EXPECT_EQ(FailureOf<RetryAttemptsExhaustedException>(app, Ask()), "All retry attempts failed. Attempt 5");
    EXPECT_EQ(server.Count("GET /it"), 5u);
    // The waits double from 2 s until the limit of 32 s in all is used up: 2 + 4 + 8 + 16 make 30,
    // so the fifth wait is cut to the 2 s that are left. Five requests go out on the way.
    EXPECT_NEAR(The<Clock>().Now() - start, 2 + 4 + 8 + 16 + 2, 2);

    server.Script("GET /it", {{500}, {504}, {200, "well again"}});
    EXPECT_EQ(OutcomeOf(app, Ask()), "well again");
}

TEST_F(DataSenderTest, SettingsCannotMakeItSendWithoutEnd) {
    server.On("GET /it", [](const Server::Request&) { return Server::Answer{500}; });
    // A first wait of 0 would stay 0 however often it is doubled, and a limit of 3 s would never
    // be reached. The failure at attempt 2 shows that some time is counted anyway. This new sender
    // has no Keys, which a 500 does not need.
    sender = Sender(0, 3);
    EXPECT_EQ(FailureOf<RetryAttemptsExhaustedException>(app, Ask()), "All retry attempts failed. Attempt 2");
    sender = Sender(2, 0);
    EXPECT_EQ(FailureOf<RetryAttemptsExhaustedException>(app, Ask()), "All retry attempts failed. Attempt 0");
    // Both requests belong to the first sender: with a limit of 0 the second gives up before it
    // sends anything, hence "Attempt 0".
    EXPECT_EQ(server.Requests().size(), 2u);
}

TEST_F(DataSenderTest, WithoutAServerACallEndsAtOnce) {
    for (const char* nowhere : {"", "/Users", "cake", "http://"}) {
        const Task<std::string> task =
            sender->SendData("{}", nowhere, {}, ApiHttpMethod::POST, Authority::AccessToken);
        // Checked before the app runs a frame: an address that names no server is no reason to
        // wait or to try again.
        EXPECT_TRUE(task.IsDone());
        FailureOf<ConnectionError>(app, task);
    }
    EXPECT_TRUE(app.Lines().empty());

    // A connection that breaks and a server that is closed end in the same error as a useless
    // address, not in the one for exhausted attempts.
    server.Script("GET /it",
                  {{.fault = Server::Fault::ClosedBefore}, {.fault = Server::Fault::ClosedBefore}});
    FailureOf<ConnectionError>(app, Ask());
    server.Close();
    FailureOf<ConnectionError>(app, Ask());
}

TEST_F(DataSenderTest, ARefusedAuthorizationIsReplacedOnce) {
    const TextDictionary headers = {{"X-Star", "1"}, {"Authorization", "Bearer old"}};
    server.Script("GET /it", {{401}, {500}, {200, "in"}});
    EXPECT_EQ(OutcomeOf(app, Ask(headers)), "in");
    // The 401 brings new1, and the attempt after the 500 keeps it instead of going back to the
    // header that the caller gave. Other headers, such as X-Star, are sent along again.
    EXPECT_EQ(Authorizations(), Texts({"Bearer old", "Bearer new1", "Bearer new1"}));
    EXPECT_EQ(server.Requests().back().Header("X-Star"), "1");

    server.Script("GET /it", {{401}, {401}});
    EXPECT_EQ(FailureOf<UnauthorizedError>(app, Ask()), "Unauthorized access");

    server.Script("GET /it", {{401}, {200, "signed"}});  // one that had none gets one
    EXPECT_EQ(OutcomeOf(app, Ask(TextDictionary{})), "signed");
    // Three refusals came since new1 was handed out, but the number has only risen by one: a call
    // does not refresh for each 401 that it gets.
    EXPECT_EQ(server.Requests().back().Header("Authorization"), "Bearer new2");
}

TEST_F(DataSenderTest, ARefusalThatComesLateNeedsNoRefresh) {
    server.Script("GET /it", {{.status = 401, .fault = Server::Fault::Stalled}, {200, "in"}});
    const Task<std::string> task = Ask();
    // The request has to reach the server with the old header before present changes; otherwise it
    // would not be the outdated one that is refused.
    app.RunUntil([&] { return server.Count("GET /it") == 1; });
    keys->present = "Bearer newer";
    server.Release();
    EXPECT_EQ(OutcomeOf(app, task), "in");
    // The refused header differs from the one that Keys holds by now, so the call is repeated with
    // the newer one. A refresh here would spend one for nothing.
    EXPECT_EQ(Authorizations(), Texts({"Bearer old", "Bearer newer"}));
    EXPECT_EQ(keys->refreshes, 0);
}

TEST_F(DataSenderTest, SomeRefusalsAreFinal) {
    server.On("GET /it", [](const Server::Request&) { return Server::Answer{401}; });
    // With the caller's own credentials a new token would not help, so a refusal is final even
    // though a refresh is possible.
    FailureOf<UnauthorizedError>(app, Ask({{"Authorization", "Basic abc"}}, Authority::OwnCredentials));
    keys->hasRefreshToken = false;
    FailureOf<UnauthorizedError>(app, Ask());
    // One request each: neither refusal was followed by a second attempt.
    EXPECT_EQ(Authorizations(), Texts({"Basic abc", "Bearer old"}));

    keys->hasRefreshToken = keys->isBroken = true;
    app.Expect("Failed to refresh authorization header: Bad request");
    EXPECT_EQ(FailureOf<UnauthorizedError>(app, Ask()),
              "Unauthorized access (failed to refresh authorization header)");
    // Just one request more: when the refresh fails, the call is not sent again with the old
    // header.
    EXPECT_EQ(server.Requests().size(), 3u);
}

TEST_F(DataSenderTest, QuittingWithRequestsUnderWayIsClean) {
    // The first call hangs in its request, the second in the wait after a 503, so quitting meets
    // both states. Waiting for the first request to arrive makes sure that it gets the stalled
    // answer.
    server.Script("GET /it", {{.fault = Server::Fault::Stalled}, {503}});
    Detach(Ask());
    app.RunUntil([&] { return server.Count("GET /it") == 1; });
    Detach(Ask());
    app.RunUntil([&] { return app.HasLogged("Retrying after 2 seconds"); });
    app.Quit();
}
