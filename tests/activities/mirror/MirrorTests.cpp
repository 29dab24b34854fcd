#include "activities/TracingFinger.h"
#include "activities/mirror/BathTimeTracingManager.h"
#include "support/RealApp.h"

using namespace Varrow::Tindle::Tracing::BathTime;
using testing::HasSubstr;

namespace {

struct MirrorJourney : testing::Test, RealApp {
    bool IsAwaited(const std::string& shape) { return app.Find(shape)->IsActive(); }

    TracingFinger finger{app, fingers};
};

struct HatTest : testing::Test {
    HatTest() {
        app.Put("teo.template", R"({"name": "Teo", "components": [{"$type": "TeoHatPayoff", "hatPayoffs": [
            {"id": "circle", "hatObject": "./Bowler", "startingPosition": 1, "payoffPosition": 2},
            {"id": "square", "hatObject": "./Top Hat", "startingPosition": 3, "payoffPosition": 4}]}],
            "children": [{"name": "Bowler"}, {"name": "Top Hat"}]})");
        teo = app.Copy("teo")->Find<TeoHatPayoff>();
    }
    float HeightAfterAMove() {
        app.Run(1.1);
        return teo->Place().Position().y;
    }

    TestApp app;
    Ref<TeoHatPayoff> teo;
};

}  // namespace

TEST_F(MirrorJourney, ShapesAreWipedIntoTheSteam) {
    WaitForMenu();
    Play("bathtime_mirror");
    app.Run(1);
    Save("clear");
    app.RunUntil([&] { return IsAwaited("Circle"); }, 20);
    app.Run(1.5);
    Save("steam");

    finger.Trace("Circle/Stroke 1", 0, 0.1f);
    finger.GoTo(Spot::InWorld({2.8f, 3.2f, 0}));
    finger.Lift();
    finger.Trace("Circle/Stroke 1", 0.05f, 0.6f);
    Save("half a circle");
    finger.Trace("Circle/Stroke 1", 0.6f, 1);
    finger.Lift();
    app.Run(0.7);
    Save("clearing");
    app.Run(2);
    Save("bowler");

    app.RunUntil([&] { return IsAwaited("Triangle"); }, 20);
    for (const char* stroke : {"Triangle/Stroke 1", "Triangle/Stroke 2", "Triangle/Stroke 3"})
        finger.Trace(stroke);
    finger.Lift();
    app.Run(2.5);
    Save("party hat");
    LeaveByKey();
    app.RunUntil([&] { return Records("shapes_end").size() == 2; });
    app.Run(1);
    const auto records = Records("shapes_end");
    ASSERT_EQ(records.size(), 2u) << "Who leaves during the praise has been reported already.";
    EXPECT_THAT(records[0].dump(), HasSubstr(R"("name":"circle","attempts":2,"successes":1)"));
    EXPECT_THAT(records[1].dump(), HasSubstr(R"("name":"triangle","attempts":3,"successes":3)"));
}

TEST_F(HatTest, TheNewestMoveCounts) {
    teo->PrepareHat("hexagon");
    teo->Show();
    EXPECT_EQ(HeightAfterAMove(), 0) << "The first shape has no hat.";

    teo->PrepareHat("CIRCLE");
    EXPECT_EQ(HeightAfterAMove(), 1);
    teo->Show();
    app.Run(0.5);
    teo->Hide();
    app.Run(0.5);
    teo->PrepareHat("square");
    EXPECT_EQ(HeightAfterAMove(), 3);
    EXPECT_FALSE(app.Find("Bowler")->IsActive());

    teo->PrepareHat("hexagon");
    teo->Show();
    EXPECT_EQ(HeightAfterAMove(), 4);
    EXPECT_TRUE(app.Find("Top Hat")->IsActive()) << "The hat before, for want of another.";
}
