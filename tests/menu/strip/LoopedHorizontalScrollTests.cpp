#include "menu/strip/LoopedHorizontalScroll.h"
#include "support/Fingers.h"
#include "support/Printers.h"

using namespace Varrow::Tindle::UI::LoopedHorizontalScroll;

namespace {

class Watcher : public Behaviour, public IVisibilityAware {
public:
    void OnBecameVisible() override { story += "+"; }
    void OnBecameInvisible() override { story += "-"; }
    std::string story;

    BOOST_DESCRIBE_CLASS(Watcher, (Behaviour), (), (), ())
};
PLATFORM_REGISTER(Watcher)

// A view of 400 over seven items, each 90 wide with 10 between them.
struct StripTest : testing::Test {
    StripTest() { Open(7); }

    void Open(int items, const std::string& more = "") {
        std::string row;
        for (int i = 0; i < items; ++i)
            row += std::string(i ? "," : "") + R"({"name": ")" + std::to_string(i) +
                   R"(", "rect": {"size": [90, 100]}, "components": [{"$type": "Watcher"}]})";
        app.Put("ui.scene", R"({"objects": [
            {"name": "Fingers", "components": [{"$type": "EventSystem"}]},
            {"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
                {"name": "View", "rect": {"size": [400, 100], "pivot": [0, 0.5], "position": [-200, 0]},
                 "components": [{"$type": "InputBlocker"},
                     {"$type": "LoopedHorizontalScroll", "viewport": "View", "content": "Content")" +
                                more + R"(}],
                 "children": [{"name": "Content", "rect": {"position": [0, 7]},
                     "components": [{"$type": "HorizontalLayoutGroup", "spacing": 10}], "children": [)" +
                                row + "]}]}]}]}");
        app.Open("ui");
        strip = app.Find("View")->Find<LoopedHorizontalScroll>();
        strip->Setup();
    }

    // Where the items lie in the view, from left to right, and which is the first of them.
    std::vector<float> Places() {
        const auto content = app.Find("Content");
        const float start = content->Find<RectTransform>()->AnchoredPosition().x;
        std::vector<float> places;
        for (const auto& item : content->Children())
            places.push_back(start + item->Find<RectTransform>()->AnchoredPosition().x);
        std::ranges::sort(places);
        return places;
    }

    // No gap between the items, and none at the edges of the view.
    void ExpectNoGap() {
        const std::vector<float> places = Places();
        EXPECT_LE(places.front(), 0);
        EXPECT_GE(places.back() + 100, 400);
        for (size_t i = 1; i < places.size(); ++i) EXPECT_NEAR(places[i] - places[i - 1], 100, 0.1f);
    }

    static Vector2 At(float x, float y = 0) { return Vector2{640 + x, 400 + y}; }

    TestApp app{{.screenSize = {1280, 800}}};
    Fingers fingers{app};
    Ref<LoopedHorizontalScroll> strip;
};

}  // namespace

TEST_F(StripTest, FollowsTheFingerAndNeverEndsOnEitherSide) {
    for (const float way : {-390.0f, 390.0f}) {
        for (int drag = 0; drag < 6; ++drag) {
            fingers.Press(At(-way / 2));
            for (int step = 1; step <= 12; ++step) {
                fingers.Move(At(-way / 2 + way * float(step) / 12));
                app.Step();
                ExpectNoGap();
            }
            app.Step();
            fingers.Lift();
            app.Step();
            ExpectNoGap();
        }
    }
}

TEST_F(StripTest, AFlingIsLimitedSlowsDownAndComesToRest) {
    fingers.Fling(At(190), At(-190));
    const float before = Places().front();
    app.Step();
    const float step = std::fmod(before - Places().front() + 700, 100.0f);
    EXPECT_LE(step, 1000 * TestApp::frame + 0.1f);  // ten items a second
    app.Run(4);
    const std::vector<float> rest = Places();
    app.Run(0.5);
    EXPECT_EQ(Places(), rest);
    ExpectNoGap();
}

TEST_F(StripTest, TheFirstLargeStepDecidesWhichWayADragGoes) {
    fingers.Press(At(0));
    fingers.Move(At(0, 30));
    app.Step();
    fingers.Move(At(0, 60));
    app.Step();
    fingers.Move(At(100, 60));
    app.Step();
    fingers.Lift();
    app.Step();
    EXPECT_EQ(app.Find("Content")->Find<RectTransform>()->AnchoredPosition(), (Vector2{0, 7}));
}

TEST_F(StripTest, FollowsASlowFingerAndOnlyOneOfTwo) {
    fingers.Press(At(190));
    fingers.Press(At(-190), 2);
    for (int step = 1; step <= 50; ++step) {
        fingers.Move(At(190 - 3 * float(step)));
        if (step < 5) fingers.Move(At(-190 + 10 * float(step)), 2);
        app.Step();
    }
    const Ref<RectTransform> content = app.Find("Content")->Find<RectTransform>();
    const float x = content->AnchoredPosition().x;
    EXPECT_LT(x, -100);
    EXPECT_GT(x, -150);

    app.Run(1);
    fingers.Lift();
    app.Run(1);
    EXPECT_NEAR(content->AnchoredPosition().x, x, 2) << "It runs away from a finger that has rested.";
}

TEST_F(StripTest, ADragWhileTheGameStandsStillLosesNoItem) {
    The<Clock>().SetTimeScale(0);
    fingers.Drag(At(190), At(-110));
    The<Clock>().SetTimeScale(1);
    app.Run(1);
    ExpectNoGap();
}

TEST_F(StripTest, TheWayBackFromFarAwayIsNotSeen) {
    const Ref<RectTransform> content = app.Find("Content")->Find<RectTransform>();
    for (const auto& item : app.Find("Content")->Children()) {
        const Ref<RectTransform> rect = item->Find<RectTransform>();
        rect->SetAnchoredPosition(rect->AnchoredPosition() - Vector2{60000, 0});
    }
    content->SetAnchoredPosition({60000, 7});
    fingers.Drag(At(100), At(50), 3);
    const auto places = [&] {
        std::vector<Vector3> all;
        for (const auto& item : app.Find("Content")->Children()) all.push_back(item->Place().Position());
        return all;
    };
    std::vector<Vector3> last;
    app.RunUntil([&] {
        if (content->AnchoredPosition().x == 0) return true;
        last = places();
        return false;
    });
    const std::vector<Vector3> now = places();
    for (size_t i = 0; i < now.size(); ++i)
        EXPECT_NEAR(std::remainder(now[i].x - last[i].x, 700.0f), 0, 0.1f);
    EXPECT_EQ(content->AnchoredPosition().y, 7);
}

TEST_F(StripTest, ItemsHearOnceThatTheyComeAndGo) {
    const auto story = [&](const std::string& item) {
        return app.Find("Content/" + item)->Find<Watcher>()->story;
    };
    fingers.Drag(At(0), At(-22), 1);  // begins to look
    EXPECT_EQ(story("0"), "+");
    EXPECT_EQ(story("6"), "");
    fingers.Drag(At(190), At(-60), 12);
    EXPECT_EQ(story("0"), "+-");
    EXPECT_EQ(story("4"), "+");
}

TEST_F(StripTest, HalfAnItemAtTheEndTellsThatThereAreMore) {
    for (const int items : {4, 7}) {
        Open(items, R"(, "_horizontalLayoutGroup": "Content", "_cutsTheLast": true)");
        const std::vector<float> places = Places();
        const float width = places[1], shown = 400 / width;
        EXPECT_NEAR(shown, items == 4 ? 2.5f : 3.5f, 0.01f);
        fingers.Drag(At(-100), At(100));
        EXPECT_LE(Places().front(), 0);
    }
}

TEST_F(StripTest, WithoutItemsItSaysSo) {
    app.Expect("LoopedHorizontalScroll: No items found in content.");
    Open(0);
    app.Step();
}
