/*
 * Checks that a failing asset load is tried three times, and that the access token goes only to
 * the server that holds the content. The first test counts the calls of load functions that fail
 * on purpose; the second packs content, serves it from a test server and reads the headers that
 * arrive there.
 */
#include "menu/loading/AssetDownloadAuthorizer.h"
#include "menu/loading/AssetLoadRetryExtensions.h"
#include "platform/scenes/Template.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"
#include "support/Server.h"

using namespace Varrow::Tindle;

namespace {

struct Tries {
    // The load finds its asset at this try; those before it ask for another one.
    std::function<AssetHandle<Template>()> SucceedAt(int number) {
        return
            [this, number] { return The<KeyedAssets>().Load<Template>(++count < number ? "ghost" : "kite"); };
    }
    int count = 0;
};

}  // namespace

TEST(AssetLoadRetryTest, ALoadIsTriedThreeTimes) {
    using AssetLoadRetryExtensions::LoadWithRetry;
    TestApp app;
    app.Put("kite.template", "{}");
    Tries tries;
    const auto kite = OutcomeOf(app, LoadWithRetry<Template>(tries.SucceedAt(3), "the kite"));
    ASSERT_TRUE(kite);
    // A successful load leaves its handle to the caller, who has to release it.
    The<KeyedAssets>().Release(kite);
    EXPECT_EQ(tries.count, 3);

    tries.count = 0;
    app.Expect("[Tindle] Failed to load asset from reference the kite: ");
    // The fourth try would succeed but never comes. A missing asset is logged once at the end,
    // while the argument error below is logged at each try.
    FailureOf<InvalidKeyError>(app, LoadWithRetry<Template>(tries.SucceedAt(4), "the kite"));
    EXPECT_EQ(tries.count, 3);

    int asked = 0;
    for (int i = 0; i < 3; ++i) app.Expect("[Tindle] Invalid argument when trying to load asset: wrong");
    const auto refuse = [&]() -> AssetHandle<Template> {
        ++asked;
        throw ArgumentError("wrong");
    };
    FailureOf<ArgumentError>(app, LoadWithRetry<Template>(refuse, "the kite"));
    EXPECT_EQ(asked, 3);
}

TEST(AssetDownloadAuthorizerTest, OnlyTheServerOfTheContentSeesTheToken) {
    Server server;
    TestApp app;
    PackedContent content;
    content.Put("kites/folder.json", R"({"bundle": "kites", "labels": ["default"], "remote": true})");
    content.Put("kites/kite.template.json", "{}");
    content.Pack(server.Address() + "/content");
    content.ServeOn(server);
    The<KeyedAssets>().SetRuntimePath(content.Output());

    const auto settings = std::make_shared<Settings::ProjectSettings>();
    settings->ASSET_DELIVERY_ACCESS_TOKEN_BASE64 = "c2VjcmV0";
    Container project("Project");
    project.Bind<Settings::ProjectSettings>().Instance(settings);
    // Set before the authorizer is made, so that it can get its settings from this container.
    app.World().SetProjectInjector(&project);
    const auto authorizer = app.World().Make("Authorizer")->AddComponent<AssetDownloadAuthorizer>();
    app.Run(0.5);
    const auto updates = The<KeyedAssets>().CheckForCatalogUpdates();
    app.RunUntil([&] { return updates.IsDone(); });
    updates.Release();
    // Without a request the loop below would pass and prove nothing.
    EXPECT_FALSE(server.Requests().empty());
    for (const Server::Request& request : server.Requests())
        EXPECT_EQ(request.Header("Authorization"), "Basic c2VjcmV0") << request.Line();

    AssetRequest elsewhere{.address = "https://elsewhere.example/content/kites"};
    authorizer->EditWebRequestURL(elsewhere);
    EXPECT_TRUE(elsewhere.headers.empty());

    // The settings are shared, and the authorizer heeds the change at once, so the token is read
    // anew for a request.
    settings->ASSET_DELIVERY_ACCESS_TOKEN_BASE64.clear();
    AssetRequest open{.address = server.Address() + "/content/kites"};
    authorizer->EditWebRequestURL(open);
    EXPECT_TRUE(open.headers.empty()) << "a server that wants no token sees none";
}
