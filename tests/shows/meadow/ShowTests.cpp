/*
 * Plays the packed show with fingers and ears and checks places, sounds and windows at chosen
 * moments. The fixture loads the scene and lets it settle before each test. A test then touches
 * something, lets time pass with app.Step or Wait, and asks where things are or what is heard. The
 * lengths of the waits are part of each check: another length can move it past the end of a sound
 * or a glide.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/base/Maths.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/sound/AudioSource.h"
#include "support/Ears.h"
#include "support/Fingers.h"
#include "support/Pictures.h"
#include "support/Printers.h"

using testing::Contains;
using testing::Not;

namespace {

// The show as a child plays it, with the packed content.
struct ShowTest : testing::Test {
    ShowTest() {
        app.UseOwnContent();
        const auto loading = The<KeyedAssets>().LoadScene("show");
        app.RunUntil([&] { return loading.IsDone(); });
        Wait(1.2);  // by then everybody listens
    }

    // In longer frames, as each of them is drawn.
    void Wait(double seconds) {
        // Time passes in whole frames: Wait(0.25) takes three steps, 0.3 seconds in all, and
        // rounding in the subtraction can add one more.
        for (; seconds > 0; seconds -= 0.1) app.Step(0.1);
    }
    void Save(const std::string& name) { Picture::OfScreen().Save(name); }
    static Spot InMeadow(float x, float y) { return Spot::InWorld({x, y, 0}); }
    float CameraX() { return Camera::Main()->Place().Position().x; }
    Vector2 PlaceOfPicture() { return app.Find("Meadow Picture")->Place().Position().XY(); }

    bool IsPlaying(const std::string& clip) {
        const auto loading = The<KeyedAssets>().Load<AudioClip>(clip);
        app.RunUntil([&] { return loading.IsDone(); });
        // Clips are compared by pointer, so a source counts just when it plays this very object.
        // The pointer is taken before Release gives up the handle.
        const std::shared_ptr<AudioClip> wanted = loading.Result();
        loading.Release();
        return std::ranges::any_of(app.World().FindAll<AudioSource>(), [&](const auto& source) {
            return source->IsPlaying() && source->Clip() == wanted;
        });
    }

    // Carries the picture of a slot upwards to a place, and holds it there.
    void PullOut(Vector2 slot, const Spot& to) {
        // Found once before the press, so the target stays one point of the screen whatever moves
        // afterwards.
        const Vector2 end = to.Find();
        fingers.Press(slot);
        app.Step();
        // Ten moves, with x going by the square of the share: halfway up, the finger has gone a
        // quarter of the way sideways. The picture so leaves the strip upwards first.
        for (float share = 0.1f; share < 1.05f; share += 0.1f) {
            fingers.Move(Vector2{Lerp(slot.x, end.x, share * share), Lerp(slot.y, end.y, share)});
            app.Step();
        }
    }

    // The app must stay above fingers and ears, which are built from it in this order.
    TestApp app;
    Fingers fingers{app};
    Ears ears{app};
    const Vector2 duck = {382, 110};
};

}  // namespace

TEST_F(ShowTest, APictureIsPulledOutAndHopsWithTheMusic) {
    Save("1 begin");
    fingers.Tap(duck);
    app.Step();
    app.Step();
    Save("2 marked");

    // Two pages there and two back, so that the duck is at its old place for the pull below.
    for (int i = 0; i < 2; ++i) {
        fingers.Tap("Tray/Right");
        Wait(0.5);
    }
    Save("3 other pictures");
    for (int i = 0; i < 2; ++i) {
        fingers.Tap("Tray/Left");
        Wait(0.5);
    }

    PullOut(duck, InMeadow(0.6f, 0.8f));
    Save("4 in the hand");
    EXPECT_NEAR(Distance(PlaceOfPicture(), {0.6f, 0.8f}), 0, 0.01f);
    fingers.Lift();
    Wait(0.6);
    // Pulling a picture out must not pan the meadow.
    EXPECT_EQ(CameraX(), 0);

    float highest = 0;
    // At most 66 frames, 3.3 seconds, for a hop from 0.8 to at least 1.2; the loop ends at the
    // first frame that gets there.
    for (int frame = 0; frame < 66 && highest < 1.2f; ++frame) {
        app.Step(0.05);
        highest = std::max(highest, PlaceOfPicture().y);
    }
    // The range is 1.19 to 1.41, so it fails both without a hop and when one frame leaps far too
    // high.
    EXPECT_NEAR(highest, 1.3f, 0.11f);

    fingers.Drag(InMeadow(0.6f, 0.8f), duck);
    Wait(0.4);
    EXPECT_FALSE(app.Find("Meadow Picture"));
}

TEST_F(ShowTest, TheMeadowPansAndAFlingStopsAtItsEnd) {
    fingers.Drag(InMeadow(0, 3), InMeadow(-2, 3));
    Wait(0.2);
    EXPECT_NEAR(CameraX(), 2, 1);
    const Vector2 left = {200, 700}, right = {900, 700};
    fingers.Fling(right, left);
    // Right after the fling the meadow is still gliding; the end at 12 is reached during the next
    // second.
    EXPECT_LT(CameraX(), 8);
    Wait(1);
    EXPECT_EQ(CameraX(), 12);
    Save("1 right end");
    // From 12 to -12 is twice the way from the middle, hence two flings.
    for (int i = 0; i < 2; ++i) {
        fingers.Fling(left, right);
        Wait(1);
    }
    EXPECT_EQ(CameraX(), -12);
    Save("2 left end");

    // The camera stands at -12, so this stroke starts in the middle of the view. The meadow cannot
    // follow it any further, but the bells must sound.
    fingers.Drag(InMeadow(-12, 0.4f), InMeadow(-8, 0.4f));
    Wait(0.2);
    EXPECT_THAT(ears.Playing(), Contains("praise (SFX)"));
    EXPECT_EQ(CameraX(), -12);
    Save("3 stroked bells");
}

TEST_F(ShowTest, ThingsAnswerAtOnceUnlessSomethingLiesOverThem) {
    const Spot cap = InMeadow(-1.6f, 0.2f);
    fingers.Tap(cap);
    // The first boing has to be over by now, or the check after the second tap could hear the old
    // one.
    Wait(1.5);
    EXPECT_THAT(ears.Playing(), Not(Contains("boing (SFX)")));
    fingers.Tap(cap);
    EXPECT_THAT(ears.Playing(), Contains("boing (SFX)"));
    Wait(0.1);
    Save("1 boing");

    fingers.Fling(InMeadow(5.4f, 1), InMeadow(7.4f, 1.2f));
    Wait(0.2);
    EXPECT_THAT(ears.Playing(), Contains("swoosh (SFX)"));
    Save("2 swoosh");

    Wait(1);
    // The duck now lies over the cap and has to catch the tap in its place.
    PullOut(duck, cap);
    fingers.Lift();
    Wait(0.4);
    fingers.Tap(cap);
    Wait(0.1);
    EXPECT_THAT(ears.Playing(), Not(Contains("boing (SFX)")));
}

TEST_F(ShowTest, WindowsLieOverEachOtherAndSwitchesSilence) {
    fingers.Tap("Ears Button");
    Wait(0.1);
    Save("1 fading in");
    Wait(0.5);
    // Shows that something is heard before the switches, without which the silence at the end
    // would prove nothing.
    EXPECT_GT(ears.Loudness(5), 0.001f);
    fingers.Tap("Music Switch");
    fingers.Tap("Frog Switch");
    fingers.Tap("Panel/Gift");
    Wait(0.6);
    Save("2 gift");
    // Each Escape closes the uppermost window: first the gift, then the ears below it.
    fingers.PressEscape();
    Wait(0.4);
    EXPECT_FALSE(app.Find("Gift Window")->IsActive());
    Save("3 ears");
    fingers.PressEscape();
    Wait(0.4);
    EXPECT_FALSE(app.Find("Ears")->IsActive());

    fingers.Tap("Frog Body");
    Wait(0.2);
    EXPECT_THAT(ears.Playing(), Contains("hello (VO)"));
    // The voice still counts as playing; the switch takes its loudness, not the clip.
    EXPECT_EQ(ears.Loudness(), 0);
}

TEST_F(ShowTest, BothFriendsSpeakTheLanguageOfTheFlag) {
    for (const char* language : {"en", "de"}) {
        for (const char* friendName : {"Bird", "Frog Body"}) {
            fingers.Tap(friendName);
            Wait(0.1);
            EXPECT_TRUE(IsPlaying(fmt::format("voices/{}/hello", language))) << friendName;
            Wait(0.8);
        }
        // Tapped at the end of each pass, so "en" is expected before any tap and "de" after one.
        fingers.Tap("Flag");
        Wait(0.4);
    }
    fingers.PressKey("F1");
    Wait(0.1);
    fingers.LiftKey("F1");
    // The invitation must still be missing about 4.8 seconds after the key is lifted, and be heard
    // by about 5.4.
    Wait(4.8);
    Save("1 figures of the last gesture");
    EXPECT_THAT(ears.Playing(), Not(Contains("lets-play (VO)")));
    Wait(0.6);
    EXPECT_THAT(ears.Playing(), Contains("lets-play (VO)"));
}
