/*
 * Fetches configs with the services bound much as in the app and checks which document the
 * providers end up showing: the server's, the stored copy of it, or the one embedded in the app.
 * ConfigTest builds a container per start, and Reader holds the providers it injects. A start
 * fetches the embedded document first and the remote one second; NameAfterStart does both and
 * returns the name in the featured section, by which the tests tell the documents apart.
 */
#include <gtest/gtest.h>

#include "backend/configs/Config.h"
#include "backend/configs/ConfigLoaders.h"
#include "backend/configs/DeploymentSettings.h"
#include "backend/configs/RemoteConfig.h"
#include "backend/olm_core/AccountService.h"
#include "backend/olm_core/ApiService.h"
#include "backend/olm_core/TokenService.h"
#include "backend/olm_core/WebRequestFactory.h"
#include "backend/olm_core/WebRequestSender.h"
#include "backend/remote_configs/ConfigInstaller.h"
#include "backend/remote_configs/RemoteConfigsService.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"
#include "platform/base/Files.h"
#include "support/Backends.h"
#include "support/Outcome.h"

using namespace Olm_Core::EnvCore;
using namespace Olm_Core::EnvCore::Configs;
using namespace Varrow::Tindle::Configs;
using Varrow::Tindle::Configs::Data::RemoteConfig;

namespace {

// The empty apiUrl leaves the address to the deployment settings. There is no upgrade section,
// which the tests use to see how a missing one is treated.
constexpr const char* embedded = R"([{"data": {
    "gamingServiceSettings": {"apiUrl": "", "gameCode": "tndl", "configActions": "/Games/{gameCode}/Configs"},
    "networkSettings": {"InitialRetryDelay": 2, "MaxRetryDelay": 32},
    "featuredCategoryConfig": {"name": "embedded", "activities": []}}}])";

// Stands for a class of the app that gets its providers through its constructor.
class Reader : public Living {
public:
    explicit Reader(Ref<IConfigProvider<MainMenu::IFeaturedCategoryConfig>> featured,
                    Ref<IConfigProvider<Upgrade::IUpgradeConfig>> upgrade,
                    Ref<IConfigProvider<Networking::Data::INetworkConfig>> network)
        : featured(featured), upgrade(upgrade), network(network) {}

    Ref<IConfigProvider<MainMenu::IFeaturedCategoryConfig>> featured;
    Ref<IConfigProvider<Upgrade::IUpgradeConfig>> upgrade;
    Ref<IConfigProvider<Networking::Data::INetworkConfig>> network;
};

// The newer client as the app binds it.
struct ConfigTest : testing::Test {
    ConfigTest() { Begin(); }

    void Begin() {
        container = std::make_shared<Container>("Project");
        container->Bind<Olm_Core::Converter::IDataSerializer>().Instance(
            std::shared_ptr<Olm_Core::Converter::IDataSerializer>(
                std::make_shared<Olm_Core::Converter::DefaultJsonSerializer>()));
        container->BindInterfaces<Olm_Core::LocalStorage::PreferencesStorageService>();
        container->BindInterfaces<Olm_Core::Networking::Senders::WebRequestFactory>();
        container->BindInterfaces<Olm_Core::Networking::WebRequestSender>();
        container->BindInterfaces<Token::TokenService>();
        container->BindInterfaces<Networking::ApiService>();
        container->BindInterfaces<Account::AccountService>();
        const auto defaults = std::make_shared<DefaultConfigsAsset>();
        defaults->jsonAsset = std::make_shared<TextAsset>(embedded);
        // The version given here comes back in the query as gameVersion and in the key of the
        // stored copy, "Configs_1.0.0".
        ConfigInstaller::Install(*container, defaults, "1.0.0");
        container->Bind<Reader>();
        // Resolved last, since the providers it needs are bound by the installer.
        reader = container->Resolve<Reader>();
    }

    // The container goes before the app restarts, so its services do not live on into the next
    // start. Preferences written before are expected to be there again.
    void Restart() {
        container = nullptr;
        app.Restart();
        Begin();
    }

    void FetchEmbedded() {
        // Has to be finished on return, without the app running, because the remote fetch builds
        // on its settings.
        EXPECT_TRUE(container->Resolve<EmbeddedConfigLoader<RemoteConfig>>()->Fetch().IsDone());
    }
    Task<> FetchRemote() { return container->Resolve<RemoteConfigLoader<RemoteConfig>>()->Fetch(); }

    // Whose document counts after a start.
    std::string NameAfterStart() {
        // Set before either fetch, as the embedded document names no address itself.
        The<DeploymentSettings>().ApiUrl = server.ApiUrl();
        FetchEmbedded();
        const Task<> fetch = FetchRemote();
        app.RunUntil([&] { return fetch.IsDone(); }, 100);
        // A useless answer must not fail the start; the fetch completes and falls back to another
        // document.
        EXPECT_EQ(fetch.Status(), TaskStatus::Completed);
        return reader->featured->Current() ? reader->featured->Current()->Name : "none";
    }

    TestApp app;
    GameBackend server;
    std::shared_ptr<Container> container;
    Ref<Reader> reader;
};

// Holds two entries and an unknown key. The first entry has to win and the unknown key must not
// disturb the parsing, or the tests would see "another" or no name.
std::string DocumentOf(const std::string& name) {
    return R"([{"data": {"unknown": 1, "featuredCategoryConfig": {"name": ")" + name + R"("}}},
               {"data": {"featuredCategoryConfig": {"name": "another"}}}])";
}

}  // namespace

TEST(ConfigProviderTest, TheFirstSectionReleasesWhoWaitsAndEveryDocumentIsTold) {
    TestApp app;
    // The function picks a section out of a document. Here the section is the length of the text,
    // and null stands for a document without one.
    Config<std::string, int> provider([](const std::shared_ptr<const std::string>& text) {
        return text->empty() ? nullptr : std::make_shared<const int>(int(text->size()));
    });
    std::vector<int> told;
    provider.OnUpdated().Add(
        [&](std::shared_ptr<const int> length) { told.push_back(length ? *length : 0); });
    const Task<> waiting = provider.WaitUntilInitialized();

    // A document without the section is told to the listeners as null, recorded as 0, but releases
    // nobody who waits for a value.
    provider.Consume(std::make_shared<std::string>());
    EXPECT_FALSE(waiting.IsDone());
    provider.Consume(std::make_shared<std::string>("abc"));
    EXPECT_TRUE(waiting.IsDone());
    // An equal document is told again, and one without the section takes the value away: 0, 3, 3,
    // 0.
    provider.Consume(std::make_shared<std::string>("abc"));
    provider.Consume(std::make_shared<std::string>());
    EXPECT_EQ(told, (std::vector{0, 3, 3, 0}));
}

TEST_F(ConfigTest, WithoutAServerTheDocumentOfTheAppCountsAtOnce) {
    FetchEmbedded();
    // The network settings of the embedded document count at once, because the remote fetch needs
    // them. The featured section is held back until it is clear that the server gives none.
    EXPECT_EQ(reader->network->Current()->InitialRetryDelay, 2);
    EXPECT_FALSE(reader->featured->Current());

    EXPECT_TRUE(FetchRemote().IsDone());
    EXPECT_EQ(reader->featured->Current()->Name, "embedded");
    EXPECT_FALSE(reader->upgrade->Current());
    // The constructor of Reader was given a provider for this section, yet asking the container
    // directly finds none.
    EXPECT_FALSE(container->Find<IConfigProvider<Upgrade::IUpgradeConfig>>());
}

TEST_F(ConfigTest, TheServerIsAskedForOneVersionAndThisInstallation) {
    NameAfterStart();
    const std::string clientId = container->Resolve<Account::IAccountService>()->ClientId().ToText();
    // The whole list is compared, so a start makes exactly one request.
    EXPECT_EQ(server.Lines(), std::vector{"GET /api/game-server/v1.0/Games/tndl/Configs?clientId=" +
                                          clientId + "&gameVersion=1.0.0"});
}

TEST_F(ConfigTest, TheServersDocumentCountsThenItsCopyThenThatOfTheApp) {
    const std::string route = "GET /api/game-server/v1.0/Games/tndl/Configs";
    // Each of these lacks a usable document: an error, a list without data, a field of the wrong
    // type, a connection closed in the body.
    const Server::Answer useless[] = {{404},
                                      {200, "[]"},
                                      {200, "null"},
                                      {200, "[{}]"},
                                      {200, R"([{"data": null}])"},
                                      {200, R"([{"data": {"VersionNumber": "secret"}}])"},
                                      {.fault = Server::Fault::ClosedInBody}};
    // Nothing is stored yet, so the embedded document is all that is left. The successful answer
    // after it leaves the copy that the loop lives on.
    server.Script(route, {useless[0]});
    EXPECT_EQ(NameAfterStart(), "embedded");
    server.Script(route, {{200, DocumentOf("server")}});
    EXPECT_EQ(NameAfterStart(), "server");
    // Every round starts anew and still finds the copy, so a useless answer neither hides nor
    // overwrites it.
    for (const Server::Answer& answer : useless) {
        Restart();
        server.Script(route, {answer});
        EXPECT_EQ(NameAfterStart(), "server") << answer.status << answer.body;
    }

    // With the copy damaged as well and the server answering 404, the order ends at the embedded
    // document.
    for (const char* broken : {R"({"data": )", R"({"data": null})", "[]"}) {
        The<Preferences>().SetText("Configs_1.0.0", broken);
        server.Script(route, {{404}});
        EXPECT_EQ(NameAfterStart(), "embedded") << broken;
    }
}

TEST_F(ConfigTest, DocumentsAreLookedAfterByTheirCodes) {
    // A start comes first so that the service has its address and settings.
    NameAfterStart();
    using Service = SerializedRemoteConfigsService<RemoteConfig, GameConfigModelDto>;
    const Ref<Service> service = container->Resolve<IRemoteConfigsService<RemoteConfig>>().As<Service>();
    const std::string route = "/api/game-server/v1.0/Games/it/Configs";
    // Creating goes to the list itself, the other two to the code beneath it. The comparison needs
    // a std::string, since two plain literals would be compared by address.
    for (const char* call : {"POST ", "PATCH ", "DELETE "})
        server.Script(call + route + (call == std::string("POST ") ? "" : "/game"), {{200, R"({"id": 5})"}});
    EXPECT_EQ(OutcomeOf(app, service->CreateGameConfig("it", {.ConfigCode = "game"}))->id, 5);
    EXPECT_EQ(OutcomeOf(app, service->UpdateGameConfig("it", "game", "2", {}))->id, 5);
    EXPECT_TRUE(OutcomeOf(app, service->DeleteGameConfig("it", "game", "2")));
    EXPECT_EQ(server.Lines().back(), "DELETE " + route + "/game?configVersion=2");
    // No answer is scripted for this code. The failure is logged and comes back as an empty
    // result, not as an exception.
    app.Expect("Failed to get config by code: Resource not found.");
    EXPECT_FALSE(OutcomeOf(app, service->GetConfigsByConfigCode("it", "game", "1.0.0")));
}

TEST_F(ConfigTest, TheDeploymentFillsWhatDocumentsLeaveEmpty) {
    const DeploymentSettings empty = The<DeploymentSettings>();
    EXPECT_TRUE(empty.ApiUrl.empty());
    const std::string path = app.Folder() / "deployment.json";
    WriteFile(path, R"({"apiUrl": "https://play.example.org", "basicCredentials": "abc"})");
    // The constructor reads the file this variable names, so it has to be set before the object is
    // made.
    setenv("TINDLE_DEPLOYMENT", path.c_str(), 1);
    const DeploymentSettings deployment;
    // A file that cannot be parsed is logged with its path and leaves the settings empty.
    WriteFile(path, R"({"apiUrl": "https://play.example.org", "secret")");
    app.Expect("The deployment settings in " + path);
    EXPECT_TRUE(DeploymentSettings().ApiUrl.empty());
    // Taken back so that tests later in the same process do not read this file.
    unsetenv("TINDLE_DEPLOYMENT");

    RemoteConfig config;
    config.GamingServiceConfig = std::make_shared<GamingService::GamingServiceConfig>();
    config.NetworkConfig = std::make_shared<Network::NetworkConfig>();
    // Fills a copy: the original keeps its empty address, as checked below. The address for
    // refreshing is derived from the same apiUrl, and a section the document lacks is not made up.
    const auto here = config.CompletedBy(deployment);
    EXPECT_EQ(here->GamingServiceConfig->ApiUrl(), "https://play.example.org");
    EXPECT_EQ(here->NetworkConfig->RefreshAccessTokenUrl, "https://play.example.org/Auth/refresh");
    EXPECT_FALSE(here->AnalyticConfig);
    EXPECT_EQ(config.GamingServiceConfig->ApiUrl(), "");

    // An address in the document wins over that of the deployment.
    config.GamingServiceConfig->apiUrl = "https://other.example.org";
    EXPECT_EQ(config.CompletedBy(deployment)->GamingServiceConfig->ApiUrl(), "https://other.example.org");
}
