#include <gmock/gmock.h>

#include "platform/base/Files.h"
#include "platform/locales/Locales.h"
#include "support/Catalogue.h"
#include "support/Outcome.h"
#include "support/PackedContent.h"

namespace {

constexpr size_t shares = 4;  // which the suite runs side by side
struct EveryActivityTest : testing::TestWithParam<size_t>, Catalogue {};

}  // namespace

TEST_P(EveryActivityTest, StartsAndEndsInEachLanguageAndLeavesNothingBehind) {
    const auto activities = All();
    for (const Ref<Locale>& locale : The<Locales>().Available()) {
        The<Locales>().Select(locale);
        for (size_t i = GetParam(); i < activities.Count(); i += shares) {
            const auto& activity = activities[i];
            SCOPED_TRACE(activity->Identificator() + " in " + locale->Name());
            app.Run(0.5);
            const size_t objects = CountObjects();
            const auto playing = OutcomeOf(app, Manager().StartActivity(activity, {}));
            app.Run(2);
            EXPECT_FALSE(playing->Result()) << "It ended by itself.";
            Save(activity->Identificator() + "-" + locale->Code());
            Manager().StopCurrentActivity();
            app.Run(0.5);
            EXPECT_EQ(CountObjects(), objects);
        }
    }
}

TEST_P(EveryActivityTest, RemindsAChildThatDoesNothing) {
    const auto activities = All();
    for (size_t i = GetParam(); i < activities.Count(); i += shares) {
        SCOPED_TRACE(activities[i]->Identificator());
        const auto playing = OutcomeOf(app, Manager().StartActivity(activities[i], {}));
        constexpr double step = 0.1, greeting = 11, patience = 30;  // seconds
        double time = 0;
        for (; time < patience && !(time > greeting && ears.HearVoice()); time += step) app.Step(step);
        EXPECT_LT(time, patience) << "It stays silent.";
        Manager().StopCurrentActivity();
        app.Run(0.5);
    }
}

INSTANTIATE_TEST_SUITE_P(Shares, EveryActivityTest, testing::Range<size_t>(0, shares));

TEST(VoiceTest, EachLineIsSpokenInEachLanguage) {
    TestApp app;
    app.UseOwnContent();
    for (const auto& file : std::filesystem::recursive_directory_iterator(PackedContent::OwnFolder())) {
        if (file.path().filename() != "lines.json") continue;
        const Json voice = Json::parse(*ReadFile(file.path()));
        for (const auto& [key, texts] : voice["lines"].items())
            for (const Ref<Locale>& locale : The<Locales>().Available()) {
                EXPECT_TRUE(texts.contains(locale->Code())) << file.path() << ": " << key;
                EXPECT_TRUE(exists(file.path().parent_path() / locale->Code() / (key + ".ogg")))
                    << file.path() << ": " << key << " is not spoken in " << locale->Name();
            }
    }
}
