#include "platform/sound/Sound.h"
#include "support/RealApp.h"

namespace {

struct SoundboardJourneyTest : testing::Test, RealApp {};

}  // namespace

TEST_F(SoundboardJourneyTest, TheTrainGoesWhistlesAndStops) {
    WaitForMenu();
    Play("train_cab");
    app.Run(4);
    Save("waits");
    fingers.Tap("Key");
    app.Run(2);
    Save("goes");
    fingers.Tap("Wipers");
    app.Run(0.5);  // or it would be a double tap
    fingers.Tap("Whistle");
    app.Run(0.5);
    Save("whistles");
    fingers.Drag(Spot::InWorld({-0.2f, -2.25f, 0}), Spot::InWorld({-0.2f, -4.2f, 0}), 20);
    fingers.Tap("Lamp");
    app.Run(1.5);
    fingers.Drag(Spot::InWorld({2.5f, -2.35f, 0}), Spot::InWorld({3.55f, -3.45f, 0}), 12);
    Save("goes-back");
    fingers.Tap("Brake");
    app.Run(1.5);
    Save("stands");
    Leave();
    app.RunUntil([this] { return !Records("soundboard_end").empty(); });
    const Json record = Records("soundboard_end").at(0);
    EXPECT_EQ(record["sounds_played"], 6);
    EXPECT_EQ(record["theme"], "train");
}

TEST_F(SoundboardJourneyTest, OneHandStaysOnTheWheelAndTheOtherWhistles) {
    WaitForMenu();
    Play("train_cab");
    fingers.Press(Spot::InWorld({2.5f, -2.35f, 0}));
    app.Step();
    fingers.Move(Spot::InWorld({3.55f, -3.25f, 0}));
    app.Run(0.5);
    fingers.Press("Whistle", 2);
    app.Step();
    fingers.Lift(2);
    app.Step();
    EXPECT_EQ(std::ranges::count(ears.Playing(), "toot (SFX)"), 1);
}

TEST_F(SoundboardJourneyTest, TheBandPlaysAndTheFriendsDance) {
    WaitForMenu();
    Play("zuzirudizoruri_stage");
    app.Run(4);
    Save("stage");
    fingers.Tap("Drum");
    app.Run(0.7);
    fingers.Tap("Trumpet");
    app.Run(0.7);
    Save("dances");
    fingers.Tap(Spot::InWorld({1.7f, -0.6f, 0}));
    app.Run(0.6);
    Save("mira-speaks");
    const auto band = [] {
        for (const Ref<AudioSource>& source : The<Sound>().Playing())
            if (source->Clip()->Name().ends_with("drum")) return source->Group()->Gain();
        return 0.0f;
    };
    EXPECT_LT(band(), 0.5f);
    app.Run(8);
    EXPECT_EQ(band(), 1);
    LeaveByKey();
    app.RunUntil([this] { return !Records("soundboard_end").empty(); });
    EXPECT_EQ(Records("soundboard_end").at(0)["sounds_played"], 2);
}
