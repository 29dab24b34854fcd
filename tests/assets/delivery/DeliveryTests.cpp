#include "assets/delivery/DownloadQueueManager.h"
#include "assets/delivery/RemoteCatalogUrlHelper.h"
#include "backend/api/UrlSigningService.h"
#include "backend/http/ApiClient.h"
#include "backend/http/WebRequestDataSender.h"
#include "platform/base/Files.h"
#include "support/Backends.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"

using namespace Olm_Core::RemoteAssetDelivery;
using namespace Fenn;
using testing::Each;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

namespace {

// Three bundles in the bucket "content" of a host that gives only what it has signed: "cats" and "dogs" both
// need "common".
struct DeliveryTest : testing::Test {
    DeliveryTest() {
        Put("common", "Animal", "");
        Put("cats", "Cat", R"(, "children": [{"template": "Animal"}])");
        Put("dogs", "Dog", R"(, "children": [{"template": "Animal"}])");
        content.Pack(host.Address() + "/content");
        for (const auto& file : std::filesystem::directory_iterator(content.Output() / "server"))
            host.PutFile("/" + file.path().filename().string(), ReadFile(file.path()).value());

        assets.SetRuntimePath(content.Output());
        assets.SetRequestHook([this](AssetRequest& request) {
            request.address = signatures->TryGetSignedUrl(request.address).value_or("http://127.0.0.1:9/");
        });
        OutcomeOf(app, signatures->RequestSignaturesForUrlsAsync(
                           OutcomeOf(app, RemoteCatalogUrlHelper::GetRemoteCatalogUrlAsync({})), {}));
        EXPECT_EQ(OutcomeOf(app, downloader->UpdateCatalogs({})), LoadStatus::Succeeded);
    }
    ~DeliveryTest() { queue->Dispose(); }

    void Put(const std::string& label, const std::string& name, const std::string& more) {
        content.Put(label + "/folder.json",
                    fmt::format(R"({{"bundle": "{0}", "labels": ["{0}"], "remote": true}})", label));
        content.Put(label + "/" + name + ".template.json", fmt::format(R"({{"name": "{}"{}}})", name, more));
    }

    bool IsHere(const std::string& label) {
        return OutcomeOf(app, downloader->IsDownloaded({label}, MergeMode::Intersection, {}));
    }
    std::string RouteTo(const std::string& bundle) const {
        for (const auto& file : std::filesystem::directory_iterator(content.Output() / "server"))
            if (file.path().filename().string().starts_with(bundle + "-"))
                return "GET /" + file.path().filename().string();
        return "";
    }
    bool IsAskedFor(const std::string& bundle) const { return host.Count(RouteTo(bundle)) > 0; }
    std::vector<std::string> Files() const {
        std::vector<std::string> files;
        std::error_code none;
        for (const auto& file : std::filesystem::directory_iterator(app.Folder() / "data/bundles", none))
            files.push_back(file.path().filename());
        return files;
    }

    TestApp app;
    EventsAndFilesHost host;
    PackedContent content;
    KeyedAssets& assets = The<KeyedAssets>();

    std::shared_ptr<Networking::WebRequestDataSender> sender =
        std::make_shared<Networking::WebRequestDataSender>(nullptr, 2, 32);
    std::shared_ptr<Networking::ApiClient> client = std::make_shared<Networking::ApiClient>(sender);
    std::shared_ptr<GamingService::UrlSigning::UrlSignerEndpointProvider> signer =
        std::make_shared<GamingService::UrlSigning::UrlSignerEndpointProvider>(host.EventsAddress());
    std::shared_ptr<GamingService::UrlSigning::UrlSigningService> signing =
        std::make_shared<GamingService::UrlSigning::UrlSigningService>(signer, client);

    std::shared_ptr<SignatureProvider> signatures = std::make_shared<SignatureProvider>(signing, "Content");
    std::shared_ptr<RemoteResourcesDownloader> downloader = std::make_shared<RemoteResourcesDownloader>();
    DownloadTaskFactory factory{downloader, signatures};
    std::shared_ptr<DownloadQueueManager> queue = std::make_shared<DownloadQueueManager>(1, factory);
};

// Signs as it is told, and notes what it was asked.
struct Pen : IUrlSigningService, Living {
    Task<SignedUrls> SignUrls(std::vector<std::string> urls) override {
        asked.push_back(urls);
        SignedUrls answer{.ExpirationTimeUtc = The<Clock>().UtcNow().AddSeconds(60)};
        for (size_t i = 0; i < urls.size() - missing; ++i)
            answer.Signatures.push_back(fmt::format("{}?{}", urls[i], asked.size()));
        return Completed(answer);
    }
    std::vector<std::vector<std::string>> asked;
    size_t missing = 0;
};

}  // namespace

TEST_F(DeliveryTest, WhatIsMissingIsSignedAndFetchedOnce) {
    EXPECT_FALSE(IsHere("cats"));
    queue = std::make_shared<DownloadQueueManager>(4, factory);
    queue->StartProcessing();
    app.Run(0.1);
    queue->AddKeysToExistingQueue({{"cats"}, {"dogs"}, {"birds"}, {"cats", "dogs"}}, MergeMode::Intersection);
    app.RunUntil([&] { return Files().size() == 3 && The<HttpClient>().CountOpen() == 0; });
    EXPECT_TRUE(IsHere("cats") && IsHere("dogs"));
    for (const char* bundle : {"common", "cats", "dogs"}) EXPECT_EQ(host.Count(RouteTo(bundle)), 1u);

    const size_t before = host.Requests().size();
    OutcomeOf(app, factory.Create({"cats"}, MergeMode::Intersection)->Run({}));
    EXPECT_EQ(host.Requests().size(), before);
}

TEST_F(DeliveryTest, ACancelledDownloadLeavesNoPartOfAFile) {
    host.Script(RouteTo("common"), {{.fault = Server::Fault::Stalled}});
    const CancellationSource source;
    const Task<> download = factory.Create({"dogs"}, MergeMode::Intersection)->Run(source.Token());
    app.RunUntil([&] { return IsAskedFor("common"); });
    source.Cancel();
    EXPECT_THROW(OutcomeOf(app, download), OperationCancelled);
    app.Run(0.1);
    EXPECT_EQ(The<HttpClient>().CountOpen(), 0u);
    EXPECT_THAT(Files(), Each(EndsWith(".bundle")));
}

TEST_F(DeliveryTest, APauseHoldsTheNextTaskAndStopsNone) {
    const std::string whole = ReadFile(content.Output() / "server" / RouteTo("cats").substr(5)).value();
    host.Script(RouteTo("cats"), {{.body = whole, .fault = Server::Fault::Stalled}});
    queue->PrepareNewQueueForKeys({{"cats"}, {"dogs"}}, MergeMode::Intersection);
    queue->StartProcessing();
    app.RunUntil([&] { return IsAskedFor("cats"); });
    app.Run(0.2);
    EXPECT_FALSE(IsAskedFor("dogs"));  // one at a time

    queue->PauseProcessing();
    host.Release();
    app.RunUntil([&] { return IsHere("cats"); });
    app.Run(0.5);
    EXPECT_FALSE(IsAskedFor("dogs"));

    queue->ResumeProcessing();
    app.RunUntil([&] { return IsHere("dogs"); });
}

TEST_F(DeliveryTest, AFailureDropsThePlanAndTheNextStartBeginsAnew) {
    host.Script(RouteTo("cats"), {{.status = 403}, {.status = 403}});
    EXPECT_THAT(
        FailureOf<RemoteResourceException>(app, factory.Create({"cats"}, MergeMode::Intersection)->Run({})),
        EndsWith(" for keys cats"));
    queue->AddKeysToExistingQueue({{"cats"}}, MergeMode::Intersection);
    queue->StartProcessing();
    app.RunUntil([&] { return app.HasLogged("The downloads in the background have ended: "); });
    EXPECT_FALSE(app.HasLogged("token="));

    queue->AddKeysToExistingQueue({{"dogs"}}, MergeMode::Intersection);
    queue->StartProcessing();
    app.RunUntil([&] { return IsHere("dogs"); });
    EXPECT_FALSE(IsHere("cats"));
}

TEST(SignatureProviderTest, OnlyNewAndExpiredAddressesAreSigned) {
    const TestApp app;
    const auto pen = std::make_shared<Pen>();
    const auto provider = std::make_shared<SignatureProvider>(pen, "toys");
    const auto request = [&](std::vector<std::string> urls) {
        return provider->RequestSignaturesForUrlsAsync(std::move(urls), {});
    };
    const std::string kite = "https://host/Toys/kite?x", ball = "HTTPS://host/toysoldiers/a%20b",
                      top = "http://host/";
    static_cast<void>(request({kite}));
    The<Clock>().Sleep(30);
    static_cast<void>(request({ball, kite}));
    The<Clock>().Sleep(30);  // the kite's expires at this very moment
    EXPECT_EQ(provider->TryGetSignedUrl(kite), std::nullopt);
    EXPECT_EQ(provider->TryGetSignedUrl(ball), "toysoldiers/a%20b?2");
    static_cast<void>(request({top, ball, kite}));
    EXPECT_THAT(pen->asked,
                ElementsAre(ElementsAre("kite"), ElementsAre("toysoldiers/a%20b"), ElementsAre("", "kite")));

    pen->missing = 1;
    The<Clock>().Sleep(100);
    const Task<> wrong = request({kite, ball});
    try {
        std::rethrow_exception(wrong.Error());
    } catch (const SignatureProviderException& error) {
        EXPECT_STREQ(error.what(), "Invalid signature count(1) for urls(2).");
    }
    EXPECT_EQ(provider->TryGetSignedUrl(kite), std::nullopt);
    EXPECT_THROW(std::rethrow_exception(request({"toys/kite"}).Error()), FormatError);
}
