/*
 * Plays the delivered sled hill round by round: pieces are chosen from a board for three spots,
 * then a sled is pushed or tapped and rides to the end. Most tests call Play first and BuildTrack
 * next, and only then touch the sled; the helpers read the scene anew at each call, because board,
 * pieces and sled change during play. A round is over when the inherited count of rounds goes up.
 * One test switches the game manager off and lays the tracks by hand.
 */
#include "activities/DeliveredActivity.h"
#include "activities/sled_hill/TobogganGameManager.h"
#include "support/Ears.h"

using namespace Varrow::Tindle::Toboggan;
using testing::Contains;
using testing::Each;
using testing::Not;
using testing::UnorderedElementsAre;

namespace {

// The sled hill as it is delivered, but without its words.
struct SledHillTest : testing::Test, DeliveredActivity {
    // The settings are appended behind the last entry, so whatever is passed must begin with a
    // comma.
    void Play(const std::string& settings = {}) {
        stage = Open(
            "activities/holiday_sled/activity",
            R"("TobogganGameAudioManager.introVO": [], "TobogganGameAudioManager.promptSlopeSelectionVO": [],
                        "TobogganGameAudioManager.tobogganRunCompletedVO": [],
                        "TobogganGameAudioManager.inactivityVO": [])" +
                settings);
    }

    // Finds a sled that is active now, so after a round it may be another one; keep the reference
    // if the old sled still matters.
    Ref<Toboggan> Sled() { return app.World().Find<Toboggan>(); }
    float SledX() { return Sled()->Place().Position().x; }
    Ref<Body> SledBody() { return Sled()->Object().Find<Body>(); }
    Ref<SlopeManager> Track() { return app.Find("Track")->Find<SlopeManager>(); }
    bool CanChoose() {
        // Compared exactly on purpose: camera and board must have finished gliding, since touches
        // before that are ignored.
        const bool isAtHome = Camera::Main()->Place().Position().XY() == Vector2(-0.45f, 0.55f);
        return isAtHome && app.Find("Board") && app.Find("Board")->Place().LocalPosition().y == 3.3f;
    }
    static Spot At(float x, float y) { return Spot::InWorld({x, y, 0}); }

    std::vector<std::string> Choices() {
        // In the order of the board, so index 0 belongs to "Choice 1".
        std::vector<std::string> names;
        for (const auto& choice : app.Find("Board")->FindAllBelow<SlopeItem>())
            names.push_back(choice->SlopeTemplate->Root().Name());
        return names;
    }
    // Names of the pieces on the hill.
    std::vector<std::string> Pieces() {
        std::vector<std::string> names;
        // The hill itself carries the Floor tag too, and pieces already being destroyed may still
        // be among the children; neither counts.
        for (const auto& object : stage->Children())
            if (object->Tag() == "Floor" && object->Name() != "Hill" && !object->IsGoing())
                names.push_back(object->Name());
        return names;
    }

    // Fills the three spots with whatever the second choice offers, waiting for the board before
    // each tap. The track switches itself off after the last piece, and only then does the sled
    // react to touch.
    void BuildTrack() {
        for (int spot = 0; spot < 3; ++spot) {
            app.RunUntil([&] { return CanChoose(); });
            fingers.Tap("Choice 2");
            app.Run(0.3);
        }
        app.RunUntil([&] { return !Track()->IsEnabled(); });
    }

    Ref<SceneObject> stage;
    Ears ears{app};
};

}  // namespace

TEST_F(SledHillTest, AWeakPushIsEnoughForAnyPieceOnAnySpot) {
    // Without the manager nothing else builds tracks or launches sleds while the test does so
    // itself.
    Play(R"(, "TobogganGameManager.enabled": false)");
    const Ref<SceneObject> sled = stage->FindChild("Wooden Sled's Home/Wooden Sled");
    // Five kinds on three spots make 15 tracks, each with Flat on the two other spots.
    for (const std::string odd : {"Flat", "Bump", "DoubleBump", "Ledge", "Ramp"})
        for (int spot = 1; spot <= 3; ++spot) {
            SCOPED_TRACE(fmt::format("{} on spot {}", odd, spot));
            std::vector<Ref<SceneObject>> pieces;
            for (int i = 1; i <= 3; ++i)
                pieces.push_back(app.World().Copy(
                    Root("activities/holiday_sled/pieces/" + (i == spot ? odd : "Flat")),
                    {.position = stage->FindChild(fmt::format("Spot {}", i))->Place().Position()}));
            sled->SetActive(true);
            // The sled settles on the track first, so that the push is not spent on its landing.
            app.Run(0.3);
            SledBody()->SetVelocity({0.7f, 0});
            app.RunUntil([&] { return Sled()->PassedStartPoint(); });
            bool hasArrived = false;
            Sled()->OnPassedFinishingPoint().Add(sled.Get(), [&] { hasArrived = true; });
            double seconds = 0;
            // Time is counted by hand, so that a stuck sled ends the loop after 10 seconds and the
            // message can tell where it stopped.
            for (; !hasArrived && seconds < 10; seconds += TestApp::frame) app.Step();
            EXPECT_TRUE(hasArrived) << "It is at " << SledX();
            RecordProperty(fmt::format("{}{}", odd, spot), fmt::format("{:.1f} s", seconds));
            sled->SetActive(false);
            for (const auto& piece : pieces) piece->Destroy();
            // This step lets the destroyed pieces leave before the next ones are laid in the same
            // places.
            app.Step();
        }
}

TEST_F(SledHillTest, EachSpotOffersOneFlatPieceAmongOthersAndTheFirstNoRamp) {
    Play();
    app.RunUntil([&] { return CanChoose(); });
    std::set<size_t> places;
    // Switching the track off and on deals new choices. No piece is placed in between, so every
    // deal is for the first spot. If the three places are equally likely, 40 deals miss one of
    // them about three times in ten million.
    for (int i = 0; i < 40; ++i) {
        Track()->SetEnabled(false);
        Track()->SetEnabled(true);
        const auto choices = Choices();
        EXPECT_EQ(std::ranges::count(choices, "Flat"), 1);
        EXPECT_THAT(choices, Not(Contains("Ramp")));
        places.insert(size_t(std::ranges::find(choices, "Flat") - choices.begin()));
    }
    EXPECT_THAT(places, UnorderedElementsAre(0, 1, 2));
}

TEST_F(SledHillTest, APieceGoesBackToTheBoardOrToTheGlowingSpot) {
    Play();
    app.RunUntil([&] { return CanChoose(); });
    const auto choices = Choices();
    const Vector3 home = app.Find("Choice 1")->Place().Position();
    fingers.Drag("Choice 1", At(2, 4));
    // Dropped far from the spot, the piece is still gliding home right after the drag, which is
    // the moment needed for taking another.
    EXPECT_NE(app.Find("Choice 1")->Place().Position(), home);
    // Whoever takes another one while the first glides back places that one.
    fingers.Drag("Choice 3", At(-6, -4));
    EXPECT_THAT(Pieces(), testing::ElementsAre(choices[2]));
    EXPECT_EQ(app.Find(choices[2])->Place().Position(), app.Find("Spot 1")->Place().Position());

    // Until the board is back, touches do nothing.
    fingers.Tap("Choice 2");
    app.RunUntil([&] { return CanChoose(); });
    // Still one piece: the tap made while the board was away has placed nothing.
    EXPECT_EQ(Pieces().size(), 1u);
    EXPECT_TRUE(app.Find("Choice 3"));
}

TEST_F(SledHillTest, ASledIsPushedOrTappedOnceItsTrackStands) {
    Play();
    app.RunUntil([&] { return CanChoose(); });
    const float home = SledX();
    // The sled must not react to a tap before its track is built.
    fingers.Tap(At(home, 1.7f));
    app.Run(0.3);
    EXPECT_NEAR(SledX(), home, 0.01f);
    BuildTrack();
    // This tap misses the sled by 2 units and must not launch it, or the drag that follows would
    // find it gone.
    fingers.Tap(At(home + 2, 1.7f));
    fingers.Drag(At(home, 1.7f), At(-30, 1), 60);
    // The finger goes on to -30, but the sled is held at the edge.
    EXPECT_NEAR(SledX(), -9, 0.5f);  // the left edge
    fingers.Drag(At(SledX() + 0.4f, 1.2f), At(-2, 1.2f), 12);
    EXPECT_GT(SledBody()->Velocity().x, 3);
    app.RunUntil([&] { return rounds == 1; });

    BuildTrack();
    // The last argument sets how slowly the finger moves: 2 here, against 12 for the push in the
    // first round.
    fingers.Drag(At(home, 1.7f), At(-2, 1.2f), 2);
    EXPECT_GT(SledBody()->Velocity().x, 3) << "A quick flick counts as much as a slow push.";
    app.RunUntil([&] { return rounds == 2; });
    EXPECT_THAT(mailbox->letters, Each(R"(physics_end {"theme":"holiday"})"));
    EXPECT_EQ(mailbox->letters.size(), 2u);
}

TEST_F(SledHillTest, TheShortestPushSendsItOff) {
    Play();
    BuildTrack();
    const float home = SledX();
    // A push of only 0.4 units, drawn out as slowly as the drag to the edge above, must still be
    // enough.
    fingers.Drag(At(home, 1.7f), At(home + 0.4f, 1.7f), 60);
    app.RunUntil([&] { return Sled()->PassedStartPoint(); }, 4);
}

TEST_F(SledHillTest, ALaunchedSledThatStopsShortCanBePushedAgainOrSetsOffAnew) {
    Play(R"(, "TobogganGameManager.autoLaunchSledTime": 2)");
    BuildTrack();
    const float home = SledX();
    fingers.Tap(At(home, 1.7f));
    // Taking away the speed right after the tap stands for a sled that gets stuck at the start.
    SledBody()->SetVelocity({});
    app.Run(0.1);
    EXPECT_FALSE(Sled()->Interacting());
    EXPECT_NEAR(SledX(), home, 0.2f);
    // Together with the 0.1 above this makes 1.6 seconds, less than the 2 of the automatic launch,
    // so the sled must still be waiting. After that it rides without another touch.
    app.Run(1.5);
    EXPECT_NEAR(SledX(), home, 0.2f);
    app.RunUntil([&] { return rounds == 1; });
}

TEST_F(SledHillTest, WhatWasSaidToAQuickChildDoesNotMoveTheNextSled) {
    Play(
        R"(, "TobogganGameManager.autoLaunchSledTime": 1, "TobogganGameManager.sledInteractionTimeOutPrompt": 1,
              "TobogganGameAudioManager.tobogganInteractVO": [{"table": "BeachPuzzleVoice", "entry": "praise-1"}])");
    BuildTrack();
    // The fling comes before the prompt's one second is over. A prompt or launch left waiting from
    // this round would show up in the next, where no track is built and the sled has to stay still
    // and silent for 8 seconds.
    fingers.Fling(At(SledX(), 1.7f), At(0, 2));
    app.RunUntil([&] { return rounds == 1; });
    app.RunUntil([&] { return CanChoose(); });
    const float home = SledX();
    for (int i = 0; i < 8; ++i) {
        app.Run(1);
        EXPECT_THAT(ears.Playing(), Not(Contains("praise-1 (VO)")));
    }
    EXPECT_NEAR(SledX(), home, 0.01f);
}

TEST_F(SledHillTest, RoundsTakeAnotherSledEachTimeAndLeaveNothingBehind) {
    Play();
    std::vector<std::string> sleds;
    size_t objects = 0;
    for (int round = 1; round <= 10; ++round) {
        BuildTrack();
        sleds.push_back(Sled()->Name());
        fingers.Tap(At(SledX(), 1.7f));
        // Kept here because Sled() may already return the next one by the time this one
        // disappears.
        const Ref<Toboggan> sled = Sled();
        app.RunUntil([&] { return rounds == round; });
        app.RunUntil([&] { return !sled->Object().IsActive(); });
        // When the sled is switched off, the right edge of the screen has to lie left of x = 25.
        EXPECT_LT(Camera::Main()->ScreenToWorld({1280, 0}).x, 25) << "It vanished before the child's eyes.";
        app.RunUntil([&] { return CanChoose(); });
        // Objects are counted after the second round and again after the tenth, so eight further
        // rounds must add nothing. Things made once during the first rounds do not disturb the
        // comparison.
        if (round == 2) objects = app.World().CountObjects();
    }
    // Only neighbours are compared: a sled may return later, but not twice in a row.
    EXPECT_EQ(std::ranges::adjacent_find(sleds), sleds.end());
    EXPECT_EQ(app.World().CountObjects(), objects);
}

TEST_F(SledHillTest, WithFewPiecesAndOneSledPlayGoesOn) {
    // The message has to be announced before Play, which brings it about.
    app.Expect("has 3 buttons, but only 2 pieces");
    Play(
        R"(, "Track/SlopeManager.slopes": ["activities/holiday_sled/slopes/flat", "activities/holiday_sled/slopes/ledge"],
              "TobogganGameManager.toboggans": ["Tea Tray", "Tea Tray"])");
    // With the others switched off, Sled() can only find the Tea Tray. Both entries in the list
    // name it, so the second round has no other sled to change to and must go on with the same
    // one.
    for (const char* other : {"Wooden Sled", "Rubber Ring"}) app.Find(other)->SetActive(false);
    for (int round = 1; round <= 2; ++round) {
        app.RunUntil([&] { return CanChoose(); });
        EXPECT_THAT(Choices(), UnorderedElementsAre("Flat", "Ledge"));
        BuildTrack();
        fingers.Tap(At(SledX(), 1.7f));
        app.RunUntil([&] { return rounds == round; });
    }
}
