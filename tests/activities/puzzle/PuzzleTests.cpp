#include "activities/puzzle/NumberPuzzle.h"
#include "activities/puzzle/PuzzleManager.h"
#include "engines/OlderActivity.h"
#include "platform/physics/Colliders.h"
#include "support/Ears.h"
#include "support/Printers.h"

using namespace Fenn::PuzzleManager;
using testing::Contains;
using testing::ElementsAre;

namespace {

// An activity with a puzzle of two pieces, A and B, that lie below their slots.
struct PuzzleTest : testing::Test, OlderActivity {
    PuzzleTest() : OlderActivity(Content::Own) {
        app.Put("pair.template",
                Puzzle("pair", {Slot(1, -4, 2), Slot(2, 4, 2), Piece("A", 1, -4, -2), Piece("B", 2, 4, -2)}));
    }

    ~PuzzleTest() override {
        if (stage) Leave();
    }

    static std::string Piece(const std::string& name, int id, float x, float y,
                             const std::string& more = {}) {
        return fmt::format(R"({{"name": "{}", "position": [{}, {}]{}, "components": [
            {{"$type": "SpriteRenderer"}}, {{"$type": "CircleCollider", "radius": 0.7}},
            {{"$type": "PuzzlePiece", "puzzlePieceID": {}, "spriteRenderer": "."}}]}})",
                           name, x, y, more, id);
    }
    static std::string Slot(int id, float x, float y) {
        return fmt::format(R"({{"name": "Slot {0}", "position": [{1}, {2}], "components": [
            {{"$type": "PuzzleSlot", "puzzlePieceID": {0}}}], "children": [{{"name": "Filled"}}]}})",
                           id, x, y);
    }
    static std::string Puzzle(const std::string& name, const std::vector<std::string>& parts) {
        return fmt::format(R"({{"name": "{}", "components": [{{"$type": "Puzzle"}}], "children": [{}]}})",
                           name, fmt::join(parts, ", "));
    }

    // Ready to be played.
    void Play(const std::string& settings = R"("puzzles": ["pair"])", const std::string& voices = {}) {
        const std::string key = fmt::format("play{}", ++plays);
        app.Put(key + ".template", fmt::format(R"({{"name": "Play", "components": [
                {{"$type": "ObjectContext"}},
                {{"$type": "PuzzleManager", "theme": "BEACH", {},
                  "puzzlePayoff": {{"$type": "PuzzlePayoff", "payoffParticleSystem": "./Confetti"}},
                  "puzzleAudioManager": {{"$type": "PuzzleAudioManager", {}
                      "backgroundMusic": "audio/songs/beach", "lockedInSound": "audio/sounds/snap",
                      "returnedSound": "audio/sounds/boing", "puzzleCompleteSound": "audio/sounds/cheer"}}}}],
            "children": [{{"name": "Camera", "position": [0, 0, -10], "components": [{{"$type": "Camera"}}]}},
                {{"name": "Confetti", "components": [
                    {{"$type": "ParticleSystem", "playsAtOnce": false, "atEnd": "Stay"}}]}}]}})",
                                               settings, voices));
        stage = app.World().Copy(Root(key));
        OutcomeOf(app, stage->Find<PuzzleManager>()->AwakeActivity({}));
        app.Step();
    }
    void Leave() {
        stage->Destroy();
        app.Run(0.1);
    }

    Vector3 PlaceOf(const std::string& object) { return app.Find(object)->Place().Position(); }
    Ref<PuzzlePiece> Find(const std::string& piece) { return app.Find(piece)->Find<PuzzlePiece>(); }
    static Spot At(float x, float y) { return Spot::InWorld({x, y, 0}); }

    void Solve() {
        fingers.Drag("A", At(-4, 2));
        fingers.Drag("B", At(4, 2));
        app.Run(0.3);
    }
    static std::string Record(int attempts, int successes, const std::string& name = "pair") {
        return fmt::format(R"(puzzle_end {{"theme":"beach","name":"{}","attempts":{},"successes":{}}})", name,
                           attempts, successes);
    }

    int plays = 0;
    Ref<SceneObject> stage;
    Ears ears{app};
};

}  // namespace

TEST_F(PuzzleTest, APieceFollowsTheFingerAndLocksInOrFliesHome) {
    Play();
    fingers.Press("A");
    app.Step();
    fingers.Move(At(-1, 1));
    app.Step();
    EXPECT_EQ(PlaceOf("A"), Vector3(-1, 1, 0));
    fingers.Lift();
    app.Run(0.3);
    EXPECT_EQ(PlaceOf("A"), Vector3(-4, -2, 0));
    EXPECT_THAT(ears.Playing(), Contains("boing (SFX)"));
    EXPECT_FALSE(app.Find("Slot 1")->Children().front()->IsActive());

    fingers.Drag("A", At(-4.5f, 1.5f));
    EXPECT_TRUE(app.Find("Slot 1")->Children().front()->IsActive());
    EXPECT_TRUE(app.Find("A")->Find<SpriteRenderer>()->IsEnabled());
    app.Run(0.2);
    EXPECT_EQ(PlaceOf("A"), PlaceOf("Slot 1"));
    EXPECT_FALSE(app.Find("A")->Find<SpriteRenderer>()->IsEnabled());
    EXPECT_THAT(ears.Playing(), Contains("snap (SFX)"));

    Leave();
    EXPECT_THAT(mailbox->letters, ElementsAre(Record(2, 1)));
}

TEST_F(PuzzleTest, HowNearIsNearEnough) {
    Play();
    for (const auto& [y, isNear] : {std::pair(2.81f, false), {2.8f, true}}) {
        Find("A")->Dragged({-4, y});
        Find("A")->TappedToDrop({-4, y, 0});
        app.Run(0.5);
        EXPECT_EQ(Find("A")->IsLockedIn(), isNear) << y;
    }
}

TEST_F(PuzzleTest, ATapPicksUpAndTheNextOneSends) {
    app.Put("pair.template",
            Puzzle("pair", {Slot(1, -4, 2), Piece("A", 1, -4, -2, R"(, "scale": [-1, 1, 1])")}));
    Play();
    fingers.Tap("A");
    app.Run(0.2);
    Transform& place = app.Find("A")->Place();
    EXPECT_LT(place.LocalScale().x, -1.05f);
    EXPECT_GT(place.LocalScale().y, 1.05f);
    EXPECT_EQ(app.Find("A")->Find<SpriteRenderer>()->SortingOrder(), 1000);

    app.Run(0.2);
    fingers.Tap(At(0, 0));
    EXPECT_FALSE(Find("A")->Interactable());
    EXPECT_EQ(place.LocalScale(), Vector3(-1, 1, 1));
    app.Run(0.5);
    EXPECT_EQ(PlaceOf("A"), Vector3(-4, -2, 0));
    EXPECT_EQ(app.Find("A")->Find<SpriteRenderer>()->SortingOrder(), 0);

    // What was picked up by a tap follows a drag from anywhere.
    fingers.Tap("A");
    app.Run(0.4);
    fingers.Drag(At(2, -3), At(-4, 2));
    app.Run(0.2);
    EXPECT_TRUE(Find("A")->IsLockedIn());
}

TEST_F(PuzzleTest, ADragKeepsItsPieceWhateverLiesBelow) {
    app.Put("pair.template",
            Puzzle("pair", {Slot(1, -4, 2), Slot(2, 4, 2), Piece("B", 2, 0, -2), Piece("A", 1, 0, -2)}));
    Play();
    const std::string upper = Find("A") && app.Find("A")->SiblingIndex() ? "A" : "B";
    fingers.Drag(At(0, -2), At(upper == "A" ? -4.f : 4.f, 2));
    app.Run(0.3);
    EXPECT_TRUE(Find(upper)->IsLockedIn());
    EXPECT_EQ(PlaceOf(upper == "A" ? "B" : "A"), Vector3(0, -2, 0));
}

TEST_F(PuzzleTest, APieceThatLiesOverAFilledSlotCanBePickedUp) {
    app.Put("pair.template",
            Puzzle("pair", {Slot(1, 0, 0), Slot(2, 4, 2), Piece("B", 2, 0.3f, 0), Piece("A", 1, -4, -2)}));
    Play();
    fingers.Drag("A", At(0, 0));
    app.Run(0.3);
    ASSERT_TRUE(Find("A")->IsLockedIn());
    fingers.Drag(At(0.3f, 0), At(4, 2));
    app.Run(0.3);
    EXPECT_TRUE(Find("B")->IsLockedIn());
}

TEST_F(PuzzleTest, ASecondFingerDisturbsNothing) {
    Play();
    fingers.DragTwo("A", At(-4, 2), "B", At(0, 0));
    app.Run(0.3);
    EXPECT_TRUE(Find("A")->IsLockedIn());
    EXPECT_EQ(PlaceOf("B"), Vector3(4, -2, 0));
}

TEST_F(PuzzleTest, ThePuzzlesGoRound) {
    app.Put("single.template", Puzzle("single", {Slot(1, 0, 2), Piece("C", 1, 0, -2)}));
    Play(R"("puzzles": ["pair", "single"])");
    // Two pieces in one breath complete the puzzle once.
    Find("A")->TappedToDrop({-4, 2, 0});
    Find("B")->TappedToDrop({4, 2, 0});
    app.RunUntil([&] { return bool(app.Find("C")); });
    EXPECT_EQ(rounds, 1);
    EXPECT_FALSE(app.Find("A"));
    fingers.Drag("C", At(0, 2));
    app.RunUntil([&] { return bool(app.Find("A")); });
    Leave();
    EXPECT_EQ(rounds, 2);
    EXPECT_THAT(mailbox->letters, ElementsAre(Record(2, 2), Record(1, 1, "single"), Record(0, 0)));
}

TEST_F(PuzzleTest, ARepeatedPuzzleChangesItsPictures) {
    app.Put("one.template", Puzzle("one", {Slot(1, 0, 2), Piece("A", 1, 0, -2)}));
    const auto variants = [&](int number) {
        Play(fmt::format(R"("puzzles": ["one"], "repeatPuzzle": true, "variationNumber": {})", number));
        std::vector<int> seen;
        for (int round = 0; round < 7; ++round) {
            const Ref<Fenn::PuzzleManager::Puzzle> puzzle = app.World().Find<Fenn::PuzzleManager::Puzzle>();
            seen.push_back(puzzle->VariantID());
            Find("A")->TappedToDrop({0, 2, 0});
            app.RunUntil([&] { return !puzzle; });
        }
        Leave();
        return seen;
    };
    EXPECT_THAT(variants(3), ElementsAre(1, 1, 2, 0, 1, 2, 0));
    app.Expect("repeats a puzzle of 0 variants");
    EXPECT_THAT(variants(0), ElementsAre(0, 0, 0, 0, 0, 0, 0));
}

TEST_F(PuzzleTest, LeavingIsQuietAtAnyMoment) {
    Play();
    fingers.Press("A");
    app.Step();
    fingers.Move(At(0, 0));
    app.Step();
    Leave();
    fingers.Lift();
    EXPECT_THAT(mailbox->letters, ElementsAre(Record(0, 0)));

    mailbox->letters.clear();
    Play();
    Solve();  // the payoff has begun
    Leave();
    app.Run(5);
    EXPECT_THAT(mailbox->letters, ElementsAre(Record(2, 2)));
    EXPECT_EQ(rounds, 0);
}

TEST_F(PuzzleTest, AnIdleChildIsHelpedAgainAndAgain) {
    Play(R"("puzzles": ["pair"], "inactivityTimeout": 1)",
         R"("inactivityVOs": [{"table": "Voices", "entry": "lets-play"}],)");
    const auto isHelped = [&] { return std::ranges::count(ears.Playing(), "lets-play (VO)") > 0; };
    fingers.Hold(At(0, 0), 0.2);
    app.Run(0.9);
    EXPECT_FALSE(isHelped());
    for (int i = 0; i < 2; ++i) {
        app.RunUntil(isHelped, 4);
        app.RunUntil([&] { return !isHelped(); }, 4);
    }
}

TEST_F(PuzzleTest, APieceWithoutASlotStaysWhereItIs) {
    app.Put("one.template", Puzzle("one", {Slot(7, 0, 2), Piece("A", 1, 0, -2)}));
    Play(R"("puzzles": ["one"])");
    app.Expect("No matching slot found for piece 1");
    fingers.Drag("A", At(2, 2));
    app.Run(0.3);
    EXPECT_EQ(PlaceOf("A"), Vector3(2, 2, 0));
    EXPECT_TRUE(Find("A")->Interactable());
}

TEST_F(PuzzleTest, AVariantBringsItsPictureAndOutline) {
    app.Put("thing.template", R"({"name": "Thing", "components": [
        {"$type": "SpriteRenderer", "sprite": "art/things/carrot"}, {"$type": "PolygonCollider"},
        {"$type": "PuzzleVariant", "spriteRenderer": ".", "refreshCollider": true,
         "variantSprites": ["art/things/apple", "art/things/corn"]}]})");
    const Ref<SceneObject> thing = app.Copy("thing");
    const auto picture = [&] { return thing->Find<SpriteRenderer>()->GetSprite(); };
    for (const auto& [variant, name] : {std::pair(0, "carrot"), {2, "corn"}, {3, "corn"}, {1, "apple"}}) {
        thing->Find<PuzzleVariant>()->SetVariant(variant);
        EXPECT_EQ(picture()->Name(), name);
    }
    EXPECT_EQ(thing->Find<PolygonCollider>()->Paths().front(), picture()->Outlines().front());
}
