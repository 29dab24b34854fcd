/*
 * Downloads packed bundles from a local test server and checks what is fetched, when, and how
 * often. The fixture packs two activities that share a bundle, serves the files, and builds a
 * House, the chain of objects from the web client to the resources manager. A launch asks the
 * manager for the keys of one activity, and the tests read the result from the server's requests
 * and from the bundle files in the app's folder. Restart ends the house and the app but keeps
 * those files, which is how the tests tell a stored bundle from a fetched one.
 */
#include "app/catalogue/Catalogues.h"
#include "app/content/AssetKeyUtils.h"
#include "app/content/AssetLabels.h"
#include "app/content/ResourcesManagerProxy.h"
#include "backend/api/UrlSigningService.h"
#include "backend/http/ApiClient.h"
#include "backend/http/WebRequestDataSender.h"
#include "platform/base/Files.h"
#include "platform/locales/Locales.h"
#include "support/Backends.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"

using namespace Varrow::Tindle::RemoteAssetDelivery;
using namespace Olm_Core::EnvCore::Activities::Catalogues;
using namespace Fenn;
using Networking::InternetConnectionStatus;
using Olm_Core::RemoteAssetDelivery::RemoteResourceException;
using Varrow::Tindle::Activities::ActivityCatalogueProvider;

namespace {

// A network that comes and goes when the test says so.
struct Network : Networking::IConnectionStatusManager, Living {
    // Hands out the observable itself, so a test can set a new value and the manager's listeners
    // hear of it.
    ObservableValue<InternetConnectionStatus>& Status() override { return status; }
    // The given probe is never used; the state of this network changes only by hand.
    void InternalInitialize(InternetConnectionStatus, Networking::ConnectionProbe,
                            const Networking::NetworkSettings&) override {}
    // Answers at once from the flag, which is separate from the status above. A test that brings
    // the network back has to change both.
    Task<bool> IsConnectedToInternet() override { return Completed(bool(isConnected)); }

    ObservableValue<InternetConnectionStatus> status;
    bool isConnected = true;
};

// What the app has for its content, from its start to its end.
struct House {
    // Runs after all members with initialisers have been made, so the client is ready for the
    // signing service. Each object here needs the one before.
    explicit House(const std::string& eventsAddress) {
        signer = std::make_shared<GamingService::UrlSigning::UrlSignerEndpointProvider>(eventsAddress);
        signing = std::make_shared<GamingService::UrlSigning::UrlSigningService>(signer, client);
        signatures = std::make_shared<SignatureProvider>(signing, "");
    }
    // Ends the manager's work explicitly, since others may still share ownership of it.
    ~House() { manager->Dispose(); }

    // From here on the order of the members matters: the client takes the sender, the activities
    // take the tags, and the manager takes the network and the activities.
    std::shared_ptr<Networking::WebRequestDataSender> sender =
        std::make_shared<Networking::WebRequestDataSender>(nullptr, 2, 32);
    std::shared_ptr<Networking::ApiClient> client = std::make_shared<Networking::ApiClient>(sender);
    std::shared_ptr<GamingService::UrlSigning::UrlSignerEndpointProvider> signer;
    std::shared_ptr<GamingService::UrlSigning::UrlSigningService> signing;
    std::shared_ptr<SignatureProvider> signatures;

    std::shared_ptr<Network> network = std::make_shared<Network>();
    // Loads the "tags" catalogue right here, so the content must be available before a House is
    // made.
    std::shared_ptr<TagCatalogueProvider> tags = std::make_shared<TagCatalogueProvider>(
        std::vector<TagCatalogueProvider::Item>{The<Assets>().Load<TagCatalogue>("tags")});
    std::shared_ptr<ActivityCatalogueProvider> activities = std::make_shared<ActivityCatalogueProvider>(tags);
    std::shared_ptr<ResourcesManagerProxy> manager =
        std::make_shared<ResourcesManagerProxy>(network, activities);
};

// Two activities on a server, with one bundle in common.
struct RemoteContentTest : testing::Test {
    // German falls back to English, which the test of localised keys relies on. The templates Cat
    // and Dog each contain Animal from another bundle, so launching either one also needs
    // "animals".
    RemoteContentTest() {
        app.Put("Locales.data", R"({"$type": "LocaleSettings", "locales": [{"code": "en", "name": "English"},
            {"code": "de", "name": "Deutsch", "fallbacks": ["en"]}]})");
        app.Put("cats.data", R"({"$type": "ActivityData", "_identificator": "farm_cats"})");
        app.Put("dogs.data", R"({"$type": "ActivityData", "_identificator": "farm_dogs"})");
        app.Put("all.data",
                R"({"$type": "TagActivityCatalogue", "_tagName": "Activity", "_items": ["cats", "dogs"]})");
        app.Put("tags.data", R"({"$type": "TagCatalogue", "_catalogueName": "data", "_items": ["all"]})");

        Put("animals", "Common", "Animal", "");
        Put("cats", "farm_cats", "Cat", R"(, "children": [{"template": "Animal"}])");
        Put("dogs", "farm_dogs", "Dog", R"(, "children": [{"template": "Animal"}])");
    }

    // The label is what ties a bundle to an activity, or to all of them with "Common". The last
    // argument is pasted into the template and brings its own leading comma.
    void Put(const std::string& bundle, const std::string& label, const std::string& name,
             const std::string& more) {
        content.Put(bundle + "/folder.json",
                    fmt::format(R"({{"bundle": "{}", "labels": ["{}"], "remote": true}})", bundle, label));
        content.Put(bundle + "/" + name + ".template.json", fmt::format(R"({{"name": "{}"{}}})", name, more));
    }
    // The address goes into the packed catalogue, and each file of the server folder is then
    // offered under exactly that address. Must come before Start, which reads the output.
    void PackForServer() {
        content.Pack(host.Address() + "/content");
        for (const auto& file : std::filesystem::directory_iterator(content.Output() / "server"))
            host.PutFile("/content/" + file.path().filename().string(), ReadFile(file.path()).value());
    }

    // The path is set first because the House loads catalogues as it is built, and the flag is set
    // before the manager initialises, so that an offline start is offline from its first moment.
    void Start(bool isConnected = true) {
        The<KeyedAssets>().SetRuntimePath(content.Output());
        house.emplace(host.EventsAddress());
        house->network->isConnected = isConnected;
        OutcomeOf(app, house->manager->InitializeAsync(house->signatures, 4, {}));
    }
    void Restart(bool isConnected) {
        // The old house has to go before the app it works with is restarted.
        house.reset();
        app.Restart();
        Start(isConnected);
    }
    Task<> Launch(const std::string& name, const std::string& id, CancellationToken token = {}) {
        return house->manager->DownloadActivityAsync(AssetKeyUtils::PrepareKeysForActivity(name, id), token);
    }

    // Packed files are called by their bundle, a dash and something more. Including the dash keeps
    // a bundle from matching another whose name merely begins alike.
    std::string FileOf(const std::string& bundle) const {
        for (const auto& file : std::filesystem::directory_iterator(content.Output() / "server"))
            if (file.path().filename().string().starts_with(bundle + "-")) return file.path().filename();
        return "";
    }
    std::string RouteTo(const std::string& bundle) const { return "GET /content/" + FileOf(bundle); }
    // Looks for the file by its packed name in the folder where downloads are kept.
    bool IsHere(const std::string& bundle) const {
        return std::filesystem::exists(app.Folder() / "data/bundles" / FileOf(bundle));
    }

    TestApp app;
    EventsAndFilesHost host;
    PackedContent content;
    // Optional, so that it can be ended and built again within a test. As the last member it is
    // destroyed first, while app, host and content still exist.
    std::optional<House> house;
};

}  // namespace

TEST_F(RemoteContentTest, ALaunchFetchesWhatIsMissingAndTheNextOneNeedsNoNetwork) {
    PackForServer();
    Start();
    OutcomeOf(app, Launch("Cat", "farm_cats"));
    EXPECT_TRUE(IsHere("animals") && IsHere("cats"));
    // A launch brings its own bundle and the shared one, not those of other activities.
    EXPECT_FALSE(IsHere("dogs"));
    OutcomeOf(app, Launch("Dog", "farm_dogs"));
    // The shared bundle was asked for only by the first launch; the second found it in place.
    for (const char* bundle : {"animals", "cats", "dogs"}) EXPECT_EQ(host.Count(RouteTo(bundle)), 1u);

    // Leaves the shared bundle and the cats, so offline one launch can succeed and the other
    // cannot.
    std::filesystem::remove(app.Folder() / "data/bundles" / FileOf("dogs"));
    const size_t before = host.Requests().size();
    Restart(false);
    OutcomeOf(app, Launch("Cat", "farm_cats"));
    // Without a network a missing bundle ends the launch as cancelled, and the count below shows
    // that the server was not even tried.
    EXPECT_THROW(OutcomeOf(app, Launch("Dog", "farm_dogs")), OperationCancelled);
    EXPECT_EQ(host.Requests().size(), before);

    // The flag comes before the status, because whoever hears of the change may ask for the
    // connection at once. The dogs must then arrive without another launch.
    house->network->isConnected = true;
    house->network->status.Set(InternetConnectionStatus::Online);
    app.RunUntil([&] { return IsHere("dogs"); });
}

TEST_F(RemoteContentTest, TheNextLaunchMendsWhatIsDamaged) {
    PackForServer();
    Start();
    OutcomeOf(app, Launch("Cat", "farm_cats"));
    // The damage keeps each file's size, so comparing sizes would not reveal it.
    for (const auto& file : std::filesystem::directory_iterator(app.Folder() / "data/bundles"))
        WriteFile(file.path(), std::string(std::filesystem::file_size(file.path()), '!'));
    // A new start, so that nothing loaded earlier hides the damaged files.
    Restart(true);

    // Launches and then really loads the template. The status is read before the handle is
    // released, and the release lets the next call load afresh.
    const auto play = [&] {
        OutcomeOf(app, Launch("Cat", "farm_cats"));
        const auto cat = The<KeyedAssets>().Load<Template>("Cat");
        app.RunUntil([&] { return cat.IsDone(); });
        const LoadStatus status = cat.Status();
        cat.Release();
        return status;
    };
    // The first load comes upon the damage and fails; the launch after it fetches the bundles
    // again.
    EXPECT_EQ(play(), LoadStatus::Failed);
    EXPECT_EQ(play(), LoadStatus::Succeeded);
}

TEST_F(RemoteContentTest, HoweverALaunchEndsTheBackgroundGoesOn) {
    PackForServer();
    Start();
    host.Script(RouteTo("cats"), {{.status = 403}, {.status = 403}});  // two of the keys ask for it
    EXPECT_THAT(FailureOf<RemoteResourceException>(app, Launch("Cat", "farm_cats")),
                testing::HasSubstr(" for keys "));
    // Waits until no request is open, so that the count taken below holds only finished business.
    app.Run(0.1);
    app.RunUntil([] { return The<HttpClient>().CountOpen() == 0; });

    const size_t before = host.Count(RouteTo("cats"));
    // This request hangs without an answer, which keeps the launch under way until the test
    // cancels it.
    host.Script(RouteTo("cats"), {{.fault = Server::Fault::Stalled}});
    const CancellationSource source;
    const Task<> launch = Launch("Cat", "farm_cats", source.Token());
    // The stalled request must have reached the server before the background work is asked for, or
    // the launch would not be the one in front.
    app.RunUntil([&] { return host.Count(RouteTo("cats")) > before; });
    house->manager->UpdateRemoteResourcesAsync();
    The<Locales>().Select(The<Locales>().Find("de"));  // a second plan takes the place of the first
    // Gives the background three seconds in which it could wrongly overtake the launch.
    app.Run(3);
    EXPECT_FALSE(IsHere("dogs"));  // the launch comes first
    source.Cancel();
    EXPECT_THROW(OutcomeOf(app, launch), OperationCancelled);
    // Cancelling the launch frees the way, and the background now fetches the cats too. The dogs
    // come once, although two plans wanted them.
    app.RunUntil([&] { return IsHere("cats") && IsHere("dogs"); });
    EXPECT_EQ(host.Count(RouteTo("dogs")), 1u);
}

TEST_F(RemoteContentTest, WithoutAServerNothingIsAsked) {
    // Packed without an address: the folders are marked as remote, but there is nowhere to fetch
    // them from. The launch is therefore done without a single frame.
    content.Pack();
    Start();
    house->manager->UpdateRemoteResourcesAsync();
    EXPECT_TRUE(Launch("Cat", "farm_cats").IsDone());
    EXPECT_TRUE(host.Requests().empty());
}

TEST_F(RemoteContentTest, AnEarlierHookIsHeardAlsoWhenTheManagerHasGone) {
    PackForServer();
    int heard = 0;
    // Set before the manager exists, so the manager has to pass requests on to it and leave it in
    // place when it goes.
    The<KeyedAssets>().SetRequestHook([&](AssetRequest&) { ++heard; });
    Start();
    EXPECT_EQ(heard, 2);  // the catalogue and its hash
    house.reset();
    const auto check = The<KeyedAssets>().CheckForCatalogUpdates();
    app.RunUntil([&] { return check.IsDone(); });
    // One more than before: the check asks only for the hash.
    EXPECT_EQ(heard, 3);
    EXPECT_EQ(host.Lines().back(), "GET /content/catalogue.hash");
}

TEST_F(RemoteContentTest, LocalisedGroupsFollowTheirOwn) {
    // Writes the queue as one line: groups are parted by blanks and the keys within a group by a
    // plus.
    const auto queue = [](KeyGroups groups) {
        std::vector<std::string> keys;
        for (const KeyGroup& group :
             AssetKeyUtils::PrepareKeysQueue(groups, AssetKeyUtils::TransformToLocalizationKeys(groups),
                                             AssetKeyUtils::TransformToLocalizationFallbackKeys(groups)))
            keys.push_back(fmt::format("{}", fmt::join(group, "+")));
        return fmt::format("{}", fmt::join(keys, " "));
    };
    KeyGroups cats = AssetKeyUtils::PrepareKeysForActivity("Cat", "farm_cats");
    // English is selected and has no fallback, so each group is followed by one localised group.
    EXPECT_EQ(queue(cats), "Common Common-en Window Window-en Cat Cat-en farm_cats farm_cats-en");
    The<Locales>().Select(The<Locales>().Find("de"));
    // Built without Start, for the sake of its activities alone.
    const House own("");
    // For all activities the queue has the common groups and the identifiers, but no template
    // names. Each is followed by German and then by English, its fallback.
    EXPECT_EQ(queue(AssetKeyUtils::GetAssetKeysAsync(*own.activities)),
              "Common Common-de Common-en Window Window-de Window-en "
              "farm_cats farm_cats-de farm_cats-en farm_dogs farm_dogs-de farm_dogs-en");

    KeyGroups five = {{"a"}, {"b", "x"}, {"c"}, {"x"}, {"e"}};
    AssetKeyUtils::ChangePriorityForKey(five, "x");
    // Groups with the key move to the front one after another, so the last one found ends up
    // first: {b, x} goes ahead of {a}, then {x} ahead of both. The others keep their order.
    EXPECT_EQ(five, (KeyGroups{{"x"}, {"b", "x"}, {"a"}, {"c"}, {"e"}}));
}
