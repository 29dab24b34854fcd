/*
 * Checks how rounds are counted during an activity and how its end is recorded. The fakes stand
 * for the activity manager, the progress tracker, the save service and the session; the test
 * raises the manager's signals, the logger answers them, and the save service writes down what
 * reached it. The tracker's user record is shared: the tracker counts in it, and the logger saves
 * what it holds. The container must be filled before the logger is created from it.
 */
#include <gtest/gtest.h>

#include "app/catalogue/ActivityData.h"
#include "app/catalogue/Catalogues.h"
#include "backend/auth/GamingServicesFactory.h"
#include "menu/analytics/DeprecatedActivityEventsLogger.h"
#include "support/TestApp.h"

using namespace Olm_Core::EnvCore::Activities;
using namespace Fenn::GamingService;
using namespace Fenn::Foundation::Storage;
using Fenn::Foundation::Signals::ActivityRoundCompletedSignal;
using Fenn::GameData::Models::UserData;
using Varrow::Tindle::Activities::Events::DeprecatedActivityEventsLogger;

namespace {

// Only the two signals do anything, and the test raises them itself. There is no current activity
// to ask for, so listeners learn of it from the signal's argument alone.
struct Plays : IActivityManager {
    Listeners<const IActivityInfo&, const ActivityLoadMetaData&> OnActivityStart() override {
        return Listeners(started);
    }
    Listeners<const IActivityInfo&, const ActivityResult&> OnActivityComplete() override {
        return Listeners(completed);
    }
    ActivityInfo CurrentActivityData() const override { return nullptr; }
    Task<std::shared_ptr<IActivity>> StartActivity(ActivityInfo, CancellationToken) override {
        co_return nullptr;
    }
    void StopCurrentActivity() override {}

    Signal<const IActivityInfo&, const ActivityLoadMetaData&> started;
    Signal<const IActivityInfo&, const ActivityResult&> completed;
};

struct Progress : Fenn::GameData::IActivityProgressTracker {
    void InternalInitialize(std::shared_ptr<const Fenn::GameData::GameDataConfig>) override {}
    void SwitchUser(std::shared_ptr<UserData>) override {}
    Task<> TrackActivityComplete(std::string theme, std::string type, int32_t) override {
        // The count goes up within the call, so the record already holds the finished activity
        // when it is saved. The key joins both tags, as in "farm_sorting", and a new key starts
        // from zero.
        ++user->ActivityCompleteCount[theme + "_" + type];
        return {};
    }
    Task<Fenn::GameData::Models::Statistics> GetStatistics() override { co_return {}; }
    std::shared_ptr<UserData> GetUserData() const override { return user; }

    std::shared_ptr<UserData> user = std::make_shared<UserData>();
};

// Tells the two ways of saving apart by their words: "sent" for the service, with the counts and
// the session, and "kept" for the local cache, with the user whose record it is.
struct Saves : IGameSavesService {
    Task<GameSaves::GameSaveInfo> CreateGameSave(int32_t session,
                                                 GameSaves::CreateSaveRequestDto request) override {
        story += fmt::format("sent {} in {} ", request.SaveData["ActivityCompleteCount"].dump(), session);
        co_return {};
    }
    Task<GameSaves::GameSaveInfo> GetLastUserGameSave(std::string, int32_t) override { co_return {}; }
    void Cache(const CachedRecords& records, const ValueForm&) override {
        // The first part of the first record is the user's id, so an empty list must not come
        // here.
        story += fmt::format("kept for {} ", records.front().first);
    }
    // Nothing is ever found in the cache, so no earlier counts can mix with those of the test.
    bool LoadCached(int32_t, void*, const ValueForm&) override { return false; }

    std::string story;
};

struct Session : Fenn::GamingService::Runtime::IGameSessionManager {
    int32_t SessionId() const override { return session; }
    int32_t UserId() const override { return user; }
    std::vector<int32_t> FormerUsers() const override { return {}; }
    void ForgetFormerUsers() override {}
    // The test changes these while the logger lives. As long as either is zero, it expects that
    // nothing is sent.
    int32_t session = 0, user = 0;
};

// Replaces just the save service and the session manager of the real factory. Both are held as
// their concrete types, so the test can set the session and read the story.
struct Backend : GamingServicesFactory {
    explicit Backend(Ref<IStorageManager> storage) : GamingServicesFactory(storage) {}
    Task<Ref<IGameSavesService>> GetGameSavesService() override {
        return Completed(Ref<IGameSavesService>(saves));
    }
    Ref<Fenn::GamingService::Runtime::IGameSessionManager> GetGameSessionManager() override {
        return session;
    }

    std::shared_ptr<Saves> saves = std::make_shared<Saves>();
    std::shared_ptr<Session> session = std::make_shared<Session>();
};

}  // namespace

TEST(DeprecatedActivityEventsLoggerTest, CountsRoundsAndSavesWhatWasPlayed) {
    using namespace Olm_Core::EnvCore::Activities::Catalogues;
    TestApp app;
    const auto plays = std::make_shared<Plays>();
    const auto signals = std::make_shared<SignalBus>();
    // The signal is declared before the logger is created and before the first one is fired.
    signals->Declare<ActivityRoundCompletedSignal>();
    const auto progress = std::make_shared<Progress>();
    // The activity is listed under "farm" in the theme catalogue and under "sorting" in the
    // mechanics catalogue. From these two tags comes the key under which its end is counted.
    app.Put("cats.data", R"({"$type": "ActivityData", "_identificator": "farm_cats"})");
    app.Put("farm.data", R"({"$type": "TagActivityCatalogue", "_tagName": "farm", "_items": ["cats"]})");
    app.Put("sorting.data",
            R"({"$type": "TagActivityCatalogue", "_tagName": "sorting", "_items": ["cats"]})");
    app.Put("theme.data", R"({"$type": "TagCatalogue", "_catalogueName": "theme", "_items": ["farm"]})");
    app.Put("mechanics.data",
            R"({"$type": "TagCatalogue", "_catalogueName": "mechanics", "_items": ["sorting"]})");
    const auto cats = The<Assets>().Load<ActivityData>("cats");

    Container project("Project");
    project.Bind<SignalBus>().Instance(signals);
    project.Bind<Plays, IActivityManager>().Instance(plays);
    project.Bind<Progress, Fenn::GameData::IActivityProgressTracker>().Instance(progress);
    project.Bind<Fenn::Foundation::SharedGUIDManager, Fenn::Foundation::ISharedGUIDManager>();
    project.Bind<EnvironmentPrefixProvider, IEnvironmentPrefixProvider>();
    project.Bind<StorageManager, IStorageManager>();
    // The factory's constructor takes the storage manager from the container, so that has to be
    // bound by now.
    const auto backend = project.Create<Backend>();
    project.Bind<Backend, IGamingServicesFactory>().Instance(backend);
    project.Bind<TagCatalogueProvider>().Instance(
        std::make_shared<TagCatalogueProvider>(std::vector<TagCatalogueProvider::Item>{
            The<Assets>().Load<TagCatalogue>("theme"), The<Assets>().Load<TagCatalogue>("mechanics")}));
    project.Bind<Varrow::Tindle::Activities::ActivityCatalogueProvider>();
    const auto counter = project.Create<DeprecatedActivityEventsLogger>();

    // A round counts in two ways, by the signal and by a direct call, and together they make 2.
    // The start of an activity sets the count back to 0.
    signals->Fire<ActivityRoundCompletedSignal>();
    counter->Increment();
    EXPECT_EQ(counter->Rounds(), 2);
    plays->started.Raise(*cats, {});
    EXPECT_EQ(counter->Rounds(), 0);

    // Ends the activity once and takes what was saved for it, so each check sees one end only.
    const auto storyOfAnEnd = [&] {
        plays->completed.Raise(*cats, {});
        return std::exchange(backend->saves->story, {});
    };
    progress->user->UserId = 7;
    // Nobody is signed in yet, but the record is still kept on the device.
    EXPECT_EQ(storyOfAnEnd(), "kept for 7 ");
    backend->session->session = 4;
    EXPECT_EQ(storyOfAnEnd(), "kept for 7 ");  // another child has signed in, whose record is still to come
    backend->session->user = 7;
    // Session and record now belong to the same user, so the record is sent too. The count is 3
    // because each of the three ends was counted, though the first two were only kept.
    EXPECT_EQ(storyOfAnEnd(), R"(kept for 7 sent {"farm_sorting":3} in 4 )");
}
