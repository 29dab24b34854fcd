#include <csignal>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include "platform/base/Files.h"
#include "platform/loading/AssetReference.h"
#include "platform/loading/Packing.h"
#include "support/PackedContent.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// While it lives, files take a few bytes and then no more.
class FullDisk {
public:
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit none = {16, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

private:
    rlimit before = {};
};

// Three bundles on a server: "cats" and "dogs" both need "common".
struct RemoteAssetsTest : testing::Test {
    RemoteAssetsTest() {
        content.Put("common/folder.json", R"({"bundle": "common", "remote": true})");
        content.Put("common/animal.template.json", R"({"name": "Animal"})");
        PutPet("cats", "Cat");
        PutPet("dogs", "Dog");
        content.Pack(address);
        content.ServeOn(server);
        Start();
    }

    void PutPet(const std::string& folder, const std::string& name) {
        content.Put(folder + "/folder.json",
                    R"({"bundle": ")" + folder + R"(", "labels": [")" + folder + R"("], "remote": true})");
        content.Put(folder + "/" + name + ".template.json",
                    R"({"name": ")" + name + R"(", "children": [{"template": "animal"}]})");
    }

    void Start() {
        assets = &The<KeyedAssets>();
        assets->SetRuntimePath(content.Output());
    }

    // The operation's end, whatever it is.
    template <class T>
    AssetHandle<T> End(AssetHandle<T> handle) {
        app.RunUntil([&] { return handle.IsDone(); });
        return handle;
    }
    void UpdateCatalogue() {
        const auto ids = End(assets->CheckForCatalogUpdates()).Result();
        const auto update = End(assets->UpdateCatalogs(ids));
        ASSERT_EQ(update.Status(), LoadStatus::Succeeded) << ErrorOf(update);
    }
    AssetLocations Locate(const std::string& key) { return End(assets->Locate({key})).Result(); }
    int64_t SizeOf(const std::string& key) { return End(assets->GetDownloadSize(Locate(key))).Result(); }
    AssetHandle<> Download(const std::string& key) { return assets->DownloadDependencies(Locate(key)); }

    template <class T>
    static std::string ErrorOf(const AssetHandle<T>& handle) {
        const CaughtError error = handle.OperationException();
        return error ? DescribeChain(*error) : "";
    }
    std::string FileOf(const std::string& bundle) const {
        for (const auto& file : std::filesystem::directory_iterator(content.Output() / "server"))
            if (file.path().filename().string().starts_with(bundle + "-")) return file.path().filename();
        return "";
    }
    size_t CountFetched(const std::string& bundle) const {
        return server.Count("GET /content/" + FileOf(bundle));
    }
    std::vector<std::string> Cached() const {
        std::vector<std::string> files;
        std::error_code none;
        for (const auto& file : std::filesystem::directory_iterator(app.Folder() / "data/bundles", none))
            files.push_back(
                file.path().filename().string().substr(0, file.path().filename().string().find('-')) +
                file.path().extension().string());
        std::ranges::sort(files);
        return files;
    }

    Server server;
    std::string address = PackedContent::AddressOn(server);
    TestApp app;
    PackedContent content;
    KeyedAssets* assets = nullptr;
};

}  // namespace

TEST_F(RemoteAssetsTest, TwoGroupsAtOnceFetchTheirCommonBundleOnce) {
    EXPECT_THAT(Locate("cats"), IsEmpty());
    EXPECT_THAT(End(assets->CheckForCatalogUpdates()).Result(), ElementsAre(address + "/catalogue.hash"));
    UpdateCatalogue();
    EXPECT_THAT(End(assets->CheckForCatalogUpdates()).Result(), IsEmpty());

    const auto size = [&](const std::string& bundle) {
        return int64_t(std::filesystem::file_size(content.Output() / "server" / FileOf(bundle)));
    };
    EXPECT_EQ(SizeOf("cats"), size("cats") + size("common"));
    EXPECT_EQ(Locate("cats").at(0)->dependencies.at(0)->internalId, address + "/" + FileOf("cats"));

    const auto cats = Download("cats"), dogs = Download("dogs");
    End(cats);
    End(dogs);
    EXPECT_EQ(cats.Status(), LoadStatus::Succeeded) << ErrorOf(cats);
    EXPECT_EQ(cats.GetDownloadStatus().percent, 1);
    EXPECT_EQ(SizeOf("dogs"), 0);
    EXPECT_EQ(CountFetched("common"), 1u);
    EXPECT_EQ(CountFetched("cats"), 1u);
}

TEST_F(RemoteAssetsTest, WhatWasFetchedIsThereWithoutTheServerUntilItIsCleanedAway) {
    UpdateCatalogue();
    const auto cat = End(assets->Load<Template>("Cat"));  // fetched on the way
    ASSERT_EQ(cat.Status(), LoadStatus::Succeeded) << ErrorOf(cat);
    const Ref<SceneObject> copy = app.World().Copy(cat.Result()->Root());

    PutPet("cats", "Tiger");
    content.Remove("cats/Cat.template.json");
    content.Pack(address);
    UpdateCatalogue();
    EXPECT_TRUE(End(assets->CleanBundleCache()).Result());
    EXPECT_THAT(Cached(), ElementsAre("cats.bundle", "common.bundle"));  // still in use
    cat.Release();
    EXPECT_TRUE(End(assets->CleanBundleCache()).Result());
    EXPECT_THAT(Cached(), ElementsAre("common.bundle"));
    EXPECT_EQ(copy->FindChild("Animal")->Name(), "Animal");
    End(assets->Load<Template>("Tiger")).Release();

    server.Close();
    app.Restart();
    Start();
    const auto tiger = End(assets->Load<Template>("Tiger"));
    EXPECT_EQ(tiger.Status(), LoadStatus::Succeeded) << ErrorOf(tiger);
    tiger.Release();
}

TEST_F(RemoteAssetsTest, ATransferGoesOnForTheLastWhoWaits) {
    UpdateCatalogue();
    const std::string common = "GET /content/" + FileOf("common");
    server.Script(common, {{.fault = Server::Fault::Stalled}});
    const auto first = Download("animal"), second = Download("cats");
    const AssetHandle<> third = assets->Load<Template>("Dog");
    app.RunUntil([&] { return CountFetched("common") == 1; });
    first.Release();
    second.Release();
    app.RunUntil([&] { return The<HttpClient>().CountOpen() == 1; });
    third.Release();
    app.Run(0.1);
    EXPECT_EQ(The<HttpClient>().CountOpen(), 0u);
    EXPECT_THAT(Cached(), testing::Each(HasSubstr(".bundle")));

    const std::string whole = ReadFile(content.Output() / "server" / FileOf("common")).value();
    server.Release();
    server.Script(common, {{.body = whole, .fault = Server::Fault::Stalled}});
    const auto fourth = Download("animal");
    const AssetHandle<> last = assets->Load<Template>("Dog");
    app.RunUntil([&] { return CountFetched("common") == 2; });
    fourth.Release();
    app.Run(0.1);
    server.Release();
    EXPECT_EQ(End(last).Status(), LoadStatus::Succeeded) << ErrorOf(last);
    EXPECT_EQ(CountFetched("common"), 2u);
    last.Release();
}

TEST_F(RemoteAssetsTest, QuittingInTheMiddleLeavesNothing) {
    UpdateCatalogue();
    server.Script("GET /content/" + FileOf("common"), {{.fault = Server::Fault::Stalled}});
    const AssetHandle<> load = assets->Load<Template>("Dog");
    const auto all = assets->LoadAll<Template>("cats");
    const auto scene = assets->LoadScene("Cat");
    app.RunUntil([&] { return CountFetched("common") == 1; });
    app.Quit();
    EXPECT_THAT(Cached(), testing::Each(HasSubstr(".bundle")));
}

TEST_F(RemoteAssetsTest, TheHookSignsAddressesAndTheCacheGoesByContent) {
    int signature = 0;
    const RequestHook none = assets->SetRequestHook([&](AssetRequest& request) {
        request.address += "?signature=" + std::to_string(++signature);
        request.headers.emplace_back("Authorization", "Basic abc");
    });
    EXPECT_FALSE(none);
    UpdateCatalogue();
    EXPECT_EQ(server.Lines().at(0), "GET /content/catalogue.hash?signature=1");
    EXPECT_EQ(server.Requests().at(1).Header("Authorization"), "Basic abc");
    End(Download("cats"));
    EXPECT_EQ(SizeOf("cats"), 0);

    std::string seen;
    const RequestHook signing = assets->SetRequestHook([](AssetRequest&) {});
    assets->SetRequestHook([&](AssetRequest& request) {
        seen = request.address;
        signing(request);
    });
    End(assets->CheckForCatalogUpdates());
    EXPECT_EQ(seen, address + "/catalogue.hash");
    EXPECT_THAT(server.Lines().back(), HasSubstr("signature="));
}

TEST_F(RemoteAssetsTest, WhateverGoesWrongLeavesNothingBehindAndTheNextTryWorks) {
    UpdateCatalogue();
    const std::string bundle = "GET /content/" + FileOf("cats");
    const std::string whole = ReadFile(content.Output() / "server" / FileOf("cats")).value();
    The<HttpClient>().SetLimits({.silentSeconds = 1});
    const std::vector<Server::Answer> answers = {{.status = 403},
                                                 {.fault = Server::Fault::Stalled},
                                                 {.body = whole, .fault = Server::Fault::ClosedInBody},
                                                 {.body = whole, .fault = Server::Fault::LengthTooLong},
                                                 {.body = std::string(whole.size(), 'x')},
                                                 {.body = ""}};
    for (const Server::Answer& answer : answers) {
        server.Script(bundle, {answer});
        const auto cats = End(Download("cats"));
        EXPECT_EQ(cats.Status(), LoadStatus::Failed);
        EXPECT_THAT(ErrorOf(cats), HasSubstr("cats"));
        cats.Release();
        const auto* const error = FindInChain<RemoteProviderError>(cats.OperationException().get());
        ASSERT_NE(error, nullptr);
        EXPECT_FALSE(error->Result()->error.empty());
        app.Step();
        EXPECT_THAT(Cached(), testing::Each(HasSubstr("common.bundle")));
    }
    server.Script(bundle, {{.body = std::string(1'000'000, 'x')}});
    EXPECT_THAT(ErrorOf(End(Download("cats"))), HasSubstr("It is longer than the catalogue says."));
    {
        const FullDisk disk;
        const auto cats = End(Download("cats"));
        EXPECT_THAT(ErrorOf(cats), testing::AllOf(HasSubstr("cats"), HasSubstr("could not be written")));
        EXPECT_THAT(Cached(), testing::Each(HasSubstr("common.bundle")));
    }
    const auto cat = End(assets->Load<Template>("Cat"));
    EXPECT_EQ(cat.Status(), LoadStatus::Succeeded);
    cat.Release();

    // Damaged on the disk, with its size as it was.
    for (const auto& file : std::filesystem::directory_iterator(app.Folder() / "data/bundles"))
        WriteFile(file.path(), std::string(std::filesystem::file_size(file.path()), '!'));
    const size_t before = CountFetched("common");
    app.Restart();
    Start();
    const auto again = End(assets->Load<Template>("Cat"));
    EXPECT_EQ(again.Status(), LoadStatus::Succeeded) << ErrorOf(again);
    EXPECT_EQ(CountFetched("common"), before + 1);
    again.Release();
}

TEST_F(RemoteAssetsTest, ADamagedCatalogueChangesNothing) {
    UpdateCatalogue();
    content.Put("cats/Lion.template.json", R"({"name": "Lion"})");
    content.Pack(address);
    const std::string whole = ReadFile(content.Output() / "server/catalogue.json").value();
    server.Script("GET /content/catalogue.json", {{.body = whole.substr(0, whole.size() / 2)}});
    const auto ids = End(assets->CheckForCatalogUpdates()).Result();
    const auto update = End(assets->UpdateCatalogs(ids));
    EXPECT_THAT(ErrorOf(update), HasSubstr("catalogue.json does not match its hash"));
    EXPECT_THAT(Locate("cats"), testing::SizeIs(1));
    EXPECT_THAT(Locate("Lion"), IsEmpty());
    UpdateCatalogue();
    EXPECT_THAT(Locate("Lion"), testing::SizeIs(1));
}

TEST_F(RemoteAssetsTest, NewCataloguesWaitForTheirMoment) {
    const CompletionSource<> moment;
    assets->SetUpdateMoment([moment] { return moment.Result(); });
    const auto update = assets->UpdateCatalogs(End(assets->CheckForCatalogUpdates()).Result());
    app.RunUntil([&] { return server.Count("GET /content/catalogue.json") == 1; });
    app.Run(0.5);
    EXPECT_THAT(Locate("cats"), IsEmpty());
    moment.Complete();
    End(update);
    EXPECT_THAT(Locate("cats"), testing::SizeIs(1));
}

TEST_F(RemoteAssetsTest, ACatalogueOfAnotherVersionLeavesTheAppItsOwnContent) {
    content.Put("own.txt", "always here");
    content.Pack(address);
    UpdateCatalogue();
    End(assets->Load<Template>("Cat")).Release();
    for (const auto& copy : std::filesystem::directory_iterator(app.Folder() / "data/catalogues"))
        WriteFile(copy.path(), ContentHash("{}") + "\n{}");
    app.Restart();
    Start();
    const auto own = End(assets->Load<TextAsset>("own"));
    EXPECT_EQ(own.Status(), LoadStatus::Succeeded) << ErrorOf(own);
    own.Release();
    EXPECT_FALSE(End(assets->CleanBundleCache()).Result());
    UpdateCatalogue();
    EXPECT_EQ(SizeOf("cats"), 0);
}

TEST_F(RemoteAssetsTest, NamesThatLeadOutOfTheCacheAreRefused) {
    content.Put("cats/folder.json", R"({"bundle": "../../out", "labels": ["cats"], "remote": true})");
    std::filesystem::create_directories(content.Output() / "server");
    content.Pack(address);
    UpdateCatalogue();
    const auto cats = End(Download("cats"));
    EXPECT_THAT(ErrorOf(cats), HasSubstr("leads out of its folder"));
    EXPECT_FALSE(std::filesystem::exists(app.Folder() / "out"));
}
