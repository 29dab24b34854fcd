#include "activities/DeliveredActivity.h"
#include "activities/lane_runner/EndlessRunnerManager.h"
#include "platform/description/Json.h"

using namespace Fenn::EndlessRunner;
using testing::Each;
using testing::ElementsAre;

namespace {

// The vegetable run as it is delivered, but without its words and pauses.
struct LaneRunnerTest : testing::Test, DeliveredActivity {
    void Play(const std::string& settings = {}) {
        run = Open("activities/gorvel_run/activity",
                   R"("EndlessRunnerManager.newRoundDelayinS": 0, "EndlessRunnerManager.roundEndDelayinS": 0,
                      "EndlessRunnerAudioManager.outroLocalizedVO": [],
                      "EndlessRunnerAudioManager.itemCollectCountLocalizedVO": [],
                      "EndlessRunnerAudioManager.itemIntroLocalizedVO": [],
                      "EndlessRunnerAudioManager.amountIntroLocalizedVO": [])" +
                       settings);
        items = run->FindBelow<EndlessRunnerItemManager>();
        app.Step();
    }
    void Leave() {
        run->Destroy();
        app.Step();
    }

    std::vector<Ref<EndlessRunnerItem>> OnTheirWay() { return app.World().FindAll<EndlessRunnerItem>(); }

    // Waits until so many are under way, and lets the piglet meet them all at once.
    void Meet(size_t count) {
        app.RunUntil([&] { return OnTheirWay().size() >= count; }, 30);
        for (const auto& item : OnTheirWay())
            item->Place().SetPosition(app.Find("Piglet")->Place().Position() + Vector3(0, 0.7f, 0));
        app.Run(0.05);
    }
    std::string Count() { return app.Find("Badge/Number")->Find<Label>()->Text(); }

    Ref<SceneObject> run;
    Ref<EndlessRunnerItemManager> items;
};

}  // namespace

TEST_F(LaneRunnerTest, RoundsGrowAndAskForSomethingElseEachTime) {
    Play();
    std::vector<int> targets, kinds;
    size_t objects = 0;
    for (int round = 1; round <= 5; ++round) {
        while (rounds < round) Meet(1);
        app.Run(0.4);
        const Json record = Json::parse(mailbox->letters.back().substr(11));
        targets.push_back(record["target"]);
        kinds.push_back(record["item"]);
        if (round == 2) objects = items->Object().Children().size();
    }
    EXPECT_THAT(targets, ElementsAre(3, 4, 5, 5, 5));
    EXPECT_THAT(kinds, Each(testing::Lt(4)));
    EXPECT_EQ(std::ranges::adjacent_find(kinds), kinds.end());
    EXPECT_EQ(items->Object().Children().size(), objects);
    Leave();
}

TEST_F(LaneRunnerTest, WhatIsTakenAwayInFlightCountsAtOnceAndComesAgain) {
    Play();
    Meet(1);
    const auto item = OnTheirWay().front();
    EXPECT_EQ(Count(), "0");
    items->RemoveItem(*item);
    app.Step();
    EXPECT_EQ(Count(), "1");
    item->ResetForGameplay({3, 0, 0});
    app.Run(0.6);
    EXPECT_TRUE(item->Object().IsActive());
    EXPECT_EQ(item->Place().Position(), Vector3(3, 0, 0));
    EXPECT_EQ(Count(), "1");
    Leave();
}

TEST_F(LaneRunnerTest, ARoundEndsOnceWhateverStillFlies) {
    Play(R"(, "Vegetables/EndlessRunnerItemManager.itemSpeed": 0.1)");
    Meet(4);  // of the three that are wanted
    app.Run(1);
    EXPECT_EQ(rounds, 1);
    EXPECT_TRUE(OnTheirWay().empty());
    EXPECT_EQ(Count(), "0");
    Leave();
    EXPECT_THAT(mailbox->letters, ElementsAre(testing::HasSubstr(R"("collected":4,"target":3)"),
                                              testing::HasSubstr(R"("collected":0,"target":4)")));
}

TEST_F(LaneRunnerTest, BadDataIsNamedOnceAndPlayGoesOn) {
    struct Case {
        const char* settings;
        const char* complaint;
        bool canPlay;
    };
    for (const auto& [settings, complaint, canPlay] :
         {Case{R"(, "EndlessRunnerManager.roundData": {"rounds": []})", "has no rounds", false},
          Case{R"(, "EndlessRunnerManager.roundData": {"maxLevel": 7, "rounds": [{"itemsToCollect": 1}]})",
               "has no round 7", true},
          Case{R"(, "Vegetables/EndlessRunnerItemManager.itemTemplates": ["@RunningVegetables/Corn"])",
               "a single thing", true},
          Case{R"(, "EndlessRunnerAudioManager.itemIntroLocalizedVO": [{"Id": 5}, {"Id": 5}])",
               "several lines for 5", true}}) {
        SCOPED_TRACE(complaint);
        app.Expect(complaint);
        Play(settings);
        if (canPlay) Meet(1);
        EXPECT_EQ(!OnTheirWay().empty(), canPlay);
        Leave();
    }
}
