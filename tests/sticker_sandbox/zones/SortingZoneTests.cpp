#include "sticker_sandbox/Meadow.h"

namespace {

// Two zones over the floor: a wide one behind the fence, and one in its gate.
struct SortingZoneTest : testing::Test, Meadow {
    static std::string Zone(const std::string& name, float width, const std::string& more) {
        return fmt::format(R"({{"name": "{}", "position": [3, -1], "components": [
            {{"$type": "BoxCollider", "size": [{}, 2]}},
            {{"$type": "ChangeSortingOrderZone", "changeAll": true, "applyInstantly": true, {}}}]}})",
                           name, width, more);
    }
};

}  // namespace

TEST_F(SortingZoneTest, AStickerIsBehindTheFenceAndInFrontOfItInTheGate) {
    Begin(Zone("Behind", 6, R"("sortingOrder": -5, "prioritizeZones": ["Gate"])") + "," +
          Zone("Gate", 1, R"("sortingOrder": 7)"));
    const Ref<Sticker> box = Put("box", {-4, -1});
    app.Run(0.5);
    Drag(box, {1, -1});
    app.Run(0.5);
    EXPECT_EQ(box->SortingOrder(), -5);
    Drag(box, {3, -1});
    app.Run(0.5);
    EXPECT_EQ(box->SortingOrder(), 7);
}
