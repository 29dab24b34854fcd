/*
 * Sets boxes on a stand with two places and checks that each place arranges and gives up its own.
 * PutUp drags a box in from outside, and the seconds it is given decide whether the test meets the
 * box on its way or at rest. The expected places lie on arcs of radius 2 around Left and Right.
 */
#include "sticker_sandbox/Meadow.h"

namespace {

// A stand with two places for any number of boxes. Those of the left one lean over to the right one.
struct StandTest : testing::Test, Meadow {
    StandTest() {
        Begin(
            R"({"name": "Stand", "position": [0, 0], "components": [{"$type": "BoxCollider", "size": [6, 1.5]},
            {"$type": "SoundPlayer", "audioClips": ["audio/sounds/boing"], "audioType": "SFX", "playbackType": "ONESHOT"},
            {"$type": "MultipleObjectsSnapToZone", "interactsWith": ["box"], "sortingOrder": 7, "onlyActivateOnRelease": true,
             "soundPlayer": ".", "slots": [{"slotPosition": "./Left"}, {"slotPosition": "./Right"}]}],
         "children": [
            {"name": "Left", "position": [-1.5, 0], "components": [{"$type": "ObjectsGrouper", "arcRotation": 30, "spacing": 1}]},
            {"name": "Right", "position": [1.5, 0], "components": [{"$type": "ObjectsGrouper", "arcRotation": 90, "spacing": 1}]}]})");
    }
    // The stand's zone reaches from -3 to 3, so a box at -6 begins clear of it.
    Ref<Sticker> PutUp(Vector2 to, double seconds) {
        const Ref<Sticker> box = PutAtRest("box", {-6, -2});
        Drag(box, to, seconds);
        return box;
    }
    // Hides the method of Meadow and adds 0.1 seconds for the box to follow the finger.
    void PickUp(const Ref<Sticker>& box, Vector2 to) {
        Meadow::PickUp(box, to);
        app.Run(0.1);
    }
};

}  // namespace

TEST_F(StandTest, ABoxArrivesWithItsSoundAndTakesItsPlaceOnTheArc) {
    const Ref<Sticker> box = PutUp({1.5f, 0.2f}, 0.05);
    EXPECT_EQ(ears.Playing(), std::vector<std::string>{"boing (SFX)"});
    app.Run(3);
    // An arcRotation of 90 points straight up, so the foot is 2 above the place at (1.5, 0).
    EXPECT_EQ(Foot(box), Vector2(1.5f, 2));
    EXPECT_EQ(box->SortingOrder(), 7);

    const Ref<Sticker> second = PutUp({1.5f, 0.2f}, 0.3);
    PickUp(second, {-5, 1});  // still on its way
    app.Run(3);
    EXPECT_NEAR(second->CentrePoint().x, -5, 0.3f);
    EXPECT_EQ(Foot(box), Vector2(1.5f, 2));
    LetGo();
}

TEST_F(StandTest, EachPlaceLetsGoOfItsOwn) {
    const Ref<Sticker> left = PutUp({-1.5f, 0.2f}, 3), right = PutUp({1.5f, 0.2f}, 3);
    // At 30 degrees the foot is at -1.5 + 2 * cos(30) = 0.23 and 1 high: 2 from its own place but
    // about 1.6 from the right one. Letting go by the nearest place would free the wrong box.
    ASSERT_NEAR(Foot(left).x, 0.23f, 0.01f);  // nearer to the right place
    PickUp(left, {-5, 1});
    app.Run(3);
    EXPECT_NEAR(left->CentrePoint().x, -5, 0.3f);
    EXPECT_EQ(Foot(right), Vector2(1.5f, 2));
    EXPECT_TRUE(right->HeldByZone());
    LetGo();
}
