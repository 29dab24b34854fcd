/*
 * Checks how the tracker counts completed activities and turns the counts into statistics, against
 * a config of three small themes. A count is kept under a key of theme, type and index, such as
 * farm_tracing_0, and the statistics lead from that key back to names, skills, icons and songs.
 * The tracker shares the config and the record with the fixture, so a test can change either after
 * Begin and ask again.
 */
#include <gmock/gmock.h>

#include "backend/progress/ActivityProgressTracker.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/graphics/PixelTexture.h"
#include "support/Outcome.h"

using namespace Fenn::GameData;
using namespace Fenn::GameData::Models;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::shared_ptr<Sprite> Icon() { return Sprite::Over(PixelTexture::Checker()); }

std::shared_ptr<GameDataConfig> SmallConfig() {
    auto config = std::make_shared<GameDataConfig>();
    config->Version = 1;
    // The name sort_items holds the same underscore that joins the parts of a key and begins with
    // another type's name, so a key cannot simply be split at its underscores.
    config->ActivityTypes = {{"Tracing", Icon()}, {"sort"}, {"sort_items"}};
    config->SkillTypes = {{"Hand"}, {"Eye"}, {"Ear"}};
    config->Themes = {
        {.Name = "Farm",
         .Icon = Icon(),
         .Song = "FarmSong",
         .Activities = {{.Type = "tracing", .Name = "Cow", .Skills = {"hand", "Eye", "Ghost"}},
                        {.Type = "tracing", .Index = 1},
                        {.Type = "sort_items", .Index = 2, .Name = "Eggs", .Skills = {"Ghost"}},
                        {.Type = "sort", .Skills = {"Ear", "Ear"}}}},
        {.Name = "beach", .Icon = Icon(), .Song = "BeachSong", .Activities = {{.Type = "sort"}}},
        {.Name = "silent", .Activities = {{.Type = "sort"}}},
    };
    return config;
}

std::string NameOf(const std::optional<NameIconEntry>& entry) { return entry ? entry->Name : "none"; }

struct TrackerTest : testing::Test {
    void Begin() {
        tracker->InternalInitialize(config);
        tracker->SwitchUser(record);
    }

    // Members are destroyed in reverse order, so the app outlives the tracker.
    TestApp app;
    std::shared_ptr<GameDataConfig> config = SmallConfig();
    std::shared_ptr<UserData> record = std::make_shared<UserData>();
    std::shared_ptr<ActivityProgressTracker> tracker = std::make_shared<ActivityProgressTracker>();
};

}  // namespace

TEST_F(TrackerTest, WhatIsCompletedEarlyCountsOnceThereIsARecord) {
    const Task<> early = tracker->TrackActivityComplete("farm", "tracing", 0);
    tracker->SwitchUser(record);
    app.Run(1);
    // A record without a config is not enough: the call keeps waiting. Once the config is there it
    // counts, and with the second call farm_tracing_0 reaches 2.
    EXPECT_FALSE(early.IsDone());
    EXPECT_EQ(tracker->GetUserData(), nullptr);

    tracker->InternalInitialize(config);
    OutcomeOf(app, early);
    OutcomeOf(app, tracker->TrackActivityComplete("farm", "tracing", 0));
    OutcomeOf(app, tracker->TrackActivityComplete("beach", "sort", 1));
    record->ConfigVersion = 1;
    record->UserId = 7;
    record->AccountId = "device.3";
    const std::string text =
        R"({"ConfigVersion":1,"start_time":"0001-01-01T00:00:00.000Z","AccountId":"device.3","UserId":7,)"
        R"("ActivityCompleteCount":{"farm_tracing_0":2,"beach_sort_1":1},"Version":1})";
    EXPECT_EQ(WriteJsonOf(*tracker->GetUserData()), text);
    EXPECT_EQ(WriteJsonOf(ReadJsonAs<UserData>(text)), text);
}

TEST_F(TrackerTest, StatisticsTellWhatTheChildLikes) {
    struct Case {
        Dictionary<std::string, int32_t> counts;
        std::string activity;
        std::vector<std::string> skills;
        std::string song;
    };
    // A favourite without a name is shown by its key, and the tie at 2 goes to Cow, whose key
    // stands first. Skills go by theme and type, whatever the index: farm_tracing_9 still brings
    // Hand and Eye. Songs go by the number of keys in a theme, not by completions: beach_sort_0
    // with 10 loses to farm_x_0 and farm_y_0 with 1 each.
    const Case cases[] = {
        {{}, "none", {}, "none"},
        {{{"farm_tracing_0", 3}}, "Cow", {"Hand", "Eye"}, "FarmSong"},
        {{{"farm_tracing_0", 2}, {"farm_sort_items_2", 2}}, "Cow", {"Ear", "Hand", "Eye"}, "FarmSong"},
        {{{"farm_sort_items_2", 2}, {"farm_tracing_0", 1}}, "Eggs", {"Ear", "Hand", "Eye"}, "FarmSong"},
        {{{"farm_tracing_1", 1}}, "farm_tracing_1", {"Hand", "Eye"}, "FarmSong"},
        {{{"beach_sort_0", 10}, {"farm_x_0", 1}, {"farm_y_0", 1}}, "beach_sort_0", {}, "FarmSong"},
        {{{"silent_sort_0", 10}, {"beach", 1}}, "silent_sort_0", {}, "BeachSong"},
        {{{"moon_sort_0", 10}, {"farm_tracing_9", 1}}, "none", {"Hand", "Eye"}, "FarmSong"},
    };
    Begin();
    for (const Case& c : cases) {
        SCOPED_TRACE(WriteJsonOf(c.counts));
        record->ActivityCompleteCount = c.counts;
        const Statistics statistics = OutcomeOf(app, tracker->GetStatistics());
        // Different keys are counted, not completions: farm_tracing_0 at 3 gives 1.
        EXPECT_EQ(statistics.ActivitiesCompleted, int32_t(c.counts.Size()));
        EXPECT_EQ(NameOf(statistics.FavouriteActivity), c.activity);
        std::vector<std::string> skills;
        for (const NameIconEntry& skill : statistics.Top3Skills) skills.push_back(skill.Name);
        EXPECT_EQ(skills, c.skills);
        EXPECT_EQ(NameOf(statistics.FavouriteSong), c.song);
    }
}

TEST_F(TrackerTest, AnActivityBorrowsTheIconOfItsTypeOrTheme) {
    Begin();
    // The key has to yield a favourite, because the optional is read without a check.
    const auto iconOf = [&](const std::string& key) {
        record->ActivityCompleteCount = {{key, 1}};
        return OutcomeOf(app, tracker->GetStatistics()).FavouriteActivity->Icon;
    };
    EXPECT_EQ(iconOf("farm_tracing_1"), config->ActivityTypes[0].Icon);
    EXPECT_EQ(iconOf("beach_sort_0"), config->Themes[1].Icon);
    // An icon of the activity's own goes before the one of its type.
    config->Themes[0].Activities[1].Icon = Icon();
    EXPECT_EQ(iconOf("farm_tracing_1"), config->Themes[0].Activities[1].Icon);
}
