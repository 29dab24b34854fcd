#include "activities/SortingJourney.h"
#include "activities/cookies/HolidaySortingAudioManager.h"
#include "activities/cookies/HolidaySortingGameGenerator.h"
#include "engines/OlderActivity.h"
#include "support/Outcome.h"

using namespace Varrow::Tindle::Sorting::Holiday;
using Fenn::Sorting::SortingContainer;
using Fenn::Sorting::SortingItem;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::MatchesRegex;
using testing::Not;

namespace {

// Cookies of three colours and two shapes. Their kinds are numbered, star by star, and of each there are tins
// for one, four and nine.
struct CookiesTest : testing::Test, OlderActivity {
    void Begin(const std::string& levels) {
        std::string pool, tins;
        int id = 0;
        for (const std::string shape : {"Star", "Snowman"})
            for (const std::string colour : {"Red", "Green", "Blue"}) {
                app.Put(
                    fmt::format("cookie{}.template", id),
                    fmt::format(
                        R"({{"components": [{{"$type": "HolidaySortingItem", "ID": {}, "Color": "{}", "Type": "{}"}},
                            {{"$type": "SpriteRenderer"}}]}})",
                        id, colour, shape));
                pool += fmt::format(R"({}"@cookie{}")", id ? ", " : "", id);
                for (const int size : {9, 4, 1}) {
                    const std::string tin = fmt::format("tin{}for{}", id, size);
                    app.Put(
                        tin + ".template",
                        fmt::format(
                            R"({{"components": [{{"$type": "SortingContainer", "ID": {}, "maxNumberOfItems": {}}}]}})",
                            id, size));
                    tins += fmt::format(R"({}"@{}")", tins.empty() ? "" : ", ", tin);
                }
                ++id;
            }
        app.Put("kitchen.scene", fmt::format(R"({{"objects": [{{"name": "Kitchen", "components": [
            {{"$type": "HolidaySortingGameGenerator", "itemSpawner": ".", "containerSpawner": ".", "useMatchingContainerSize": true,
              "itemPool": [{}], "sortingContainerTemplates": [{}], "levels": [{}]}},
            {{"$type": "HorizontalSortingItemSpawner"}}, {{"$type": "HorizontalSortingContainerSpawner"}}]}}]}})",
                                             pool, tins, levels));
        app.Open("kitchen");
        generator = app.World().Find<HolidaySortingGameGenerator>();
    }
    // The sizes of the tins, the largest first.
    std::vector<int> Build() {
        Detach(generator->Initialise());
        app.Run(0.5);
        std::vector<int> sizes;
        for (const auto& tin : generator->Containers()) sizes.push_back(tin->maxNumberOfItems);
        std::ranges::sort(sizes, std::greater());
        return sizes;
    }

    Ref<HolidaySortingGameGenerator> generator;
};

}  // namespace

TEST_F(CookiesTest, ColoursAndShapesAreDrawnAsTheLevelSays) {
    const std::string pools = R"("colorsPool": ["Red", "Green", "Blue"], "typesPool": ["Star", "Snowman"])";
    Begin(R"({"numberOfColors": 3, "numberOfTypes": 1, "numberOfItems": 6, "cantRepeatColor": true, )" +
          pools +
          R"(}, {"numberOfColors": 3, "numberOfTypes": 2, "numberOfItems": 2, "cantRepeatType": true, )" +
          pools +
          R"(}, {"numberOfColors": 3, "numberOfTypes": 2, "numberOfItems": 1, "cantRepeatColor": true, )" +
          pools + "}");
    for (int round = 0; round < 5; ++round) {
        SCOPED_TRACE(round);
        const size_t kinds = std::array{3, 2, 3}[size_t(std::min(round, 2))];
        EXPECT_EQ(Build(), round == 0 ? std::vector({4, 1, 1}) : std::vector<int>(kinds, 1));
        std::set<HolidaySortingItem::CookieColor> colours;
        std::set<HolidaySortingItem::CookieType> shapes;
        const auto cookies = app.World().FindAll<HolidaySortingItem>();
        for (const auto& cookie : cookies) {
            colours.insert(cookie->Color);
            shapes.insert(cookie->Type);
        }
        EXPECT_EQ(cookies.size(), round == 0 ? 6u : kinds);
        if (round != 1) EXPECT_EQ(colours.size(), 3u);
        if (round == 0) EXPECT_EQ(shapes.size(), 1u);
        if (round == 1) EXPECT_EQ(shapes.size(), 2u);
        generator->NextLevel();
        app.Step();
    }
    EXPECT_EQ(generator->GetNumberOfItemsToSort(), 1);
}

TEST_F(CookiesTest, LevelsThatCannotBePlayedAreLeftOut) {
    for (
        const auto& [level, fault] : std::vector<std::array<std::string, 2>>{
            {R"("numberOfColors": 2, "numberOfTypes": 1, "numberOfItems": 1, "colorsPool": ["Red"], "typesPool": ["Star"])",
             "2 of 1 colours"},
            {R"("numberOfColors": 1, "numberOfTypes": 0, "numberOfItems": 1, "colorsPool": ["Red"], "typesPool": ["Star"])",
             "0 of 1 shapes"},
            {R"("numberOfColors": 1, "numberOfTypes": 1, "numberOfItems": 1, "colorsPool": ["Red", "Pink"], "typesPool": ["Star"])",
             "no Pink Star"},
            {R"("numberOfColors": 1, "numberOfTypes": 2, "numberOfItems": 3, "cantRepeatColor": true, "colorsPool": ["Red"], "typesPool": ["Star", "Snowman"])",
             "repeats 2 kinds, but has only 1"}}) {
        app.Expect(fault);
        app.Expect("No levels added");
        Begin("{" + level + "}");
        EXPECT_TRUE(Build().empty());
    }
}

namespace {

struct KitchenVoicesTest : testing::Test, OlderActivity {
    KitchenVoicesTest() : OlderActivity(Content::Own) {}

    // The line that is spoken now.
    std::string Line() {
        app.Step();
        for (const std::string& sound : ears.Playing())
            if (sound.ends_with(" (VO)")) return sound.substr(0, sound.find(' '));
        return "-";
    }

    Ears ears{app};
};

}  // namespace

TEST_F(KitchenVoicesTest, NameTheFirstInATinAndPraiseNowAndThen) {
    app.Put("kitchen.scene", R"({"objects": [
        {"name": "Cookie", "components": [{"$type": "SortingItem"}, {"$type": "SpriteRenderer"}]},
        {"name": "Voices", "components": [{"$type": "HolidaySortingAudioManager", "music": "audio/songs/kitchen", "itemPlacedCorrectlySFX": ["audio/sounds/pop"],
          "encouragePreventVOItemCount": [6],
          "itemNameLocalizedVO": [{"table": "HolidayCookiesVoice", "entry": "red-star"}],
          "itemPlacedEncouragementLocalizedVO": [{"table": "HolidayCookiesVoice", "entry": "good-1"}],
          "teoTappedLocalizedVO": [{"table": "HolidayCookiesVoice", "entry": "teo-tap-1"}]}]}]})");
    app.Open("kitchen");
    const auto voices = app.World().Find<HolidaySortingAudioManager>();
    const auto cookie = app.World().Find<SortingItem>();
    voices->PlayTeoTappedAudio();  // too early
    EXPECT_EQ(Line(), "-");
    OutcomeOf(app, voices->Initialise({}));
    voices->PlayTeoTappedAudio();
    EXPECT_EQ(Line(), "teo-tap-1");
    app.Run(5);

    std::vector<std::string> lines;
    for (int count = 1; count <= 8; ++count) {
        voices->PlayItemPlacedCorrectlyAudio(*cookie, count, 0);
        lines.push_back(Line());
        app.Run(3);
    }
    EXPECT_THAT(lines, ElementsAre("red-star", "good-1", "-", "good-1", "-", "-", "-", "good-1"));
    cookie->ID = 7;
    voices->PlayItemPlacedCorrectlyAudio(*cookie, 1, 0);
    EXPECT_EQ(Line(), "-");
    EXPECT_TRUE(app.HasLogged("no name for things of kind 7"));
}

namespace {

struct CookiesJourney : SortingJourney {};

}  // namespace

TEST_F(CookiesJourney, ATrayOfCookiesGoesIntoItsTins) {
    WaitForMenu();
    Play("holiday_cookies");
    app.Run(1);
    Save("hello");
    const auto cookies = WaitForThings(4);
    EXPECT_THAT(ears.Playing(), Not(Contains(EndsWith("(VO)"))));  // the cookies come when all is said
    Save("tray");
    const auto across = [](const auto& cookie) { return cookie->Place().Position().x; };
    EXPECT_NEAR(across(cookies.front()), -across(cookies.back()), 0.01f);  // in the middle of the tray
    SortWrongly(cookies[0]);
    app.Run(0.4);

    std::map<int, int> counts;
    for (const auto& cookie : cookies) {
        Sort(cookie);
        const int count = ++counts[cookie->ID];
        if (count == 1) EXPECT_THAT(ears.Playing(), Contains(MatchesRegex("(red|green|blue)-.*")));
        if (count == 2) EXPECT_THAT(ears.Playing(), Contains(HasSubstr("good-")));
        app.Run(0.2);
    }
    Save("sorted");
    app.Run(2.4);
    EXPECT_THAT(ears.Playing(), Contains(HasSubstr("mother-end-")));
    Save("praise");

    const auto next = WaitForThings(5);
    Save("shapes");
    fingers.Tap("Teo/Figure/Head");
    EXPECT_THAT(ears.Playing(), Contains(HasSubstr("teo-tap-")));
    PickAndHold(next[0]);
    LeaveByKey();
    ExpectRecords("holiday", "cookies", 4);
}
