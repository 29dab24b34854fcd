#include "activities/puzzle/Puzzle.h"
#include "platform/motion/ClipPlayer.h"
#include "support/RealApp.h"

using namespace Fenn::PuzzleManager;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

struct PuzzleJourneyTest : testing::Test, RealApp {
    PuzzleJourneyTest() { WaitForMenu(); }

    // Every piece to its slot, whose name begins with that of the piece.
    void Solve(const std::vector<std::string>& pieces) {
        for (const std::string& piece : pieces) {
            fingers.Drag(piece, Spot::InWorld(app.Find(piece + " Slot")->Place().Position()));
            app.Run(0.2);
        }
    }

    // From the last piece to the next puzzle.
    void WatchPayoff(const std::string& name, const std::vector<double>& moments) {
        const Ref<Puzzle> puzzle = app.World().Find<Puzzle>();
        double now = 0;
        for (const double moment : moments) {
            app.Run(moment - now);
            now = moment;
            Save(fmt::format("{}-payoff-{}", name, moment));
        }
        bool isShowing = false;
        app.RunUntil([&] {
            if (puzzle)
                isShowing = std::ranges::any_of(puzzle->Object().FindAllBelow<ClipPlayer>(),
                                                [](const auto& player) { return player->IsPlaying(); });
            return !puzzle;
        });
        EXPECT_FALSE(puzzle || isShowing) << "nobody has seen the end of it";
        app.Run(0.4);
    }

    // What the server has been told.
    std::vector<std::string> Reports(const std::string& name) const {
        std::vector<std::string> found;
        for (const Json& record : Records(name)) found.push_back(record.dump());
        return found;
    }
};

}  // namespace

TEST_F(PuzzleJourneyTest, AChildBuildsABoatAndLeavesTheCastle) {
    Play("beach_puzzle");
    Save("boat");
    EXPECT_THAT(ears.Playing(), Contains("beach (Music)"));
    fingers.Drag("Flag", Spot::InWorld({-5, 1, 0}));
    app.Run(0.4);
    Solve({"Hull", "Captain", "Sail", "Flag"});
    WatchPayoff("boat", {2.2, 2.6, 3.4, 4});
    Save("castle");
    Solve({"Tower"});
    Leave();

    EXPECT_TRUE(app.World().FindAll<Puzzle>(Inactive::Included).empty());
    EXPECT_THAT(ears.Playing(), Not(Contains("beach (Music)")));
    fingers.Drag("Strip/View", Spot("Strip/View").Find() + Vector2(300, 0));
    app.Run(1);
    fingers.Tap("recently-played");
    app.Run(1);
    EXPECT_TRUE(CanTouch("beach_puzzle"));
    Save("menu");

    app.RunUntil([&] { return Reports("puzzle_end").size() == 2; });
    EXPECT_THAT(Reports("puzzle_end"),
                ElementsAre(R"({"theme":"beach","name":"boat","attempts":5,"successes":4})",
                            R"({"theme":"beach","name":"castle","attempts":1,"successes":1})"));
    EXPECT_THAT(Reports("activity_complete"), ElementsAre(HasSubstr(R"("rounds":1)")));
}

TEST_F(PuzzleJourneyTest, TheBasketsAreCounted) {
    Play("gorvel_puzzle");
    Save("baskets");
    fingers.Tap("Rabbit/Answer");
    EXPECT_THAT(ears.Playing(), Contains("giggle (SFX)"));
    const auto name = [this] { return app.World().Find<Puzzle>()->Object().Name(); };
    const std::string first = name();
    for (const char* number : {"1", "2", "3", "4"}) {
        const Ref<SceneObject> slot = app.Find(fmt::format("Basket {}/Full/Slot", number));
        if (!slot) break;
        fingers.Drag(first + "/" + number, Spot::InWorld(slot->Place().Position()));
        app.Run(0.2);
    }
    Save("baskets-solved");
    WatchPayoff("baskets", {2.7, 3.5, 4.4});
    EXPECT_NE(name(), first);
    Save("baskets-next");
    LeaveByKey();

    std::set<std::string> starts = {first};
    for (int i = 0; i < 20 && starts.size() == 1; ++i) {
        Play("gorvel_puzzle");
        starts.insert(name());
        LeaveByKey();
    }
    EXPECT_GT(starts.size(), 1u);
}
