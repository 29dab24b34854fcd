/*
 * Checks what a pointer reader tells its listeners, and what the touch and key state of a frame
 * says about the same input. The fingers send raw input, a step of the app lets one frame take it
 * in, and each sample heard is added as text to a story that is compared word for word. Since the
 * story keeps growing until it is taken, a test has to empty it before it looks at the next frame
 * alone.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "platform/base/Errors.h"
#include "platform/pointer/Keys.h"
#include "platform/pointer/Pointer.h"
#include "support/Fingers.h"
#include "support/Printers.h"

namespace {

struct PointerTest : testing::Test {
    PointerTest() {
        Listen(reader, story);
        reader.SetEnabled(true);
    }
    // Turns each sample into a short text, such as "touch1 on 100,100; " for a finger that is
    // down. The listener keeps a reference to the story, so the story must still exist whenever
    // the reader speaks.
    static void Listen(PointerReader& reader, std::string& story) {
        reader.Sampled().Add([&story](const PointerSample& sample) {
            const char* const device = sample.device == PointerDevice::Mouse ? "mouse" : "touch";
            story += fmt::format("{}{} {} {:.0f},{:.0f}; ", device, sample.id,
                                 sample.hasContact ? "on" : "off", sample.position.x, sample.position.y);
        });
    }
    // The exchange leaves an empty story behind, so the next comparison sees only what was told
    // since.
    std::string Take() { return std::exchange(story, {}); }
    std::string AfterStep() {
        app.Step();
        return Take();
    }

    TestApp app;
    Fingers fingers{app};
    PointerReader reader;
    std::string story;
};

}  // namespace

TEST_F(PointerTest, EveryPressIsToldAndMovesOnceAFrame) {
    fingers.MoveMouse(Vector2{10, 10});
    fingers.MoveMouse(Vector2{20, 30});
    EXPECT_EQ(AfterStep(), "mouse0 off 20,30; ");
    fingers.PressMouse(Vector2{20, 30});
    fingers.MoveMouse(Vector2{25, 30});
    fingers.MoveMouse(Vector2{30, 30});
    fingers.LiftMouse();
    fingers.PressMouse(Vector2{40, 799});
    // The press comes where the mouse already is, so no travel is told before it. The two moves to
    // 25 and 30 become one sample, which has to come out before the lift. The second press lies
    // elsewhere, so the way to 40,799 is told first, still without contact.
    EXPECT_EQ(AfterStep(),
              "mouse0 on 20,30; mouse0 on 30,30; mouse0 off 30,30; mouse0 off 40,799; mouse0 on 40,799; ");
    // The button is still held, but a frame without new input tells nothing.
    EXPECT_EQ(AfterStep(), "");
}

TEST_F(PointerTest, EveryFingerIsHeardByItself) {
    fingers.Press(Vector2{100, 100}, 7);
    fingers.Press(Vector2{500, 100}, 8);
    fingers.MoveMouse(Vector2{5, 5});
    fingers.Move(Vector2{510, 100}, 8);
    // The fingers 7 and 8 are told as touch1 and touch2, and the samples keep the order of the
    // input across mouse and touch.
    EXPECT_EQ(AfterStep(), "touch1 on 100,100; touch2 on 500,100; mouse0 off 5,5; touch2 on 510,100; ");
    fingers.Lift(7);
    fingers.Press(Vector2{300, 300}, 9);
    // Finger 7 has given back the number 1, so finger 9 takes it over while touch2 is still down.
    EXPECT_EQ(AfterStep(), "touch1 off 100,100; touch1 on 300,300; ");
}

TEST_F(PointerTest, AReaderJoinsAndLeavesInMidContact) {
    PointerReader late;
    std::string heard;
    Listen(late, heard);
    fingers.Press(Vector2{100, 100});
    app.Step();
    EXPECT_EQ(heard, "");
    late.SetEnabled(true);
    // Switching on tells of a finger that is already down at once, without a step in between.
    EXPECT_EQ(std::exchange(heard, {}), "touch1 on 100,100; ");
    late.SetEnabled(false);
    // For the reader the contact ends here though the finger is still down, so the real lift
    // further on must not be heard a second time.
    EXPECT_EQ(std::exchange(heard, {}), "touch1 off 100,100; ");
    fingers.Lift();
    app.Step();
    EXPECT_EQ(heard, "");
}

TEST_F(PointerTest, NoFingerStaysDownWhenTheFocusGoes) {
    fingers.Press(Vector2{100, 100});
    fingers.Press(Vector2{400, 100}, 2);
    fingers.PressKey("Space");
    app.Step();
    Take();
    fingers.Move(Vector2{120, 100});
    fingers.LoseFocus();
    // The waiting move is told before the contact ends. Each finger is let go where it was last:
    // the first at 120,100, the second at 400,100, where it never moved.
    EXPECT_EQ(AfterStep(), "touch1 on 120,100; touch1 off 120,100; touch2 off 400,100; ");
    for (const Touch& touch : The<Pointer>().Touches()) EXPECT_EQ(touch.phase, Touch::Phase::Ended);
    EXPECT_TRUE(The<Keys>().Get("Space").WentUp());
    // This lift comes after the contact has already ended, so it must add nothing to the story.
    fingers.Lift();
    EXPECT_EQ(AfterStep(), "");
    EXPECT_FALSE(The<Keys>().Any().IsHeld());
    EXPECT_TRUE(The<Pointer>().Touches().empty());
}

TEST_F(PointerTest, AHandThatOnlyRestsKeepsNobodyBusy) {
    fingers.Press(Vector2{600, 400});
    app.Run(0.2);
    EXPECT_TRUE(The<Keys>().Any().IsHeld());
    // These places lie at most two pixels from where the finger went down at 400, which does not
    // count as doing something. The move by 40 pixels afterwards does.
    for (const float trembling : {402, 399, 401}) {
        fingers.Move(Vector2{600, trembling});
        app.Run(0.1);
    }
    EXPECT_FALSE(The<Keys>().Any().IsHeld());
    fingers.Move(Vector2{640, 400});
    app.Step();
    EXPECT_TRUE(The<Keys>().Any().IsHeld());
}

TEST_F(PointerTest, AShortTapIsHeldInOneFrameAndReleasedInTheNext) {
    const Pointer& pointer = The<Pointer>();
    fingers.Press(Vector2{100, 100});
    fingers.Lift();
    fingers.Press(Vector2{200, 100});
    app.Step();
    // Three inputs wait, but the frame takes in only the first press. The lift is left for the
    // second frame, the other press for the third, and in the fourth that finger rests. Without
    // this assertion an empty list would be read out of bounds below.
    ASSERT_EQ(pointer.Touches().size(), 1u);
    EXPECT_EQ(pointer.Touches()[0].phase, Touch::Phase::Began);
    EXPECT_EQ(pointer.Touches()[0].position, Vector2(100, 100));
    EXPECT_TRUE(The<Keys>().Any().WentDown());
    // A touch counts for any key, but not as the left mouse button.
    EXPECT_FALSE(pointer.MouseButton(0).IsHeld());
    app.Step();
    EXPECT_EQ(pointer.Touches()[0].phase, Touch::Phase::Ended);
    app.Step();
    EXPECT_EQ(pointer.Touches()[0].phase, Touch::Phase::Began);
    EXPECT_EQ(pointer.Touches()[0].position, Vector2(200, 100));
    app.Step();
    EXPECT_EQ(pointer.Touches()[0].phase, Touch::Phase::Resting);
}

TEST_F(PointerTest, KeysAndButtonsByName) {
    int back = 0;
    reader.BackPressed().Add([&] { ++back; });
    fingers.PressMouse(Vector2{100, 100}, 1);
    fingers.PressEscape();
    app.Step();
    EXPECT_EQ(back, 1);
    EXPECT_TRUE(The<Keys>().Get("Mouse1").WentDown());
    EXPECT_FALSE(The<Keys>().Get("Mouse0").IsHeld());
    EXPECT_TRUE(The<Keys>().Get("Escape").IsHeld());
    app.Step();
    // The test sends no release of its own, yet the key is held for one frame and up in the next,
    // like a short tap.
    EXPECT_TRUE(The<Keys>().Get("Escape").WentUp());
    // An unknown name throws instead of passing for a key that is not held, so a slip in spelling
    // shows up at once.
    EXPECT_THROW(The<Keys>().Get("Mouse9"), ArgumentError);
    EXPECT_THROW(The<Keys>().Get("Spacebarr"), ArgumentError);
}
