/*
 * Plays sorting games from the intro to the last thing and checks what is said, what is reported
 * and when the next game comes. Storyteller stands in for the sound: the managers call its
 * overrides, each adds a word, and Take hands the words over. SortingTest builds levels from
 * numbers and a pool of things, while HandMadeTest plays finished games arranged in groups. In
 * both, Begin writes the scene, opens it and finds the teller, so it comes before any drag or
 * check of words.
 */
#include "engines/OlderActivity.h"
#include "engines/sorting/BobAnimation.h"
#include "engines/sorting/SortingItemScroller.h"
#include "engines/sorting/SortingManager.h"
#include "engines/sorting/WaitAudioSortingGame.h"
#include "support/Printers.h"

using namespace Fenn::Sorting;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Writes down when it is asked to speak. Its lines take a second each.
class Storyteller : public BaseSortingAudioManager {
public:
    // Taking the words also clears them, so a check sees just what was said since the one before.
    std::string Take() { return std::exchange(story, {}); }

    // The room scene calls this by its name when a game is complete, which is why it is listed in
    // the class description below.
    void Done() { story += "done "; }

private:
    Task<> Initialise(CancellationToken) override {
        story += "load ";
        co_return;
    }
    // The idle timer is switched on after the intro's one second, so a child is not prompted while
    // the intro still plays.
    Task<> PlayIntroAudio(CancellationToken token) override {
        story += "intro ";
        co_await Delay(1, token);
        EnableInactivityTimeout(true);
    }
    void PlayRoundCompleteAudio() override { story += "round "; }
    void PlayItemPlacedCorrectlyAudio(const SortingItem& item, int count, int total) override {
        story += fmt::format("{}:{}/{} ", item.ID, count, total);
    }
    void PlayItemPlacedIncorrectlyAudio() override { story += "no "; }
    void PlayItemPlacedInWrongContainer() override { story += "elsewhere "; }
    void PlayInactivityAudio() override { story += "hello? "; }
    // The result is the length of the closing words in seconds.
    float PlayGameCompleteVO() override {
        story += "closing ";
        return 1;
    }

    std::string story;

    BOOST_DESCRIBE_CLASS(Storyteller, (BaseSortingAudioManager), (Done), (), ())
};
PLATFORM_REGISTER(Storyteller)

std::string ThingData(int id, const std::string& more = "") {
    return fmt::format(R"({{"name": "Thing {0}", "components": [{{"$type": "SortingItem", "ID": {0}}},
        {{"$type": "SpriteRenderer"}}, {{"$type": "BoxCollider"}}{1}]}})",
                       id, more);
}

// The extra text adds fields to the SortingContainer and has to start with a comma. A stationary
// box needs no time to slide in.
std::string BoxData(int id, const std::string& set = "") {
    return fmt::format(
        R"({{"name": "Box {0}", "components": [{{"$type": "SortingContainer", "ID": {0}, "itemParent": ".",
        "animationSettings": {{"isStationary": true}}{1}}}]}})",
        id, set);
}

struct SortingTest : testing::Test, OlderActivity {
    // Things and boxes belong together by equal ID. A test may put another template under the same
    // name, as long as it does so before Begin.
    SortingTest() {
        for (int id = 0; id < 3; ++id) {
            app.Put(fmt::format("thing{}.template", id), ThingData(id));
            app.Put(fmt::format("box{}.template", id), BoxData(id));
        }
    }

    // Things appear on the left from below upwards, and boxes stand above them.
    void Begin(const std::string& levels, const std::string& boxes = R"("@box0", "@box1", "@box2")",
               const std::string& generator = "") {
        app.Put("garden.scene", fmt::format(R"({{"objects": [
            {{"name": "Camera", "position": [0, 0, -10], "components": [{{"$type": "Camera"}}]}},
            {{"name": "Game", "components": [{{"$type": "Storyteller"}},
                {{"$type": "SortingManager", "audioManager": ".", "theme": "VEG", "itemName": "veg", "levelCompleteDelay": 0.5, "startNextLevelDelay": 1}},
                {{"$type": "SortingGameGenerator", "itemSpawner": "Things", "containerSpawner": "Boxes",
                  "sortingContainerTemplates": [{}], "levels": [{}]{}}}]}},
            {{"name": "Things", "position": [-5, -2], "components": [{{"$type": "HorizontalSortingItemSpawner", "spawnDelay": 0.1, "itemSpacing": 2}}]}},
            {{"name": "Boxes", "position": [0, 2], "components": [{{"$type": "HorizontalSortingContainerSpawner", "spacing": 3}}]}}]}})",
                                            boxes, levels, generator));
        app.Open("garden");
        teller = app.World().Find<Storyteller>();
    }
    std::vector<Ref<SortingItem>> Things() { return app.World().FindAll<SortingItem>(); }
    // Until Init has been called, a thing does not follow the finger.
    void InitAll() {
        for (const auto& thing : Things()) thing->Init();
    }
    void Drag(const SortingItem& thing, Vector3 to) {
        fingers.Drag(Spot::InWorld(thing.Place().Position()), Spot::InWorld(to));
        app.Step();
    }
    Vector3 BoxFor(const SortingItem& thing) {
        for (const auto& box : app.World().FindAll<SortingContainer>())
            if (box->ID == thing.ID) return box->Place().Position();
        ADD_FAILURE() << "There is no box for " << thing.ID;
        return {};
    }

    Ref<Storyteller> teller;
};

}  // namespace

TEST_F(SortingTest, ALevelEndsWithItsLastThingAndTheNextOneBegins) {
    Begin(R"({"numberOfTypes": 1, "numberOfItems": 2, "itemPool": ["@thing1"]},
             {"numberOfTypes": 3, "numberOfItems": 4, "itemPool": ["@thing0", "@thing1", "@thing2"]})");
    app.Run(0.9);
    EXPECT_EQ(teller->Take(), "load intro ");
    EXPECT_TRUE(Things().empty());
    app.Run(0.5);
    ASSERT_EQ(Things().size(), 2u);
    const Ref<SortingItem> first = Things()[0], second = Things()[1];
    const Vector3 home = first->Place().Position();
    EXPECT_EQ(second->Place().Position(), home + Vector3(2, 0));

    Drag(*first, {0, 2});  // not ready to be picked
    EXPECT_EQ(first->Place().Position(), home);
    InitAll();
    // The box stands at x = 0. A drop 0.81 away misses it and sends the thing home, while one 0.79
    // away is caught.
    Drag(*first, {0.81f, 2});
    EXPECT_EQ(first->Place().Position(), home);
    Drag(*first, {0.79f, 2});
    EXPECT_TRUE(first->Object().IsBelow(*app.Find("Box 1")));
    // The "no" comes from the miss at 0.81. Both numbers rise with each thing sorted, 1/1 now and
    // 2/2 next, so the second is not the size of the level.
    EXPECT_EQ(teller->Take(), "no 1:1/1 ");
    Drag(*first, {-4, 0});  // sorted for good
    Drag(*second, BoxFor(*second));
    EXPECT_EQ(teller->Take(), "1:2/2 ");
    EXPECT_EQ(rounds, 1);
    // The three attempts are the miss and the two right drops. Drags before Init and after sorting
    // are not counted.
    EXPECT_THAT(mailbox->letters, ElementsAre(HasSubstr(R"("attempts":3,"successes":2)")));

    app.Run(0.9);
    EXPECT_EQ(teller->Take(), "round ");
    app.Run(1.8);
    EXPECT_FALSE(first || second);
    EXPECT_EQ(Things().size(), 4u);
    app.Open("garden");  // the child leaves and comes back
    // Leaving in the middle of a level reports it even without an attempt. Leaving during the
    // intro does not, so the count of letters stays at 2.
    EXPECT_THAT(mailbox->letters.back(), HasSubstr(R"("attempts":0)"));
    app.Run(0.5);
    app.Open("garden");  // in the intro there is nothing to tell
    EXPECT_EQ(mailbox->letters.size(), 2u);
}

TEST_F(SortingTest, KindsWithoutABoxAreLeftOutAndABoxOfTheWrongSizeStandsIn) {
    // Kind 2 has no box, so all five things are of kind 0. Their box is made for 9 and does not
    // match, which is logged, but it is used and the level can be finished.
    app.Put("box0.template", BoxData(0, R"(, "maxNumberOfItems": 9)"));
    app.Expect("no container template for things of kind 2");
    app.Expect("max size. Kind: 0. Things: 5");
    Begin(R"({"numberOfTypes": 3, "numberOfItems": 5, "itemPool": ["@thing0", "@thing2"]})", R"("@box0")",
          R"(, "useMatchingContainerSize": true)");
    app.Run(2);
    InitAll();
    const auto things = Things();
    ASSERT_EQ(things.size(), 5u);
    for (const auto& thing : things) Drag(*thing, BoxFor(*thing));
    EXPECT_EQ(rounds, 1);
}

TEST_F(SortingTest, WithoutLevelsAVoiceStillHelpsTheIdle) {
    app.Expect("No levels added");
    Begin("");
    // One second of intro and ten of idleness make 11, so 10.9 is just too early. A touch starts
    // the ten seconds anew, counted from when it ends.
    app.Run(10.9);
    EXPECT_EQ(teller->Take(), "load intro ");
    app.Run(0.3);
    EXPECT_EQ(teller->Take(), "hello? ");
    fingers.Hold(Vector2(600, 400), 0.2);
    app.Run(9.9);
    EXPECT_EQ(teller->Take(), "");
    app.Run(0.2);
    EXPECT_EQ(teller->Take(), "hello? ");
}

TEST_F(SortingTest, SlotsFillInTurnUnlessAThingWantsOne) {
    app.Put("shelf.template", R"({"name": "Shelf", "components": [
        {"$type": "SortingContainer", "slotParent": "./Slots", "itemParent": "./Slots", "sortingCount": ".", "revealSlotContent": true,
         "animationSettings": {"offScreenYPos": -8, "animInDuration": 1, "animOutDuration": 1}},
        {"$type": "SortingCount", "numbers": ["Zero", "One", "Two", "Three", "Four"]}],
        "children": [{"name": "Slots", "children": [{"position": [1, 0]}, {"position": [2, 0]}, {"position": [3, 0], "children": [{"name": "Surprise", "active": false}]}]},
                     {"name": "Zero"}, {"name": "One"}, {"name": "Two"}, {"name": "Three"}, {"name": "Four"}]})");
    const auto shelf = app.Copy("shelf")->Find<SortingContainer>();
    EXPECT_EQ(shelf->Place().Position().y, -8);
    app.Run(1.2);
    EXPECT_EQ(shelf->Place().Position().y, 0);

    std::vector<float> places;
    // Slots lie at x = 1, 2 and 3, and -1 means the next in turn. Index 5 is out of range, so it
    // is logged and takes its turn at 2. Index 0 gets its slot although it is taken, and does not
    // disturb the turn: the next two go to 3 and, starting over, to 1.
    for (const int wanted : {-1, 5, 0, -1, -1}) {
        const auto thing = app.Copy("thing0")->Find<SortingItem>();
        thing->TargetSlotIndex = wanted;
        shelf->AddItem(*thing);
        places.push_back(thing->Place().Position().x);
        // The third slot has content to reveal, so the thing put there is hidden and Surprise
        // shows in its place.
        EXPECT_EQ(thing->Object().IsActive(), places.back() != 3);
    }
    EXPECT_THAT(places, ElementsAre(1, 2, 1, 3, 1));
    EXPECT_TRUE(app.Find("Surprise")->IsActive());
    EXPECT_TRUE(app.HasLogged("outside of array range"));
    // Five things were added but the numbers end at Four, so that one stays.
    EXPECT_TRUE(app.Find("Four")->IsActive() && !app.Find("Three")->IsActive());
    shelf->AnimateOut();
    app.Run(1.2);
    EXPECT_EQ(shelf->Place().Position().y, -8);
}

TEST_F(SortingTest, ABeltCarriesThingsOnWhileTheyAreAway) {
    app.Put("belt.scene", R"({"objects": [{"name": "Camera", "components": [{"$type": "Camera"}]}]})");
    app.Open("belt");
    app.Put("rider.template", ThingData(0, R"(, {"$type": "SortingItemScroller", "scrollSpeed": 1})"));
    const auto rider = app.Copy("rider", {.position = Vector3(6, 0)})->Find<SortingItem>();
    rider->Init();
    rider->Dragged({0, 3});
    app.Run(1);
    EXPECT_EQ(rider->Place().Position(), Vector3(0, 3));
    rider->PlacedIncorrectly();
    // The belt moved on for one second while the thing was held at x = 0, so it returns to 6 + 1 =
    // 7 and not to where it was taken.
    EXPECT_NEAR(rider->Place().Position().x, 7, 0.05f);
    app.Run(2);
    // Two more seconds would lead to 9; the thing comes in again on the left and is at -7, which
    // is 16 units back.
    EXPECT_NEAR(rider->Place().Position().x, -7, 0.1f);  // round by the left edge
    rider->Dragged({1, 1});
    rider->PlacedCorrectly();
    app.Run(1);
    EXPECT_EQ(rider->Place().Position(), Vector3(1, 1));
}

namespace {

// Two groups of two games. In each game a thing lies on the left; its box stands in the middle, another one
// on the right.
struct HandMadeTest : SortingTest {
    void Begin(const std::string& manager, const std::string& game, const std::string& groups) {
        // Games 0 and 1 use kind 0, games 2 and 3 use kind 1, and box2 is the wrong one in all
        // four. A box that holds one thing lets a single right drop finish the game.
        for (int i = 0; i < 4; ++i)
            app.Put(fmt::format("game{}.template", i),
                    fmt::format(R"({{"name": "Game {}", "components": [{}], "children": [
                {{"template": "thing{}", "position": [-4, 0]}},
                {{"template": "box{}", "position": [0, 0], "set": {{"SortingContainer.maxNumberOfItems": 1}}, "components": [{{"$type": "BoxCollider", "size": [2, 2]}}]}},
                {{"template": "box2", "position": [4, 0], "components": [{{"$type": "BoxCollider", "size": [2, 2]}}]}}]}})",
                                i, game, i / 2, i / 2));
        app.Put("room.scene", fmt::format(R"({{"objects": [
            {{"name": "Camera", "position": [0, 0, -10], "components": [{{"$type": "Camera"}}]}},
            {{"name": "Room", "components": [{{"$type": "Storyteller"}},
                {{"$type": "{}", "audioManager": ".", "gameParentTransform": ".", "gameCompleteDelay": 0.5, "gameTeardownDelay": 0.5,
                  "loadNextLevelDelay": 0.5, "sortingGameEvents": {{"OnGameComplete": [{{"on": "Room", "call": "Storyteller.Done"}}]}},
                  "gameData": {{"games": [{}]}}}}]}}]}})",
                                          manager, groups));
        app.Open("room");
        teller = app.World().Find<Storyteller>();
        // This gets past the one second of intro, so the first game is there.
        app.Run(1.1);
    }
    std::string GameName() {
        const auto game = app.World().Find<SortingGame>();
        return game ? game->Name() : "none";
    }
    static constexpr const char* groups =
        R"({"games": ["@game0", "@game1"]}, {"games": ["@game2", "@game3"]})";
};

}  // namespace

TEST_F(HandMadeTest, GamesFollowEachOtherAndNeverTheSameTwice) {
    Begin("TemplateBasedSortingGameManager", R"({"$type": "SortingGame"})", groups);
    teller->Take();
    std::string played;
    for (int round = 0; round < 5; ++round) {
        const std::string name = GameName();
        // The first game comes from the first group. The later ones come from the last group,
        // which goes on when there are no more.
        EXPECT_EQ(name == "Game 0" || name == "Game 1", round == 0);
        // An even or odd digit gives the place within the group, and that has to change each time.
        // Game 0 may be followed by 3, then 2, then 3.
        if (!played.empty()) EXPECT_NE((played.back() - '0') % 2, (name.back() - '0') % 2);
        played = name;

        const auto thing = app.World().Find<SortingItem>();
        Drag(*thing, {4, 0});
        Drag(*thing, {0, 3});
        Drag(*thing, {0.5f, 0.5f});
        // The wrong box gives "elsewhere no", the empty spot at y = 3 gives the second "no", and
        // the last drop lies within the 2 by 2 collider.
        EXPECT_EQ(teller->Take(), fmt::format("elsewhere no no {}:1/1 ", int(round > 0)));
        app.Run(2.3);
        EXPECT_EQ(teller->Take(), "round done ");
        EXPECT_THAT(mailbox->letters.back(), HasSubstr(R"("attempts":3,"successes":1)"));
    }
    EXPECT_EQ(mailbox->letters.size(), 5u);
    EXPECT_EQ(rounds, 0);
}

TEST_F(HandMadeTest, AGameHearsTheClosingWordsOut) {
    Begin("WaitAudioSortingGameManager",
          R"({"$type": "WaitAudioSortingGame", "startDelay": 0.5,
              "afterVoiceovers": [{"on": ".", "call": "SetName", "with": "Finished"}]})",
          groups);
    teller->Take();
    const Ref<SortingItem> thing = app.World().Find<SortingItem>();
    Drag(*thing, {0, 0});
    EXPECT_EQ(teller->Take(), "");  // too early
    app.Run(0.5);
    Drag(*thing, {0, 0});
    EXPECT_EQ(teller->Take(), "0:1/1 closing ");
    // The closing words last one second, but the game is not renamed until about two seconds after
    // the drop. The name Finished serves as the sign that afterVoiceovers was called.
    app.Run(1.9);
    EXPECT_FALSE(app.Find("Finished"));
    app.Run(0.2);
    EXPECT_TRUE(app.Find("Finished"));
    EXPECT_EQ(teller->Take(), "done round ");
    app.Run(0.5);
    EXPECT_TRUE(app.Find("Finished"));
    // The next game is already there while the finished one has yet to be taken away.
    EXPECT_EQ(app.World().FindAll<SortingGame>().size(), 2u);
    app.Run(0.7);
    EXPECT_FALSE(app.Find("Finished"));
}

TEST_F(HandMadeTest, MissingGamesAreTold) {
    app.Expect("has no game for level 0");
    Begin("TemplateBasedSortingGameManager", R"({"$type": "SortingGame"})", "");
    EXPECT_EQ(GameName(), "none");
    app.Expect("has no game for level 0");
    Begin("TemplateBasedSortingGameManager", R"({"$type": "SortingGame"})", R"({"games": []})");
    EXPECT_EQ(GameName(), "none");
    // Opening the room again leaves the old one. No game was ever loaded, so there is nothing to
    // report.
    app.Open("room");
    EXPECT_TRUE(mailbox->letters.empty());
}
