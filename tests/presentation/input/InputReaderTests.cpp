#include <algorithm>

#include <gtest/gtest.h>

#include "presentation/input/InputReader.h"
#include "support/Fingers.h"
#include "support/Printers.h"
#include "support/Story.h"

using Fenn::Input::GestureReader;
using Fenn::Input::Gestures::SwipeInput;
using Fenn::Input::Gestures::TapInput;
using OneForAll = Fenn::Input::InputReader;
using OneForTheActivity = Olm_Core::EnvCore::Input::InputReader;

namespace {

struct InputReaderTest : testing::Test {
    InputReaderTest() { story.clear(); }

    template <class Reader>
    Ref<Reader> Make() {
        const Ref<Reader> reader = app.World().Make("Reader")->AddComponent<Reader>();
        const auto note = [](const char* name) { return [name](const auto&) { Note(name); }; };
        reader->Pressed().Add(note("pressed"));
        reader->PotentiallySwiped().Add(note("swiping"));
        reader->Dragged().Add(note("dragged"));
        reader->Swiped().Add(note("swiped"));
        reader->Tapped().Add(note("tapped"));
        reader->DoubleTapped().Add(note("double-tapped"));
        reader->SlowTap().Add(note("slow"));
        reader->Released().Add(note("released"));
        reader->Released().Add([this](const SwipeInput& swipe) { last = swipe; });
        return reader;
    }

    TestApp app;
    Fingers fingers{app};
    SwipeInput last;
};

}  // namespace

TEST_F(InputReaderTest, TapsAreToldByTheirLengthAndByTheOneBefore) {
    Make<OneForAll>();
    fingers.Tap(Vector2{100, 100});
    EXPECT_EQ(TakeStory(), "pressed tapped released");
    fingers.Tap(Vector2{120, 110});
    EXPECT_EQ(TakeStory(), "pressed double-tapped released");
    fingers.Tap(Vector2{100, 100});
    EXPECT_EQ(TakeStory(), "pressed double-tapped released");
    fingers.Tap(Vector2{200, 100});  // on the thing beside it
    EXPECT_EQ(TakeStory(), "pressed tapped released");
    app.Run(0.4);
    fingers.Tap(Vector2{100, 100});
    EXPECT_EQ(TakeStory(), "pressed tapped released");
    fingers.Hold(Vector2{100, 100}, 0.4);
    EXPECT_EQ(TakeStory(), "pressed released");
    fingers.Hold(Vector2{100, 100}, 0.7);
    EXPECT_EQ(TakeStory(), "pressed slow released");
}

TEST_F(InputReaderTest, AStrokeOutAndBackIsASwipeOnlyWhileItIsStraight) {
    const Ref<OneForAll> reader = Make<OneForAll>();
    int moves = 0;
    std::vector<int> dragged, swiping;
    reader->Dragged().Add([&](const SwipeInput&) { dragged.push_back(moves); });
    reader->PotentiallySwiped().Add([&](const SwipeInput&) { swiping.push_back(moves); });

    fingers.Press(Vector2{100, 100});
    app.Step(0.01);
    for (moves = 1; moves <= 35; ++moves) {
        fingers.Move(Vector2{float(moves <= 20 ? 100 + moves : 140 - moves), 100});
        app.Step(0.01);
    }
    TakeStory();
    fingers.Lift();
    app.Step();
    EXPECT_EQ(TakeStory(), "released");
    EXPECT_EQ(dragged.front(), 10);
    EXPECT_EQ(dragged.size(), 26u);
    EXPECT_EQ(swiping.front(), 10);
    EXPECT_EQ(swiping.back(), 25);
    EXPECT_NEAR(last.SwipeSameness, 5.0f / 35, 1e-5f);
    EXPECT_EQ(last.TravelDistance, 35);
    EXPECT_EQ(last.AveragePositionChange, Vector2(-1, 0));
}

TEST_F(InputReaderTest, AShortStrokeIsASwipeAndATapForTheActivity) {
    Make<OneForTheActivity>();
    fingers.Drag(Vector2{100, 100}, Vector2{120, 100}, 2);
    EXPECT_EQ(TakeStory(), "pressed swiping dragged swiped tapped released");
    EXPECT_EQ(last.StartPosition, Vector2(100, 100));
    EXPECT_EQ(last.EndPosition, Vector2(120, 100));
    EXPECT_EQ(last.SwipeDirection, Vector2(1, 0));
    EXPECT_NEAR(last.SwipeVelocity * last.SwipeDuration, 20, 1e-3);
}

TEST_F(InputReaderTest, AContactThatIsCutOffEndsWhereItWas) {
    const Ref<OneForTheActivity> reader = Make<OneForTheActivity>();
    const auto dragHalfway = [&] {
        fingers.Press(Vector2{100, 100});
        app.Step();
        fingers.Move(Vector2{400, 100});
        app.Step();
        TakeStory();
    };
    dragHalfway();
    reader->SetEnabled(false);
    EXPECT_EQ(TakeStory(), "swiped released");
    EXPECT_EQ(last.EndPosition, Vector2(400, 100));
    fingers.Lift();
    app.Step();
    EXPECT_EQ(TakeStory(), "");

    reader->SetEnabled(true);
    dragHalfway();
    fingers.LoseFocus();
    app.Step();
    EXPECT_EQ(TakeStory(), "swiped released");
    EXPECT_EQ(last.EndPosition, Vector2(400, 100));
    fingers.GainFocus();
    fingers.Tap(Vector2{5, 5});
    EXPECT_EQ(TakeStory(), "pressed tapped released");
}

TEST_F(InputReaderTest, AListenerMaySwitchItOffWithinTheTouch) {
    const Ref<OneForTheActivity> reader = Make<OneForTheActivity>();
    Subscription once = reader->Pressed().Add([&](const SwipeInput&) { reader->EnableInput(false); });
    fingers.Tap(Vector2{100, 100});
    EXPECT_EQ(TakeStory(), "pressed tapped released");
    once.End();
    app.Run(1);
    reader->EnableInput(true);
    fingers.Tap(Vector2{100, 100});
    EXPECT_EQ(TakeStory(), "pressed tapped released");
}

TEST_F(InputReaderTest, AThumbThatRestsAndTremblesIsNoDragAndKeepsNobodyFromPlaying) {
    Make<OneForAll>();
    const auto after = [&](const auto& deed) {
        deed();
        app.Step();
        return TakeStory();
    };
    EXPECT_EQ(after([&] { fingers.Press(Vector2{5, 5}, 1); }), "pressed");
    for (int i = 0; i < 50; ++i)
        EXPECT_EQ(after([&] { fingers.Move(Vector2{5.0f + float(i % 2), 5}, 1); }), "");
    EXPECT_EQ(after([&] { fingers.Press(Vector2{500, 100}, 2); }), "pressed");
    EXPECT_EQ(after([&] { fingers.Move(Vector2{550, 100}, 2); }), "swiping dragged");
    EXPECT_EQ(after([&] { fingers.Lift(1); }), "slow released");
    EXPECT_EQ(after([&] { fingers.Lift(2); }), "swiped released");
}

TEST_F(InputReaderTest, KnowsWhetherAPressWasOnTheUiBeforeItTells) {
    app.Put("page.scene", R"({"objects": [{"name": "Canvas", "rect": {}, "components": [{"$type": "Canvas"}],
        "children": [{"name": "Patch", "rect": {"size": [100, 100]}, "components": [{"$type": "Image"}]},
                     {"name": "Figures", "rect": {}, "components": [{"$type": "Label", "touchable": false}]}]},
        {"name": "Reader", "components": [{"$type": "Fenn.Input.InputReader", "label": "Figures",
                                           "maxTapDuration": 0.1}]}]})");
    app.Open("page");
    const Ref<OneForAll> reader = app.Find("Reader")->Find<OneForAll>();
    std::string seen;
    reader->Pressed().Add([&](const SwipeInput&) { seen += reader->UIPressed() ? "ui " : "world "; });
    reader->BackPressed().Add([&] { seen += "back "; });
    fingers.Tap("Patch");
    EXPECT_TRUE(reader->UIPressed());
    fingers.Tap(Vector2{20, 20});
    fingers.PressEscape();
    app.Step();
    EXPECT_EQ(seen, "ui world back ");

    const std::string figures = app.Find("Figures")->Find<Label>()->Text();
    EXPECT_EQ(std::ranges::count(figures, '\n'), 10);
    EXPECT_TRUE(figures.starts_with("ID: 1\nStart Position: (20.00, 20.00)\n")) << figures;
}
