#include "activities/lane_runner/EndlessRunnerItem.h"
#include "activities/lane_runner/EndlessRunnerPlayer.h"
#include "platform/drawing/SpriteRenderer.h"
#include "platform/ui/Image.h"
#include "support/RealApp.h"

using namespace Fenn::EndlessRunner;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

struct RunnerJourneyTest : testing::Test, RealApp {
    RunnerJourneyTest() { WaitForMenu(); }

    // Whether it looks like those that the counter asks for.
    bool IsWanted(const EndlessRunnerItem& item) {
        const auto picture = item.Object().FindChild("Picture")->Find<SpriteRenderer>();
        return picture->GetSprite() == app.Find("Counter/Wanted 1")->Find<Image>()->GetSprite();
    }

    // The next thing that the piglet can still reach, whatever lane it is on.
    Ref<EndlessRunnerItem> FindNext(bool isWanted) {
        const float reach = app.Find("Piglet")->Place().Position().x + 4;
        for (const auto& item : app.World().FindAll<EndlessRunnerItem>())
            if (item->Place().Position().x > reach && IsWanted(*item) == isWanted) return item;
        return {};
    }

    void RunFor(bool isWanted) {
        Ref<EndlessRunnerItem> next;
        app.RunUntil([&] { return bool(next = FindNext(isWanted)); }, 60);
        fingers.Tap(Spot::InWorld({2, next->Place().Position().y, 0}));
        const auto collider = next->Object().Find<CircleCollider>();
        app.RunUntil([&] { return !collider->IsInService(); });
    }
};

}  // namespace

TEST_F(RunnerJourneyTest, AChildCollectsWhatThePigletWants) {
    Play("gorvel_run");
    Save("hello");
    fingers.Tap(Spot::InWorld({3.7f, 3.2f, 0}));
    EXPECT_THAT(ears.Playing(), Contains("giggle (SFX)"));
    app.Run(0.3);
    Save("scarecrow");
    app.RunUntil([&] { return app.Find("Wish/Bubble")->IsActive(); }, 20);
    app.Run(0.6);
    Save("wish");
    app.Run(2);
    Save("how-many");
    RunFor(true);
    app.Run(0.2);
    Save("caught");
    app.Run(0.5);
    EXPECT_TRUE(app.Find("Counter/Collected 1")->IsActive());
    EXPECT_FALSE(app.Find("Counter/Collected 2")->IsActive());
    RunFor(true);
    Save("running");
    RunFor(true);
    app.RunUntil([&] { return app.Find("Feast/Plate")->IsActive(); });
    app.Run(1.3);
    Save("feast");

    app.RunUntil([&] { return app.Find("Wish/Bubble")->IsActive(); }, 20);
    EXPECT_FALSE(app.Find("Feast/Plate")->IsActive());
    RunFor(false);
    EXPECT_THAT(ears.Playing(), Contains("boing (SFX)"));
    Save("not-this-one");
    RunFor(true);
    Leave();
    EXPECT_FALSE(app.World().Find<EndlessRunnerPlayer>(Inactive::Included));
    EXPECT_THAT(ears.Playing(), Not(Contains("farm (Music)")));
    app.RunUntil([&] { return Records("runner_end").size() == 2; });
    const auto records = Records("runner_end");
    ASSERT_EQ(records.size(), 2u);
    EXPECT_THAT(records[0].dump(), HasSubstr(R"("theme":"veg","collected":3,"target":3)"));
    EXPECT_THAT(records[1].dump(), HasSubstr(R"("target":4)"));
}
