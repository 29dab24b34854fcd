#include <gtest/gtest.h>

#include "support/Backends.h"
#include "support/TestApp.h"

// The servers that other tests lean on.
TEST(BackendsTest, TokensAndSignaturesAreChecked) {
    TestApp app;
    GameBackend game;
    EventsAndFilesHost host;
    host.PutFile("/bundles/common", "bytes");
    const auto ask = [&](HttpRequest request) {
        HttpResponse response;
        const auto take = [](HttpRequest r, HttpResponse* into) -> Task<> {
            *into = co_await The<HttpClient>().Send(r);
        };
        const Task<> task = take(std::move(request), &response);
        app.RunUntil([&] { return task.IsDone(); });
        return response;
    };

    const std::string users = game.ApiUrl() + "/Users";
    EXPECT_EQ(ask({.address = users}).status, 401);
    const Json signedUp = ParseJson(
        ask({.method = "POST", .address = game.ApiUrl() + "/Auth/signupAnonymous", .body = "{}"}).body);
    EXPECT_EQ(ask({.address = users, .headers = {{"Authorization", "Bearer access1"}}}).body, "[]");
    const HttpRequest refresh{.method = "POST",
                              .address = game.ApiUrl() + "/Auth/refresh",
                              .body = R"({"refreshToken": "refresh1"})"};
    EXPECT_EQ(ask(refresh).status, 200);
    EXPECT_EQ(ask(refresh).status, 400);
    EXPECT_EQ(ask({.address = users, .headers = {{"Authorization", "Bearer access1"}}}).status, 401);

    EXPECT_EQ(ask({.address = host.Address() + "/bundles/common"}).status, 403);
    const Json signatures = ParseJson(ask({.method = "POST",
                                           .address = host.Address() + "/signer",
                                           .body = R"({"urls": ["bundles/common"]})"})
                                          .body);
    EXPECT_EQ(ask({.address = signatures["signatures"][0]}).body, "bytes");
}
