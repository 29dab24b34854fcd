#include <gmock/gmock.h>

#include "app/flows/ActivityMenuWindow.h"
#include "app/loading/LoadingService.h"
#include "app/popups/InternetConnectionCheckService.h"
#include "app/popups/PopupWindows.h"
#include "app/start/Start.h"
#include "menu/settings/ProjectSettings.h"
#include "support/Backends.h"
#include "support/Ears.h"
#include "support/Fingers.h"
#include "support/Outcome.h"
#include "support/Pictures.h"

using namespace Varrow::Tindle;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The whole app, from its first scene on.
struct StartTest : testing::Test {
    void Start(const Server* backend = nullptr, const Server* events = nullptr) {
        app.UseOwnContent();
        auto& deployment = The<Configs::DeploymentSettings>();
        deployment.ApiUrl = backend ? backend->Address() + GameBackend::root : "";
        deployment.EndpointUrl = events ? events->Address() + EventsAndFilesHost::eventsPath : "";
        deployment.BasicCredentials = "dGluZGxlOnRlc3Q=";
        The<HttpClient>().SetLimits({.connectSeconds = 0.3, .silentSeconds = 0.3});
        Detach(Varrow::Tindle::Start());
    }
    void StartToMenu(const Server* backend = nullptr, const Server* events = nullptr) {
        Start(backend, events);
        Wait([&] {
            return IsOpen<Windows::ActivityMenuWindow>() && !IsOpen<Varrow::Tindle::Loading::LoadingWindow>();
        });
    }

    // In long frames, as each of them is drawn.
    void Wait(const std::function<bool()>& condition) {
        for (int frame = 0; frame < 600 && !condition(); ++frame) app.Step(0.1);
        ASSERT_TRUE(condition());
    }

    template <class Window>
    bool IsOpen() {
        const Ref<Window> window = app.World().Find<Window>();
        return window && window->IsOpen();
    }
    template <class T>
    Ref<T> Get() {
        return app.World().Find<ProjectContext>()->GetContainer().Resolve<T>();
    }
    bool IsOnline() {
        return OutcomeOf(
            app, Get<Varrow::Tindle::Services::IInternetConnectionStatusProvider>()->IsConnectedToInternet());
    }

    TestApp app;
};

}  // namespace

TEST_F(StartTest, WithoutAServerTheMenuOpensAndNothingIsMissed) {
    StartToMenu();
    EXPECT_TRUE(IsOnline());
    Picture::OfScreen().Save("menu-after-start");

    Ears ears(app);
    Fingers(app).Tap(Vector2{900, 15});  // on the grass
    app.Step();
    EXPECT_THAT(ears.Playing(), testing::Contains(HasSubstr("button-click")));
}

TEST_F(StartTest, AServerThatRefusesOrKeepsSilentHoldsNobodyUp) {
    Server server;
    for (const char* route : {"GET /*", "HEAD /*", "POST /*"})
        server.On(route,
                  [](const Server::Request&) { return Server::Answer{.fault = Server::Fault::Stalled}; });
    StartToMenu(&server, &server);
    EXPECT_FALSE(IsOnline());

    server.Close();
    app.Restart();
    StartToMenu(&server, &server);
    EXPECT_FALSE(IsOnline());
}

TEST_F(StartTest, AServerIsAskedInOrderAndItsSettingsOutliveIt) {
    GameBackend game;
    EventsAndFilesHost host;
    game.SetConfig("game", {{"ContactUsURL", "mailto:new@example.org"}});
    std::vector<std::string> before;  // the probe
    host.On("HEAD /events", [&](const Server::Request&) {
        before = game.Lines();
        return Server::Answer{.status = 405};
    });
    app.Expect("Resource not found");  // a new player has no save
    StartToMenu(&game, &host);
    EXPECT_TRUE(IsOnline());
    EXPECT_THAT(before, ElementsAre(HasSubstr("gameVersion=1.0.0"), HasSubstr("gameVersion=1.0.1")));
    Wait([&] { return game.Lines().size() > 2; });
    EXPECT_THAT(game.Lines()[2], HasSubstr("signupAnonymous"));

    app.Run(1);
    game.Close();
    host.Close();
    app.Restart();
    StartToMenu(&game, &host);
    EXPECT_FALSE(IsOnline());
    EXPECT_EQ(Get<Settings::ProjectSettings>()->ContactUsURL(), "mailto:new@example.org");
}

TEST_F(StartTest, AVersionThatIsTooOldEndsWithItsMessage) {
    GameBackend game;
    game.SetConfig("game", {{"upgrade", {{"ios", {{"min_version", "9.0.0"}}}}}});
    app.Expect("Resource not found");
    StartToMenu(&game);
    ASSERT_TRUE(IsOpen<Windows::MinimumVersionPopupWindow>());
    app.Run(1);
    Picture::OfScreen().Save("version-too-old");
    Fingers(app).Tap("MinimumVersion Popup/Panel/Close");
    app.Run(1);
    EXPECT_TRUE(The<Notices>().IsQuitting());
}
