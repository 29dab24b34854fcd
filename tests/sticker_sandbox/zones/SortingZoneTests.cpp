/*
 * Checks which sorting order a sticker gets where zones overlap, and that it loses the order again
 * when it is released. A zone gives way to those in its prioritizeZones, so the tests place a
 * narrow zone inside wide ones and move a box between the shared part and the rest.
 */
#include "sticker_sandbox/Meadow.h"

namespace {

// Two zones over the floor: a wide one behind the fence, and one in its gate.
struct SortingZoneTest : testing::Test, Meadow {
    static std::string Zone(const std::string& name, float width, const std::string& more) {
        return fmt::format(R"({{"name": "{}", "position": [3, -1], "components": [
            {{"$type": "BoxCollider", "size": [{}, 2]}},
            {{"$type": "ChangeSortingOrderZone", "changeAll": true, {}}}]}})",
                           name, width, more);
    }
};

}  // namespace

TEST_F(SortingZoneTest, AStickerIsBehindTheFenceAndInFrontOfItInTheGate) {
    Begin(Zone("Behind", 6, R"("sortingOrder": -5, "prioritizeZones": ["Gate"])") + "," +
          Zone("Gate", 1, R"("sortingOrder": 7)"));
    const Ref<Sticker> box = Put("box", {-4, -1});
    app.Run(0.5);
    // Behind reaches from x = 0 to 6 and Gate from 2.5 to 3.5, so 1 lies in the first alone and 3
    // in both.
    Drag(box, {1, -1});
    app.Run(0.5);
    EXPECT_EQ(box->SortingOrder(), -5);
    Drag(box, {3, -1});
    app.Run(0.5);
    EXPECT_EQ(box->SortingOrder(), 7);
}

TEST_F(SortingZoneTest, AStickerThatGoesHomeTakesNoOrderWithIt) {
    Begin(Zone("Behind", 6, R"("sortingOrder": -5)"));
    const Ref<Sticker> box = Put("box", {3, -1});
    app.Run(0.5);
    ASSERT_EQ(box->SortingOrder(), -5);
    hands->Find<StickerManager>()->ReleaseSticker(box);
    app.Run(0.1);
    // The same sticker has to come back, or the last check would prove nothing about an order left
    // over from before.
    ASSERT_EQ(Put("box", {-4, -1}), box);
    app.Run(0.5);
    EXPECT_EQ(box->SortingOrder(), 0);
}

TEST_F(SortingZoneTest, AMuddleOfLastWordsIsToldOnceAndEnds) {
    // X gives way to Y, Y to Z and Z to X again, so following the priorities has to stop by
    // itself. At x = 1.2 the box is in Y and Z, at 3 in all three, and both times Z's order 3 is
    // the outcome.
    Begin(Zone("X", 1, R"("applyInstantly": true, "sortingOrder": 1, "prioritizeZones": ["Y"])") + "," +
          Zone("Y", 6, R"("sortingOrder": 2, "prioritizeZones": ["Z"])") + "," +
          Zone("Z", 6, R"("sortingOrder": 3, "prioritizeZones": ["X"])"));
    const Ref<Sticker> box = Put("box", {-4, -1});
    app.Run(0.5);
    fingers.Press(At(box->CentrePoint().XY()));
    app.Step();
    fingers.Move(At({1.2f, -0.2f}));
    app.Run(0.1);
    for (const float x : {3.0f, 1.2f}) {  // into the narrow one, and out of it
        app.Expect("X: Recursive priority zones detected! Source: Z. Make sure");
        fingers.Move(At({x, -0.2f}));
        app.Run(0.1);
        EXPECT_EQ(box->SortingOrder(), 3);
    }
}
