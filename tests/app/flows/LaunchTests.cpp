/*
 * Plays the round trip from menu to activity and back with real flows, a tiny menu and small
 * templates written by the tests. LaunchApp binds the services the flows ask for, and Pick selects
 * an activity as a player would, after which the flows run on in frames. LaunchTest adds the
 * menu's template and starts MenuFlow, while the last test leaves that template out to see the app
 * quit. Downloads talks to the tests through statics, since the container creates it.
 */
#include "app/activities/DeprecatedActivity.h"
#include "app/catalogue/ActivityData.h"
#include "app/flows/ActivityFlow.h"
#include "app/flows/MenuFlow.h"
#include "app/loading/WindowsApp.h"
#include "core/json/DefaultJsonSerializer.h"
#include "core/storage/PreferencesStorageService.h"

using namespace Varrow::Tindle;
using Olm_Core::EnvCore::Activities::ActivityData;

namespace {

// Makes Select public so that a test can choose an activity without touching the screen. The
// registration lets the template name this type as "Menu".
struct Menu : Windows::ActivityMenuWindow {
    using ActivityMenuWindow::Select;
    BOOST_DESCRIBE_CLASS(Menu, (ActivityMenuWindow), (), (), ())
};
PLATFORM_REGISTER(Menu)

struct Downloads : RemoteAssetDelivery::EmbeddedResourcesManager, Living {
    Task<> DownloadActivityAsync(RemoteAssetDelivery::KeyGroups, CancellationToken ct) override {
        token = ct;
        return NeverEnds(ct);
    }
    // With isEndless unset the coroutine runs straight through and the download is finished at
    // once. With it set, the condition stays false and only cancelling the token ends the wait.
    static Task<> NeverEnds(CancellationToken ct) {
        if (isEndless) co_await WaitUntil([] { return false; }, ct);
    }
    static inline bool isEndless;
    static inline CancellationToken token;
};

// The flows between menu and activity, with a small menu and one kite to play with.
struct LaunchApp : WindowsApp {
    LaunchApp() {
        // Statics outlive a test, so a value left by the endless download would otherwise stall
        // the next launch.
        Downloads::isEndless = false;
        app.Put("LoadingWindow.template",
                R"({"name": "Loading", "rect": {}, "components": [{"$type": "LoadingWindow"}]})");
        // Only this template carries the activity component. The stone below loads just as well
        // but has nothing to play, which is one of the failures tested.
        app.Put("kite.template", R"({"name": "Kite", "components": [{"$type": "ObjectContext"},
            {"$type": "DeprecatedActivityInstaller"}, {"$type": "DynamicDeprecatedActivityWrapperActivity"}]})");
        app.Put("stone.template", R"({"name": "Stone"})");

        project.Bind<Counter, LegacySupport::Activities::IDeprecatedActivityRoundCounter>();
        project.Bind<Olm_Core::Converter::DefaultJsonSerializer, Olm_Core::Converter::IDataSerializer>()
            .Instance(std::make_shared<Olm_Core::Converter::DefaultJsonSerializer>());
        project.Bind<Olm_Core::LocalStorage::PreferencesStorageService,
                     Olm_Core::LocalStorage::ILocalStorageService>();
        Olm_Core::EnvCore::Analytics::AnalyticsEventsInstaller::Install(project);
        project
            .Bind<Olm_Core::SceneManagement::AssetSceneManager, Olm_Core::SceneManagement::ISceneManager>();
        project.Bind<Olm_Core::EnvCore::Activities::TemplateActivityManager,
                     Olm_Core::EnvCore::Activities::IActivityManager>();
        project.Bind<Loading::LoadingService>();
        project.Bind<Varrow::Tindle::Services::QuietMoment>();
        project.Bind<Varrow::Tindle::Analytics::SessionCrashDetector>().OnNewObject("Crashes");
        project.Bind<ScreenViewCounterService>().OnNewObject("Screens");
        project.Bind<Downloads, RemoteAssetDelivery::IRemoteResourcesManager>();

        app.Expect("MainMenu");  // the menu does without its scene
    }

    struct Counter : LegacySupport::Activities::IDeprecatedActivityRoundCounter {
        int32_t Rounds() const override { return 1; }
        void Increment() override {}
    };

    Ref<Menu> OpenMenu() { return app.World().Find<Menu>(); }  // none while it is closed
    // The loading window may still cover a menu that exists already, so both have to be checked.
    bool IsMenuOpen() { return OpenMenu() && !Find<Loading::LoadingWindow>(); }
    void WaitForMenu() {
        app.RunUntil([this] { return IsMenuOpen(); });
    }
    // Doubled braces come out of the format as single ones. For "kite" it writes kite-toy.data
    // with the identificator "beach_kite" and the reference "kite", which is the key of the
    // template.
    void Pick(const std::string& key) {
        app.Put(key + "-toy.data", fmt::format(R"({{"$type": "ActivityData", "_identificator": "beach_{0}",
            "_reference": "{0}"}})",
                                               key));
        OpenMenu()->Select(The<Assets>().Load<ActivityData>(key + "-toy"));
        app.Run(0.2);
    }

    // As a member of the derived struct it is destroyed before the WindowsApp base closes the
    // project container that it refers to.
    Olm_Core::Flows::FlowMaster master{Ref<Container>(&project)};
};

struct LaunchTest : testing::Test, LaunchApp {
    LaunchTest() {
        // The template has to be in place before MenuFlow starts, as the flow opens the menu
        // window from it.
        app.Put("MainMenuWindow.template",
                R"({"name": "Menu", "rect": {}, "components": [{"$type": "Menu"}]})");
        master.StartWith<Environment::MenuFlow>();
        WaitForMenu();
    }
};

}  // namespace

TEST_F(LaunchTest, AnActivityPlaysUntilItIsLeft) {
    // Counted with the menu open and compared in the same state after three rounds, so an object
    // left over from any round would show.
    const size_t objects = app.World().CountObjects();
    for (int round = 0; round < 3; ++round) {
        Pick("kite");
        const Ref<SceneObject> kite = app.Find("Kite");
        ASSERT_TRUE(kite && !IsMenuOpen());
        // Announced before the stop, because going back to the menu asks for its missing scene
        // once more.
        app.Expect("MainMenu");
        kite->Find<LegacySupport::Activities::DynamicDeprecatedActivityWrapperActivity>()->StopActivity();
        WaitForMenu();
        // The Ref turns false when its object is destroyed, so leaving must remove the kite and
        // not merely hide it.
        EXPECT_FALSE(kite);
    }
    EXPECT_EQ(app.World().CountObjects(), objects);
}

TEST_F(LaunchTest, WhatCannotBePlayedLeadsBackToTheMenu) {
    app.Expect("No asset answers");
    // Two ways to fail: "nothing" has data but no template behind its reference, while "stone" has
    // a template without an activity. Both must end in the menu, and the second pick shows that
    // the first failure left it usable.
    for (const std::string key : {"nothing", "stone"}) {
        app.Expect("[ActivityFlow] beach_" + key);
        app.Expect("MainMenu");
        Pick(key);
        WaitForMenu();
    }
}

TEST_F(LaunchTest, ADownloadThatGoesOnAndOnIsEnded) {
    Downloads::isEndless = true;
    Pick("kite");
    // With the 0.2 s inside Pick the download has now run for about 14.2 s and must still be
    // going. The limit strikes somewhere in the wait that follows.
    app.Run(14);
    EXPECT_FALSE(IsMenuOpen() || Downloads::token.IsCancelled());
    app.Expect("MainMenu");
    WaitForMenu();
    EXPECT_TRUE(Downloads::token.IsCancelled());
    EXPECT_FALSE(app.Find("Kite"));
}

// Uses LaunchApp directly, since the LaunchTest fixture would supply the menu window whose absence
// is the point here.
TEST(MenuFlowTest, WithoutItsWindowTheAppEndsWithTheError) {
    LaunchApp launch;
    launch.app.Expect("Failed to load asset");
    launch.app.Expect("Environment.MenuFlow");
    launch.master.StartWith<Environment::MenuFlow>();
    launch.app.RunUntil([] { return The<Notices>().IsQuitting(); });
    EXPECT_EQ(The<Notices>().ExitStatus(), EXIT_FAILURE);
}
