#include "app/popups/PopupWindows.h"
#include "menu/main_menu/MenuApp.h"
#include "menu/parents/ActivityStatisticsView.h"
#include "menu/parents/HyperLink.h"
#include "menu/parents/LanguageButton.h"
#include "menu/parents/ParentGateWindow.h"
#include "menu/parents/PromoCarousel.h"
#include "platform/device/Opener.h"

using namespace Varrow::Tindle::Services;
using Fenn::GameData::ActivityProgressTracker;
using Fenn::GameData::GameDataConfig;
using testing::ElementsAre;
using testing::IsEmpty;
using Varrow::Tindle::Windows::AgeVerificationWindow;
using Varrow::Tindle::Windows::InternetConnectionPopupWindow;
using Varrow::Tindle::Windows::ParentGateWindow;

namespace {

struct Network : IInternetConnectionStatusProvider {
    Task<bool> IsConnectedToInternet() override { return Completed(bool(isOnline)); }
    bool isOnline = true;
};

struct Rating : IRateAppService {
    void ShowRate(CancellationToken) override { ++asked; }
    int asked = 0;
};

struct ParentsAreaTest : testing::Test, MenuApp {
    ParentsAreaTest() {
        project.BindInterfacesAndSelf<Network>();
        project.BindInterfacesAndSelf<Rating>();
        project.Bind<InternetConnectionCheckService>();
        project.Bind<LocalizationService>();
        project.BindInterfacesAndSelf<ActivityProgressTracker>();
        progress = project.Resolve<ActivityProgressTracker>();
        progress->InternalInitialize(Load<GameDataConfig>("GameDataConfig"));
        progress->SwitchUser(std::make_shared<Fenn::GameData::Models::UserData>());

        Fenn::UI::WebPageFactory::UpdateUrlLookupTable(
            *Load<Fenn::UI::ExternalUrlsSettings>("ExternalUrlsSettings"), "English", {});
        The<Opener>().Opened().Add([this](const std::string& address) { opened.push_back(address); });
        OpenMenu();
    }

    void Enter() {
        fingers.Tap("Main Menu/Settings");
        app.RunUntil([&] { return bool(Find<AgeVerificationWindow>()); });
        Wait(0.3);
        for (const char digit : std::to_string(The<Clock>().LocalNow().Split().year - 35))
            fingers.Tap(std::string("Key ") + digit);
        app.RunUntil([&] { return bool(Find<ParentGateWindow>()); });
        Wait(0.4);
    }
    void Leave() {
        fingers.Tap("button_home");
        app.RunUntil([&] { return !Find<ParentGateWindow>(); });
        Wait(0.1);
    }
    void Look(const std::string& name) { Picture::OfScreen().Save(name); }
    std::string Text(const std::string& object) { return app.Find(object)->Find<Label>()->Text(); }

    Ref<ActivityProgressTracker> progress;
    std::vector<std::string> opened;
};

}  // namespace

TEST_F(ParentsAreaTest, LeadsFromTabToTabAndHomeToAMenuThatStillStartsActivities) {
    Enter();
    Look("about");
    fingers.Tap("button_progress");
    Wait(0.2);
    Look("progress");
    EXPECT_FALSE(app.Find("About Tab")->IsActive());
    fingers.Tap("Beach");
    Wait(0.2);
    Look("theme");
    fingers.Tap("Theme/Back");
    fingers.Tap("Train");
    EXPECT_TRUE(app.Find("Train Page")->IsActive());
    EXPECT_FALSE(app.Find("Beach Page")->IsActive());
    fingers.Tap("Theme/Back");

    fingers.Tap("button_account");
    Wait(0.2);
    Look("account");
    fingers.Tap("Deutsch");
    Wait(0.5);
    EXPECT_EQ(Text("button_progress/Name"), "Fortschritt");
    Look("account de");
    for (const char* tab : {"about", "progress"}) {
        fingers.Tap(std::string("button_") + tab);
        Wait(0.2);
        Look(std::string(tab) + " de");
    }

    Leave();
    fingers.Tap(Middle(*Cards()[0]));
    EXPECT_EQ(selected.size(), 1);

    Enter();
    EXPECT_TRUE(app.Find("About Tab")->IsActive()) << "It begins at the first tab each time.";
    Wait(1.2);
    EXPECT_EQ(project.Resolve<Rating>()->asked, 1);
}

TEST_F(ParentsAreaTest, TellsWhatTheChildHasPlayed) {
    Enter();
    fingers.Tap("button_progress");
    Wait(0.2);
    EXPECT_EQ(Text("Statistics/Count"), "0");
    EXPECT_FALSE(app.Find("Statistics/Activity Icon")->IsActive());
    Leave();

    const auto config = Load<GameDataConfig>("GameDataConfig");
    int played = 0;
    for (const auto& theme : config->Themes) {
        if (theme.Activities.empty() || played == 2) continue;
        Detach(progress->TrackActivityComplete(theme.Name, theme.Activities[0].Type, 0));
        ++played;
    }
    Enter();
    fingers.Tap("button_progress");
    Wait(0.2);
    Look("played");
    EXPECT_EQ(Text("Statistics/Count"), "2");
    for (const char* label : {"Activity", "Song", "Skill 1"})
        EXPECT_NE(Text(std::string("Statistics/") + label), "") << label;
}

TEST_F(ParentsAreaTest, LinksLeadOutWithoutAskingAgainAsLongAsThereIsANetwork) {
    Enter();
    fingers.Tap("button_account");
    Wait(0.2);
    fingers.Tap("Questions");
    Wait(0.2);
    EXPECT_THAT(opened, ElementsAre("https://example.org/tindle/help"));

    project.Resolve<Network>()->isOnline = false;
    fingers.Tap("Terms");
    app.RunUntil([&] { return bool(Find<InternetConnectionPopupWindow>()); });
    EXPECT_EQ(opened.size(), 1);
}

TEST_F(ParentsAreaTest, CardsMoveOnByThemselvesAndByOneWithEachSwipe) {
    Enter();
    const auto shown = [&] {
        const Vector2 middle = Middle(*app.Find("Carousel")->Find<RectTransform>()).Find();
        for (int card = 1; card <= 3; ++card)
            if (app.Find("Cards/Card " + std::to_string(card))->Find<RectTransform>()->Contains(middle))
                return card;
        return 0;
    };
    const auto pip = [&] {
        const auto pips = app.Find("Pips")->FindAllBelow<Image>();
        for (size_t i = 0; i < pips.size(); ++i)
            if (pips[i]->GetColour() == Colour::Parse("#6B4E9B")) return int(i) + 1;
        return 0;
    };
    EXPECT_EQ(shown(), 1);
    const Vector2 middle = Middle(*app.Find("Carousel")->Find<RectTransform>()).Find();
    for (const auto& [way, card] : {std::pair{150, 3}, {150, 2}, {-150, 3}, {-150, 1}}) {
        fingers.Drag(middle, middle + Vector2{float(way), 0}, 6);
        app.Run(0.5);
        EXPECT_EQ(shown(), card);
        EXPECT_EQ(pip(), card);
    }
    app.Run(5.3);
    EXPECT_EQ(shown(), 2);
}
