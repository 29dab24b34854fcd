#include <random>

#include <gtest/gtest.h>

#include "platform/drawing/Screen.h"
#include "support/Catalogue.h"
#include "support/Outcome.h"

namespace {

// Two small hands on everything at once: short and long touches, now here, now there, some of them twice, and
// all of them tremble. Only the exit button at the upper left is left alone.
class WildHands {
public:
    explicit WildHands(Fingers& fingers) : fingers(&fingers) {}

    void Step() {
        for (int finger : {1, 2}) {
            Touch& touch = touches[finger];
            if (touch.frames-- <= 0) {
                if (std::exchange(touch.isDown, !touch.isDown))
                    fingers->Lift(finger);
                else
                    fingers->Press(touch.place = Whole(0, 3) ? Anywhere() : touch.place, finger);
                touch.frames = Whole(1, touch.isDown ? 40 : 20);
                touch.goal = Whole(0, 2) ? Anywhere() : touch.place;
            } else if (touch.isDown) {
                touch.place += (touch.goal - touch.place) * 0.1f;
                fingers->Move(Trembling(touch.place), finger);
            }
        }
    }

    void Rest() {
        for (auto& [finger, touch] : touches)
            if (std::exchange(touch.isDown, false)) fingers->Lift(finger);
    }

private:
    struct Touch {
        bool isDown = false;
        int frames = 0;  // until it changes
        Vector2 place, goal;
    };

    Vector2 Trembling(Vector2 place) { return place + Vector2(float(Whole(-1, 1)), float(Whole(-1, 1))); }
    int Whole(int least, int most) { return std::uniform_int_distribution(least, most)(chance); }
    Vector2 Anywhere() {
        const Vector2Int size = The<Screen>().Size();
        const Vector2 place(Whole(0, size.x - 1), Whole(0, size.y - 1));
        return place.x < size.x * 0.15f && place.y > size.y * 0.8f ? Anywhere() : place;
    }

    Fingers* fingers;
    std::mt19937 chance{4};
    std::map<int, Touch> touches;
};

struct WildHandsTest : testing::Test, Catalogue {};

}  // namespace

TEST_F(WildHandsTest, NoActivityMindsThem) {
    for (const auto& activity : All()) {
        SCOPED_TRACE(activity->Identificator());
        const size_t objects = CountObjects();
        const auto playing = OutcomeOf(app, Manager().StartActivity(activity, {}));
        WildHands hands(fingers);
        for (int frame = 0; frame < 10 * 60; ++frame) {
            hands.Step();
            app.Step();
            // What is painted only where something has changed looks as if all had been painted.
            if (frame % 150 < 2) EXPECT_EQ(Picture::OfScreen().CountDifferences(Picture::OfScreenAnew()), 0);
        }
        EXPECT_FALSE(playing->Result()) << "It ended by itself.";
        Save("wild-" + activity->Identificator());
        Manager().StopCurrentActivity();
        hands.Rest();
        app.Run(0.5);
        EXPECT_EQ(CountObjects(), objects);
    }
}
