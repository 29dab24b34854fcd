#include <gtest/gtest.h>

#include "platform/base/Files.h"
#include "platform/web/HttpClient.h"
#include "support/Server.h"
#include "support/TestApp.h"

using Fault = Server::Fault;
using Outcome = HttpResponse::Outcome;

namespace {

struct HttpTest : testing::Test {
    HttpResponse Get(const std::string& address, HttpHeaders headers = {}) {
        return Send({.address = address, .headers = std::move(headers)});
    }
    HttpResponse Send(HttpRequest request) {
        const Task<HttpResponse> task = The<HttpClient>().Send(std::move(request));
        app.RunUntil([&] { return task.IsDone(); }, 20);
        HttpResponse response;
        const auto take = [](Task<HttpResponse> done, HttpResponse* into) -> Task<> {
            *into = co_await done;
        };
        Detach(take(task, &response));
        return response;
    }
    TestApp app;
    Server server;
};

}  // namespace

TEST_F(HttpTest, EveryEndIsDeliveredAsWhatItIs) {
    struct Case {
        const char* name;
        Server::Answer answer;
        Outcome outcome;
        int status;
    };
    const Case cases[] = {
        {"fine", {200, "hello"}, Outcome::Success, 200},
        {"no content", {204}, Outcome::Success, 204},
        {"not modified", {304}, Outcome::ProtocolError, 304},
        {"moved", {302, "", {{"Location", server.Address() + "/elsewhere"}}}, Outcome::ProtocolError, 302},
        {"broken", {500, "oh"}, Outcome::ProtocolError, 500},
        {"no answer", {.fault = Fault::ClosedBefore}, Outcome::ConnectionError, 0},
        {"cut", {.body = "half of it", .fault = Fault::ClosedInBody}, Outcome::ConnectionError, 0},
        {"too short", {.body = "all", .fault = Fault::LengthTooLong}, Outcome::ConnectionError, 0},
        {"silent", {.fault = Fault::Stalled}, Outcome::ConnectionError, 0},
    };
    for (const Case& c : cases) {
        server.Script("GET /it", {c.answer, c.answer});
        const HttpResponse response = Get(server.Address() + "/it");
        EXPECT_EQ(response.outcome, c.outcome) << c.name;
        EXPECT_EQ(response.status, c.status) << c.name;
        if (c.outcome == Outcome::Success) EXPECT_EQ(response.body, c.answer.body) << c.name;
    }
    EXPECT_EQ(server.Count("GET /elsewhere"), 0u);
    for (const char* nowhere : {"", "cake", "file:///etc/passwd", "ftp://127.0.0.1/"})
        EXPECT_EQ(Get(nowhere).outcome, Outcome::ConnectionError) << nowhere;
    server.Close();
    EXPECT_EQ(Get(server.Address()).outcome, Outcome::ConnectionError);
}

TEST_F(HttpTest, NothingIsAddedToARequest) {
    server.On("POST /save", [](const Server::Request&) { return Server::Answer{}; });
    Send({.method = "POST",
          .address = server.Address() + "/save?a=b",
          .headers = {{"X-Star", "1"}, {"X-Empty", ""}}});
    Send({.method = "POST", .address = server.Address() + "/save", .body = std::string("a\0b", 3)});

    const std::vector<Server::Request> requests = server.Requests();
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[0].Line(), "POST /save?a=b");
    EXPECT_EQ(requests[0].Header("Content-Length"), "0");
    EXPECT_EQ(requests[0].headers.size(), 4u);  // with Host
    EXPECT_EQ(requests[1].body, std::string("a\0b", 3));
}

TEST_F(HttpTest, ASecretLeavesOverPlainHttpOnlyToThisMachine) {
    server.On("GET /", [](const Server::Request&) { return Server::Answer{}; });
    const HttpHeaders secret = {{"authorization", "Bearer x"}};
    EXPECT_TRUE(Get(server.Address() + "/", secret).IsSuccess());
    for (const char* elsewhere : {"http://example.org/", "http://127.0.0.1.example.org/"})
        EXPECT_EQ(Get(elsewhere, secret).error, "Authorization does not leave over plain http.");
    EXPECT_EQ(Get("http://me:secret@example.org/").error, "Authorization does not leave over plain http.");
}

TEST_F(HttpTest, AnAnswerForTheMemoryHasItsLimits) {
    The<HttpClient>().SetLimits({.silentSeconds = 1000, .answerSeconds = 2, .answerBytes = 1000});
    const std::string big(1001, 'x');
    server.Script("GET /it", {{200, big}, {200, big}, {.fault = Fault::Stalled}});
    EXPECT_EQ(Get(server.Address() + "/it").error, "The answer is too long.");
    EXPECT_TRUE(Send({.address = server.Address() + "/it", .file = app.Folder() / "big"}).IsSuccess());
    EXPECT_EQ(Get(server.Address() + "/it").outcome, Outcome::ConnectionError);
}

TEST_F(HttpTest, ASmallAnswerNeedNotWaitForALargeOne) {
    server.Script("GET /bundle", {{200, std::string(60'000'000, 'x')}});
    server.Script("GET /save", {{200, "saved"}});
    HttpClient& client = The<HttpClient>();
    const Task<HttpResponse> large = client.Send({.address = server.Address() + "/bundle"});
    app.RunUntil([&] { return server.Count("GET /bundle") == 1; });
    EXPECT_EQ(Get(server.Address() + "/save").body, "saved");
    EXPECT_FALSE(large.IsDone());
    app.RunUntil([&] { return large.IsDone(); }, 60);
    EXPECT_EQ(large.Status(), TaskStatus::Completed);
}

TEST_F(HttpTest, ACancelledRequestIsNotHeardOfAgain) {
    server.Script("GET /slow", {{.fault = Fault::Stalled}});
    CancellationSource impatient;
    const Task<HttpResponse> task =
        The<HttpClient>().Send({.address = server.Address() + "/slow", .token = impatient.Token()});
    app.RunUntil([&] { return server.Count("GET /slow") == 1; });
    impatient.Cancel();
    app.Step();
    app.Step();
    EXPECT_EQ(task.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(The<HttpClient>().CountOpen(), 0u);
}

TEST_F(HttpTest, AFileIsThereWholeOrNotAtAll) {
    const std::string big(3'000'000, 'x');
    server.Script("GET /bundle", {{200, big}, {.body = big, .fault = Fault::ClosedInBody}});
    int64_t seen = 0;
    const HttpRequest request{.address = server.Address() + "/bundle",
                              .file = app.Folder() / "bundle",
                              .progress = [&](const HttpProgress& p) { seen = std::max(seen, p.received); }};
    EXPECT_TRUE(Send(request).IsSuccess());
    EXPECT_EQ(ReadFile(request.file), big);
    EXPECT_EQ(seen, 3'000'000);
    EXPECT_EQ(Send(request).outcome, Outcome::ConnectionError);
    EXPECT_FALSE(std::filesystem::exists(request.file));
}
