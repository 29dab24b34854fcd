/*
 * Checks a scroll view that seems endless because its row is repeated and the content jumps back
 * by the width of one set. The fixture builds a scene with a chosen number of children and either
 * the component that converts itself on opening or the one that waits for its owner. The tests
 * then move the content and read its position, speed and number of children.
 */
#include <gtest/gtest.h>

#include "presentation/widgets/InfiniteScroll.h"
#include "support/Printers.h"
#include "support/TestApp.h"

namespace {

// A view of 400 over a row of children, each 100 wide.
struct InfiniteScrollTest : testing::Test {
    void Open(int children, const std::string& kind = "InfiniteScrollRect") {
        std::string row;
        for (int i = 0; i < children; ++i)
            row +=
                std::string(i ? "," : "") + R"({"name": "Child )" + std::to_string(i) + R"(", "rect": {}})";
        app.Put("ui.scene",
                R"({"objects": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}],
            "children": [{"name": "View", "rect": {"size": [400, 100]},
                "components": [{"$type": "ScrollView", "content": "Content"}, {"$type": ")" +
                    kind + R"("}],
                "children": [{"name": "Content", "rect": {"size": [0, 100]},
                    "components": [{"$type": "HorizontalLayoutGroup"}, {"$type": "SizeFitter"}],
                    "children": [)" +
                    row + "]}]}]}]}");
        app.Open("ui");
        view = app.Find("View")->Find<ScrollView>();
    }
    size_t Children() { return view->Content()->Object().Children().size(); }

    // Scrolls until the content is so far from its middle place, and tells where it is then.
    float Scroll(float x) {
        // The content must be wider than the view, or this is zero and the division below fails.
        // Eight children become 24, so 2400 - 400 = 2000 is hidden, and an x of 400 gives a
        // normalised position of 0.5 - 0.2 = 0.3.
        const float hidden = view->Content()->Size().x - 400;
        view->SetNormalisedPosition({0.5f - x / hidden, 0});
        return view->Content()->LocalPosition().x;
    }

    TestApp app;
    Ref<ScrollView> view;
};

}  // namespace

TEST_F(InfiniteScrollTest, OnlyAContentWiderThanTheViewIsCopied) {
    using Movement = ScrollView::Movement;
    const struct {
        int before;
        size_t after;
        // Four children are exactly as wide as the view and stay as they are. Five get two more
        // sets, 15 in all, and the movement is unrestricted until the view is switched off.
        Movement movement;
    } cases[] = {{2, 2, Movement::Elastic}, {4, 4, Movement::Elastic}, {5, 15, Movement::Unrestricted}};
    for (const auto& [before, after, movement] : cases) {
        Open(before);
        EXPECT_EQ(Children(), after) << before;
        EXPECT_EQ(view->GetMovement(), movement) << before;
        app.Find("View")->SetActive(false);
        EXPECT_EQ(view->GetMovement(), Movement::Elastic) << before;
    }
}

TEST_F(InfiniteScrollTest, TheContentJumpsByOneSetBeyondHalfASet) {
    Open(8);
    EXPECT_EQ(Scroll(400), 400);
    // A set is 8 * 100 = 800 wide. At exactly 400 nothing happens, but 410 is beyond half a set
    // and becomes 410 - 800 = -390. With horizontal scrolling off there is no jump.
    EXPECT_NEAR(Scroll(410), -390, 0.01f);
    EXPECT_NEAR(Scroll(-410), 390, 0.01f);
    view->SetHorizontal(false);
    EXPECT_NEAR(Scroll(410), 410, 0.01f);
}

TEST_F(InfiniteScrollTest, AFlingGoesOnSlowerAfterAJump) {
    Open(8);
    view->SetVelocity({5000, 0});
    app.Step();
    EXPECT_GT(view->Velocity().x, 4000);
    // The content moves to the right, so it can get below 0 only by the jump, which also brings
    // the speed down to 3000.
    app.RunUntil([&] { return view->Content()->LocalPosition().x < 0; });
    EXPECT_EQ(view->Velocity().x, 3000);
}

TEST_F(InfiniteScrollTest, TheOwnerMayMakeTheCopiesAndSayWhen) {
    Open(5, "InfiniteScroll");
    EXPECT_EQ(Children(), 5u);
    const auto scroll = app.Find("View")->Find<Olm_Core::Templates::UI::InfiniteScroll>();
    std::string copied;
    // The callback must be set before the conversion. It is called once for each copy, when the
    // copy already lies in the content, and the index starts again with the second set.
    scroll->SetDuplicateContentChildCallback([&](SceneObject& child, int index, SceneObject& content) {
        copied += std::to_string(index) + (child.Parent() == &content ? " " : "? ");
    });
    scroll->ConvertScrollToInfinityScroll();
    EXPECT_EQ(copied, "0 1 2 3 4 0 1 2 3 4 ");
}
