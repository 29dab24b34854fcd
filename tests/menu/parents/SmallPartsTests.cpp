#include "menu/parents/AntiClickButtons.h"
#include "menu/parents/TextLinkHandler.h"
#include "platform/device/Opener.h"
#include "support/TestApp.h"

using testing::ElementsAre;

TEST(AntiClickButtonTest, HearsTheFirstClickAndIsDeafForAMoment) {
    TestApp app;
    app.Put("row.scene",
            R"({"objects": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
        {"name": "A", "rect": {}, "components": [{"$type": "Button"}, {"$type": "UIButtonAntiClickMultiple", "_modifiableAnticlickButtons": ["B", "C"]}]},
        {"name": "B", "rect": {}, "components": [{"$type": "Button"}, {"$type": "UIButtonAntiClickMultiple"}]},
        {"name": "C", "rect": {}, "components": [{"$type": "Button"}, {"$type": "UIButtonAntiClickSingle"}]}]}]})");
    app.Open("row");
    const auto hearing = [&] {
        std::string names;
        for (const char* name : {"A", "B", "C"})
            if (app.Find(name)->Find<Button>()->IsInteractable()) names += name;
        return names;
    };
    int clicks = 0;
    app.Find("A")->Find<Button>()->Clicked().Add([&] { ++clicks; });
    The<Clock>().SetTimeScale(0);
    app.Find("A")->Find<Button>()->Click();
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(hearing(), "C");
    app.Run(0.6);
    EXPECT_EQ(hearing(), "ABC");
}

TEST(InfiniteVerticalScrollTest, LinesGoRoundAndKeepTheirDistance) {
    TestApp app;
    app.Put("lines.scene",
            R"({"objects": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}], "children": [
        {"name": "Column", "rect": {"size": [100, 100]}, "components": [{"$type": "InfiniteVerticalScroll", "spacing": 10, "scrollSpeed": 100, "startDelay": 1}], "children": [
            {"name": "0", "rect": {"size": [100, 40]}}, {"name": "1", "rect": {"size": [100, 60]}}, {"name": "2", "rect": {"size": [100, 40]}}]},
        {"name": "Empty", "rect": {}, "components": [{"$type": "InfiniteVerticalScroll"}]}]}]})");
    app.Open("lines");
    const auto heights = [&] {
        std::vector<float> heights;
        for (const char* name : {"0", "1", "2"})
            heights.push_back(std::round(
                app.Find(std::string("Column/") + name)->Find<RectTransform>()->AnchoredPosition().y));
        return heights;
    };
    app.Run(0.9);
    EXPECT_THAT(heights(), ElementsAre(0, -60, -120));
    app.Run(0.6);
    const std::vector<float> later = heights();
    EXPECT_LT(later[0], later[2]) << "The first one has gone below the last.";
    EXPECT_EQ(later[2] - later[0], 50);
    EXPECT_EQ(later[1] - later[2], 60);
}
