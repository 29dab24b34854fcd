/*
 * Opens the version and connection popups with the app's own content, saves pictures of them and
 * closes them by touch. The version test goes by what Validate returns, which popup appears and
 * whether closing it quits the app. The connection test puts a switchable Network behind the
 * service and counts opened windows, so that repeated checks cannot pile up popups.
 */
#include "app/loading/WindowsApp.h"
#include "app/popups/InternetConnectionCheckService.h"
#include "app/popups/PopupWindows.h"
#include "app/popups/VersionValidationService.h"
#include "platform/locales/Locales.h"

using namespace Varrow::Tindle::Services;
using namespace Varrow::Tindle::Windows;
using Version = VersionValidationService::Version;

namespace {

struct Network : IInternetConnectionStatusProvider {
    Task<bool> IsConnectedToInternet() override { return Completed(bool(isOnline)); }
    bool isOnline = false;
};

struct PopupTest : testing::Test, WindowsApp {
    PopupTest() : WindowsApp(Content::Own) {}

    // Takes one picture per language, giving the popup half a second to settle after the switch.
    // German stays selected afterwards.
    void Look(const std::string& name) {
        for (const char* language : {"en", "de"}) {
            The<Locales>().Select(The<Locales>().Find(language));
            Wait(0.5);
            Picture::OfScreen().Save(name + " " + language);
        }
    }
    template <class Popup>
    void CloseByFinger() {
        fingers.Tap("Panel/Close");
        app.RunUntil([&] { return !Find<Popup>(); });
    }
};

}  // namespace

TEST_F(PopupTest, AVersionIsTooOldOrNotTheBestOrFine) {
    project.Bind<VersionValidationService>();
    const auto service = project.Resolve<VersionValidationService>();
    const auto validate = [&](const char* installed, const char* minimum, const char* recommended) {
        return service->Validate(*Version::Parse(installed), Version::Parse(minimum),
                                 Version::Parse(recommended));
    };
    EXPECT_TRUE(validate("1.4.0", "1.4.0", "1.4.0"));
    // Empty texts for minimum and recommended set no limit, so any installed version passes.
    EXPECT_TRUE(validate("1.4.0", "", ""));
    // Popups open some frames after the call, so their absence means something only after a short
    // run.
    app.Run(0.2);
    EXPECT_FALSE(Find<MinimumVersionPopupWindow>() || Find<RecommendVersionPopupWindow>());

    // 1.4.0 meets the minimum but is below 1.5.0: the version is accepted, and closing the advice
    // lets the app go on.
    EXPECT_TRUE(validate("1.4.0", "1.4.0", "1.5.0"));
    app.RunUntil([&] { return bool(Find<RecommendVersionPopupWindow>()); });
    Look("recommended");
    CloseByFinger<RecommendVersionPopupWindow>();
    EXPECT_FALSE(The<Notices>().IsQuitting());

    // 1.3.9 is below both limits. Only the stricter popup may appear, and closing that one quits
    // the app.
    EXPECT_FALSE(validate("1.3.9", "1.4.0", "1.5.0"));
    app.RunUntil([&] { return bool(Find<MinimumVersionPopupWindow>()); });
    Look("minimum");
    EXPECT_FALSE(Find<RecommendVersionPopupWindow>());
    CloseByFinger<MinimumVersionPopupWindow>();
    EXPECT_TRUE(The<Notices>().IsQuitting());
}

TEST_F(PopupTest, WithoutANetworkOnePopupSaysSo) {
    // Bound under its own type as well as its interface, so the test can resolve the same object
    // below and put it online.
    project.BindInterfacesAndSelf<Network>();
    project.Bind<InternetConnectionCheckService>();
    const auto service = project.Resolve<InternetConnectionCheckService>();
    EXPECT_FALSE(OutcomeOf(app, service->IsDeviceConnected(WhenOffline::SayNothing)));
    app.Run(0.3);
    EXPECT_FALSE(Find<InternetConnectionPopupWindow>());

    int opened = 0;
    // Added after the silent check, so the count starts with the first check that may show a
    // popup.
    windows->OnWindowOpened().Add([&](Ref<Olm_Core::UI::Window>) { ++opened; });
    for (int i = 0; i < 3; ++i)
        EXPECT_FALSE(OutcomeOf(app, service->IsDeviceConnected(WhenOffline::ShowPopup)));
    Look("internet");
    // Three failed checks while the popup is open share that one window.
    EXPECT_EQ(opened, 1);
    CloseByFinger<InternetConnectionPopupWindow>();
    service->ShowInternetConnectionRequirementPopup();
    // Once it has been closed, the next request opens a popup again, and does so within the call.
    EXPECT_EQ(opened, 2);

    project.Resolve<Network>()->isOnline = true;
    EXPECT_TRUE(OutcomeOf(app, service->IsDeviceConnected(WhenOffline::ShowPopup)));
}
