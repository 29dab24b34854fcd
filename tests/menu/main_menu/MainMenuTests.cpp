#include "menu/main_menu/MenuApp.h"
#include "platform/locales/Locales.h"
#include "support/Ears.h"

using Olm_Core::EnvCore::Activities::Catalogues::ActivityCatalogue;
using testing::ElementsAre;
using testing::IsEmpty;
using Varrow::Tindle::Services::ThemeNameStorageService;
using Varrow::Tindle::UI::MainMenu::MainMenuCategoryGridRow;
using Varrow::Tindle::UI::MainMenu::MainMenuCategoryView;
using Varrow::Tindle::UI::MainMenu::Category::GiftTweener;
using Varrow::Tindle::Windows::AgeVerificationWindow;

namespace {

struct MainMenuTest : testing::Test, MenuApp {
    std::vector<std::string> Heard(const std::string& group) {
        std::vector<std::string> heard;
        for (const std::string& sound : ears.Playing())
            if (sound.ends_with(" (" + group + ")"))
                heard.push_back(sound.substr(0, sound.size() - group.size() - 3));
        return heard;
    }
    void Look(const std::string& name) { Picture::OfScreen().Save(name); }
    void Tap(const Component& element) { fingers.Tap(Middle(element)); }

    Ears ears{app};
};

}  // namespace

TEST_F(MainMenuTest, GreetsOnceAndPlaysMusicWheneverItIsThere) {
    OpenMenu();
    app.Run(0.3);
    EXPECT_EQ(Heard("Music").size(), 1);
    EXPECT_EQ(Heard("VO").size(), 1);
    EXPECT_FALSE(Cards().empty());
    Wait(1.2);
    Look("menu");

    const Task<> closing = menu->Close();
    app.RunUntil([&] { return closing.IsDone(); });
    app.Run(0.5);
    EXPECT_THAT(ears.Playing(), IsEmpty());

    OpenMenu();
    app.Run(0.3);
    EXPECT_EQ(Heard("Music").size(), 1);
    EXPECT_THAT(Heard("VO"), IsEmpty());
}

TEST_F(MainMenuTest, ACategoryOpensUnderTheFingerAndSaysItsName) {
    OpenMenu();
    const std::vector<Ref<Cell>> featured = Cards();
    fingers.Press(Middle(*Category("beach")));
    app.Step();
    EXPECT_NE(Cards(), featured);
    fingers.Lift();
    Wait(0.4);
    const std::vector<std::string> name = Heard("VO");
    Look("category");

    const auto speaksOn = [&] {
        app.RunUntil([&] { return !Heard("VO").empty(); });
        int frames = 0;
        for (; !Heard("VO").empty() && frames < 600; ++frames) app.Step();
        app.Run(0.1);
        return frames;
    };
    Tap(*Category("beach"));
    const int rest = speaksOn();
    Tap(*Category("beach"));
    EXPECT_LT(rest, speaksOn()) << "The line began anew while it was heard.";

    Tap(*Category("beach"));
    Tap(*Category("train"));
    Wait(0.2);
    EXPECT_EQ(Heard("VO").size(), 1);
    EXPECT_NE(Heard("VO"), name);
}

TEST_F(MainMenuTest, AGridHasAsManyRowsAsItNeeds) {
    OpenMenu();
    Tap(*Category("beach"));
    const Ref<MainMenuCategoryView> grid = menu->Object().FindBelow<MainMenuCategoryView>();
    auto activities = Load<ActivityCatalogue>("Activities-data-Activity")->Items().AsEnumerable();
    while (activities.size() < 13) activities.push_back(activities.front());
    grid->Setup(menu, "beach", activities);
    EXPECT_EQ(Cards().size(), 12);
    activities.resize(7);
    grid->Setup(menu, "beach", activities);
    grid->RefreshStatus();
    EXPECT_EQ(Cards().size(), 7);
    EXPECT_EQ(grid->Object().FindAllBelow<MainMenuCategoryGridRow>().size(), 2);
    Wait(1);
    Look("grid");

    fingers.Fling(Vector2{900, 735}, Vector2{500, 735});
    app.Run(0.15);
    Look("strip glides");
}

TEST_F(MainMenuTest, ATapStartsOneActivityAndTheNextMenuShowsItFirst) {
    OpenMenu();
    EXPECT_FALSE(Category("recently-played"));
    const std::vector<Ref<Cell>> cards = Cards();
    fingers.Press(Middle(*cards[0]));
    app.Step(0.05);
    EXPECT_LT(cards[0]->Object().FindChild("Size/Look")->Place().LocalScale().x, 1)
        << "It does not give way.";
    fingers.Lift();
    app.Step();
    Tap(*cards[1]);
    ASSERT_EQ(selected.size(), 1) << "The second one is not started, but remembered.";

    const Task<> closing = menu->Close();
    app.RunUntil([&] { return closing.IsDone(); });
    OpenMenu();
    Tap(*Category("recently-played"));
    Wait(0.5);
    Look("recently played");
    ASSERT_EQ(Cards().size(), 2);
    Tap(*Cards()[1]);
    EXPECT_THAT(selected, ElementsAre(selected[0], selected[0]));
}

TEST_F(MainMenuTest, AGiftIsOpenedFirstInAllCategoriesAtOnce) {
    OpenMenu();
    const auto gifts = [&] {
        std::vector<Ref<Cell>> wrapped = menu->Object().FindAllBelow<Cell>(Inactive::Included);
        std::erase_if(wrapped, [](const auto& card) { return !card->IsStatus("new"); });
        return wrapped;
    };
    const auto before = gifts();
    Tap(*Category("train"));
    Wait(0.5);
    Look("gift");
    const auto isGift = [](const auto& card) { return card->IsStatus("new"); };
    const auto cards = Cards();
    const auto gift = std::ranges::find_if(cards, isGift);
    ASSERT_NE(gift, cards.end());

    Tap(**gift);
    EXPECT_LE(gifts().size() + 1, before.size());
    EXPECT_THAT(selected, IsEmpty());
    Wait(0.2);
    Look("gift bursts");
    Tap(*Category("beach"));
    Tap(*Category("train"));
    EXPECT_FALSE((*gift)->Object().FindBelow<GiftTweener>()) << "It stays wrapped.";
    Tap(**gift);
    EXPECT_EQ(selected.size(), 1);
}

TEST_F(MainMenuTest, WhileTheGateAsksTheMenuIsDeafAndACancelLeadsBack) {
    OpenMenu();
    const Ref<Cell> card = Cards()[0];
    fingers.Tap("Settings");
    app.RunUntil([&] { return bool(Find<AgeVerificationWindow>()); });
    for (const char* language : {"en", "de"}) {
        The<Locales>().Select(The<Locales>().Find(language));
        Wait(0.5);
        fingers.Tap("Key 1");
        Look(std::string("gate ") + language);
    }
    fingers.Tap(Vector2{20, 400});
    EXPECT_THAT(selected, IsEmpty());

    fingers.Tap("Cancel");
    app.RunUntil([&] { return !Find<AgeVerificationWindow>(); });
    Wait(0.2);
    Tap(*card);
    EXPECT_EQ(selected.size(), 1);
}

TEST_F(MainMenuTest, AShowThatIsCancelledLeavesItOpenToTouches) {
    menu = OutcomeOf(app, windows->OpenAsync<MainMenuWindow>());
    CancellationSource source;
    const Task<> showing = menu->Show(source.Token());
    app.Step();
    EXPECT_FALSE(menu->Object().Find<CanvasGroup>()->IsInteractable());
    source.Cancel();
    app.RunUntil([&] { return showing.IsDone(); });
    EXPECT_TRUE(menu->Object().Find<CanvasGroup>()->IsInteractable());
}

TEST(ThemeNameStorageServiceTest, TakesTheFirstWordOfTheActivity) {
    ThemeNameStorageService service;
    for (const auto& [id, theme] :
         {std::pair{"Beach_puzzle_2", "beach"}, {"Train", "train"}, {"_Odd", "_Odd"}}) {
        service.SetCurrentActivityThemeName(id);
        EXPECT_EQ(service.CurrentThemeName, theme);
    }
}
