#include "app/catalogue/Catalogues.h"
#include "platform/locales/Locales.h"
#include "platform/ui/Label.h"
#include "support/RealApp.h"

using namespace Olm_Core::EnvCore::Activities::Catalogues;

namespace {

constexpr size_t shares = 4;  // which the suite runs side by side
struct TourTest : testing::TestWithParam<size_t>, RealApp {
    // The number that parents see.
    std::string CompletedActivities() {
        EnterParentsArea();
        fingers.Tap("button_progress");
        app.Run(1);
        Save("parents");
        return app.Find("Count")->Find<Label>()->Text();
    }
};

}  // namespace

TEST_P(TourTest, AChildFindsEveryActivityInTheMenuAndComesBackFromItAndParentsSeeTheirNumber) {
    WaitForMenu();
    size_t count = 0;
    std::set<std::pair<std::string, std::string>> kinds;  // those of one theme and kind of play count as one
    const auto mechanics = The<Assets>().Load<TagCatalogue>("Activities-mechanics");
    const auto themes = The<Assets>().Load<TagCatalogue>("Activities-theme")->Items();
    for (size_t i = GetParam(); i < themes.Count(); i += shares) {
        const auto& theme = themes[i];
        const auto languages = The<Locales>().Available();
        The<Locales>().Select(languages[i / shares % languages.size()]);
        for (const auto& activity : theme->Items()) {
            SCOPED_TRACE(activity->Identificator());
            Play(activity->Identificator());
            app.Run(1.5);
            Save(activity->Identificator());
            ++count % 2 ? Leave() : LeaveByKey();
            app.RunUntil([&] { return Records("activity_complete").size() == count; });
            EXPECT_EQ(Records("activity_start").size(), count);
            const std::string& id = activity->Identificator();
            kinds.emplace(theme->TagName(), mechanics->GetActivityCatalogue(id)->TagName());
        }
    }
    EXPECT_EQ(CompletedActivities(), std::to_string(kinds.size()));
}

INSTANTIATE_TEST_SUITE_P(Shares, TourTest, testing::Range<size_t>(0, shares));
