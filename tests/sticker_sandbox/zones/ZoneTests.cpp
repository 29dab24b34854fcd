/*
 * Tests the zones that hold stickers: seats, a snap point, a shelf, a basket and a planter, along
 * with the ground that answers a landing. Each test drags stickers in and out and then reads
 * place, sorting order and HeldByZone. Many go on to take a sticker away, by finger or through
 * ReleaseSticker, because the zone must then free the place and arrange the rest anew. PlanterTest
 * builds on the same Zone text and adds what its seeds grow into.
 */
#include "sticker_sandbox/Meadow.h"
#include "sticker_sandbox/zones/SnapZones.h"

namespace {

struct ZoneTest : testing::Test, Meadow {
    // Its own collider's middle stands where it does.
    static std::string Zone(const std::string& type, Vector2 place, Vector2 size, const std::string& more,
                            const std::string& children = {}) {
        // The object is named after its type, so app.Find and button targets use the type's name.
        // The text in more follows the type directly, so it is either empty or begins with a
        // comma.
        return fmt::format(R"({{"name": "{0}", "position": [{1}, {2}], "components": [
            {{"$type": "BoxCollider", "size": [{3}, {4}]}}, {{"$type": "{0}"{5}}}], "children": [{6}]}})",
                           type, place.x, place.y, size.x, size.y, more, children);
    }
};

constexpr auto twoSeats =
    R"(, "interactsWith": ["box"], "slots": [{"slotPosition": "./Left"}, {"slotPosition": "./Right"}],
    "sortingOrder": 5, "onZoneActivated": [{"on": "Flag", "call": "SetActive", "with": true}])";
// Places are relative to the zone: with the zone at (0, 2) the seats are at (-1, 2) and (1, 2).
constexpr auto seats = R"({"name": "Left", "position": [-1, 0]}, {"name": "Right", "position": [1, 0]},
    {"name": "Flag", "active": false})";

}  // namespace

TEST_F(ZoneTest, ASeatIsTakenWhenTheFingerIsUp) {
    Begin(Zone("SnapToZone", {0, 2}, {4, 2}, twoSeats, seats));
    const Ref<Sticker> box = PutAtRest("box", {-4, -1}), hay = PutAtRest("hay", {4, -1});
    PickUp(box, {0.5f, 2});
    // Held still over the zone, the sticker activates it somewhere between these two runs, after
    // 1.4 but no later than 1.6. It is not seated by that, only by letting go.
    app.Run(1.4);
    EXPECT_FALSE(app.Find("Flag")->IsActive());
    app.Run(0.2);
    EXPECT_TRUE(app.Find("Flag")->IsActive());
    EXPECT_FALSE(box->HeldByZone());
    LetGo();
    EXPECT_EQ(Foot(box), Vector2(1, 2));
    EXPECT_EQ(box->SortingOrder(), 5);

    Drag(hay, {0, 2});  // it has no seat for that
    EXPECT_FALSE(hay->HeldByZone());

    const Ref<Sticker> second = PutAtRest("box", {-6, -1}), third = PutAtRest("box", {6, -1});
    // Let go right over the taken right seat, it has to move on to the free left one.
    Drag(second, {1, 2});
    EXPECT_EQ(Foot(second), Vector2(-1, 2));
    Drag(third, {0, 2});
    EXPECT_FALSE(third->HeldByZone());
    // Dragging the box away frees the right seat, which the third box then gets although it was
    // turned down before.
    Drag(box, {-6, -1});
    EXPECT_FALSE(box->HeldByZone());
    Drag(third, {0, 2});
    EXPECT_EQ(Foot(third), Vector2(1, 2));
    // Giving a seated sticker back must free its seat just as dragging it away does.
    hands->Find<StickerManager>()->ReleaseSticker(third);
    Drag(box, {0, 2});
    EXPECT_EQ(Foot(box), Vector2(1, 2));
}

TEST_F(ZoneTest, WhatLiesOnAPointOutsideOfItsZoneCanBeTakenAwayAgain) {
    Begin(Zone("SnapToPointZone", {0, 2}, {2, 2}, R"(, "interactsWith": ["box"], "snapPoint": "./Far")",
               R"({"name": "Far", "position": [5, 0]})"));
    const Ref<Sticker> box = PutAtRest("box", {-4, -1});
    Drag(box, {0, 2});
    // The zone ends at x = 1 but the snap point is at 0 + 5, so the box rests outside the
    // collider. Letting it go again therefore cannot hang on its leaving that collider.
    EXPECT_EQ(Foot(box), Vector2(5, 2));
    Drag(box, {-4, -1});
    EXPECT_FALSE(box->HeldByZone());
}

TEST_F(ZoneTest, TheSceneOpensAndClosesAZone) {
    Begin(Zone("ToggleableSnapToZone", {0, 2}, {4, 2}, twoSeats, seats) +
          R"(, {"name": "Bell", "components": [
        {"$type": "Button", "clicked": [{"on": "ToggleableSnapToZone", "call": "Toggle", "with": true}]}]})");
    const Ref<Sticker> box = PutAtRest("box", {-4, -1});
    Drag(box, {1, 2});
    EXPECT_FALSE(box->HeldByZone());
    // Toggle is called with true twice and the zone must end up open, so the argument sets the
    // state. If each call flipped it, the second would close the zone again.
    for (int time = 0; time < 2; ++time) app.Find("Bell")->Find<Button>()->Click();
    Drag(box, {1, 2});
    EXPECT_TRUE(box->HeldByZone());
}

TEST_F(ZoneTest, OnAShelfTheNewestLiesInFront) {
    Begin(Zone("Shelf", {0, 1}, {8, 0.4f}, R"(, "interactsWith": ["box"], "sortingOrder": 9)"));
    std::vector<Ref<Sticker>> boxes;
    for (const float x : {-2.0f, 0.0f, 2.0f}) {
        boxes.push_back(PutAtRest("box", {x, -2.8f}));
        Drag(boxes.back(), {x, 2.4f});
        // The shelf's middle is at height 1 and it is 0.4 thick, so its upper edge is at 1.2.
        EXPECT_NEAR(Foot(boxes.back()).y, 1.2f, 0.001f);
    }
    const auto orders = [&] {
        std::vector<int> found;
        for (const Ref<Sticker>& box : boxes) found.push_back(box->SortingOrder());
        return found;
    };
    // The newest gets the full sortingOrder of 9 and each older one stands one lower.
    EXPECT_EQ(orders(), (std::vector{7, 8, 9}));
    Drag(boxes[0], {-6, -2});
    EXPECT_EQ(boxes[0]->SortingOrder(), 0);
    Drag(boxes[0], {-2, 2.4f});
    // Coming back makes the first box the newest, so it takes 9 and the other two move down to 7
    // and 8.
    EXPECT_EQ(orders(), (std::vector{9, 7, 8}));

    // Back from its pool it is nobody's any more.
    hands->Find<StickerManager>()->ReleaseSticker(boxes[1]);
    const Ref<Sticker> again = PutAtRest("box", {5, -2});
    // Moving the last box makes the shelf sort anew. Had it kept the released box in its list,
    // that one would get an order here although it now lies on the floor.
    Drag(boxes[2], {2, 2.6f});
    EXPECT_EQ(again, boxes[1]);
    EXPECT_EQ(again->SortingOrder(), 0);
}

TEST_F(ZoneTest, ABasketCarriesWhatLiesInIt) {
    Begin(Zone("Fenn.Sandbox.Zones.Basket", {4, 1}, {2, 1},
               R"(, "interactsWith": ["box"], "parentObject": ".", "startingSortingOrder": 3)"));
    const Ref<Sticker> box = PutAtRest("box", {-4, -2}), other = PutAtRest("box", {-1, -2});
    Drag(box, {4, 1});
    Drag(other, {4, 1});
    EXPECT_NEAR(box->CentrePoint().y, 1, 0.2f);
    // The newest has the startingSortingOrder of 3, and the one before it goes back to 2.
    EXPECT_EQ(box->SortingOrder(), 2);
    EXPECT_EQ(other->SortingOrder(), 3);
    // With parentObject "." the stickers hang below the basket itself, so moving it from x = 4 to
    // -4 has to take the box along.
    app.Find("Fenn.Sandbox.Zones.Basket")->Place().SetPosition({-4, 1});
    EXPECT_NEAR(box->CentrePoint().x, -4, 0.2f);
    Drag(other, {2, -2});
    // Taken out, the sticker must return to the common parent, or it would go on moving with the
    // basket.
    EXPECT_EQ(other->Object().Parent(), app.Find("Stickers").Get());
    EXPECT_FALSE(other->HeldByZone());
}

TEST_F(ZoneTest, AllThatLiesInABasketCanBeSeen) {
    Begin(Zone("Fenn.Sandbox.Zones.Basket", {4, 1}, {3, 1}, R"(, "interactsWith": ["box"])"));
    std::vector<Ref<Sticker>> boxes;
    for (const float x : {-6, -4, -2, 0}) boxes.push_back(PutAtRest("box", {x, -2}));
    for (const Ref<Sticker>& box : boxes) Drag(box, {4, 1});
    const Ref<Sticker> highest =
        *std::ranges::max_element(boxes, {}, [](const auto& box) { return box->CentrePoint().y; });
    // From here on the list holds only the three boxes of the lower row.
    std::erase(boxes, highest);
    for (const Ref<Sticker>& box : boxes) {
        EXPECT_LT(highest->SortingOrder(), box->SortingOrder()) << "It looks out behind them.";
        for (const Ref<Sticker>& other : boxes)
            if (box != other) EXPECT_GT(Distance(box->CentrePoint(), other->CentrePoint()), 0.6f);
    }
    // Taking one of the lower three away leaves a gap, and the box on top has to come down into
    // it, to the basket's height of 1.
    Drag(boxes.front(), {-4, -2});
    EXPECT_NEAR(highest->CentrePoint().y, 1, 0.2f) << "There is room for it now.";
}

TEST_F(ZoneTest, AFullBasketStaysOnTheScreen) {
    Begin(Zone("Fenn.Sandbox.Zones.Basket", {4, -1}, {2, 1}, R"(, "interactsWith": ["box"])"));
    // All ten go to the same spot, so the pile must keep taking them without growing past a height
    // of 5.
    for (int i = 0; i < 10; ++i) {
        const Ref<Sticker> box = PutAtRest("box", {-4, -2});
        Drag(box, {4, -1});
        EXPECT_TRUE(box->HeldByZone());
        EXPECT_LT(box->Bounds().Max().y, 5);
    }
}

TEST_F(ZoneTest, TheFrontmostGroundAnswersWhereAStickerComesToRest) {
    app.Put("Dust.template", R"({"name": "Dust"})");
    app.Put("Drops.template", R"({"name": "Drops"})");
    Begin(R"({"name": "Lawn", "layer": "Ground", "position": [0, -1.3], "components": [
            {"$type": "BoxCollider", "trigger": true, "size": [40, 3.1]},
            {"$type": "GroundParticleSpawner", "particleTemplate": "Dust", "isRearMostGround": true, "layerMask": ["Ground"]}]},
        {"name": "Puddle", "layer": "Ground", "position": [4, -1.5], "components": [
            {"$type": "BoxCollider", "trigger": true, "size": [3, 1]},
            {"$type": "GroundParticleSpawner", "particleTemplate": "Drops", "layerMask": ["Ground"]}]})");
    // Each template holds nothing but a name, so the particles can be counted among the stage's
    // direct children.
    const auto count = [&](const std::string& name) {
        return std::ranges::count_if(stage->Children(),
                                     [&](const auto& child) { return child->Name() == name; });
    };
    const Ref<Sticker> box = PutAtRest("box", {-1, -1}), neighbour = PutAtRest("box", {1.2f, -1}),
                       third = PutAtRest("box", {-6, -2});
    // The puddle covers x = 2.5 to 5.5 and the lawn lies under all of it. Only the puddle may
    // answer, as the lawn is marked rearmost.
    Drag(box, {4, -0.6f});
    EXPECT_EQ(count("Drops"), 1);
    EXPECT_EQ(count("Dust"), 0);
    Drag(box, {-3, -0.5f});
    EXPECT_EQ(count("Dust"), 1);

    // While it still drops in front of its neighbour, the next one is picked up.
    Drag(box, neighbour->CentrePoint().XY() - Vector2(0.5f, 0), 0);
    EXPECT_TRUE(box->IsDropping());
    PickUp(third, {-5, -1});
    app.Run(0.5);
    LetGo();
    EXPECT_EQ(count("Dust"), 2);
}

namespace {

// Two holes; from a box grows hay, from hay a bush with a berry.
struct PlanterTest : ZoneTest {
    // A box gives a carrot directly, while hay gives a Bush whose spawner puts a berry on the
    // twig, 0.5 above the bush.
    PlanterTest() {
        PutKind("carrot");
        PutKind("berry");
        app.Put("Bush.template", R"({"name": "Bush", "components": [
            {"$type": "SingleStickerSpawner", "stickerToSpawn": "berry", "spawnPoint": "./Twig"}],
            "children": [{"name": "Twig", "position": [0, 0.5]}]})");
    }
    void Begin(const std::string& settings = {}) {
        Meadow::Begin(
            Zone(
                "Planter", {0, -1}, {6, 2}, R"(, "planterRows": [{"rowParent": "./Row", "sortingOrder": 4}],
            "plantingItems": [{"stickerData": "box", "spawnData": "carrot"}, {"stickerData": "hay", "stickerSpawner": "Bush"}])",
                R"({"name": "Row", "children": [{"name": "A", "position": [-1.5, 0]}, {"name": "B", "position": [1.5, 0]}]})"),
            settings);
    }
    // Gives the first sticker of that kind below Stickers, or an empty Ref when there is none, so
    // check it before use.
    Ref<Sticker> FindOut(const std::string& kind) {
        for (const auto& sticker : app.Find("Stickers")->FindAllBelow<Sticker>())
            if (sticker->Data()->Name() == kind) return sticker;
        return {};
    }
};

}  // namespace

TEST_F(PlanterTest, SeedsGrowAndWhatIsPulledOutLeavesItsHole) {
    Begin();
    // The holes are at x = -1.5 and 1.5. From -1 the left one is 0.5 away and the right one 2.5,
    // so the seed goes left.
    Drag(PutAtRest("box", {-6, -1}), {-1, -1});
    EXPECT_FALSE(FindOut("box"));
    const Ref<Sticker> carrot = FindOut("carrot");
    ASSERT_TRUE(carrot);
    EXPECT_EQ(carrot->CentrePoint(), Vector3(-1.5f, -1));
    EXPECT_EQ(carrot->SortingOrder(), 4);

    Drag(PutAtRest("hay", {-6, -1}), {-1, -1});  // the nearest hole is taken
    const Ref<Sticker> berry = FindOut("berry");
    // The right hole at (1.5, -1) plus the twig's 0.5 gives a height of -0.5.
    EXPECT_EQ(Foot(berry), Vector2(1.5f, -0.5f));
    PickUp(berry, {5, 3});
    // Pulling off the berry takes the bush with it, which frees the hole for the box planted at
    // the end.
    EXPECT_FALSE(app.Find("Bush"));
    LetGo(2);
    EXPECT_FALSE(berry->HeldByZone());
    EXPECT_LT(Foot(berry).y, 0.3f);

    Drag(PutAtRest("box", {-6, -1}), {1, -1});
    EXPECT_FALSE(FindOut("box"));
}

TEST_F(PlanterTest, ASeedCaughtOnItsWayStaysInTheHand) {
    Begin();
    const Ref<Sticker> seed = PutAtRest("box", {-6, -1});
    Drag(seed, {0, -0.5f}, 0);
    EXPECT_TRUE(seed->HeldByZone());
    PickUp(seed, {-6, 2});
    // Time enough for the planting to go through if picking the seed up had not called it off.
    app.Run(0.5);
    EXPECT_FALSE(FindOut("carrot"));
    EXPECT_TRUE(seed->IsActive());
    LetGo(2);
    EXPECT_LT(Foot(seed).y, 0.3f);
}

TEST_F(PlanterTest, WithoutABerryThereIsNoBush) {
    Begin(R"(, "Hands/StickerPoolManager.poolSize": 1)");
    // The pool holds a single berry and this one uses it up, so the bush's spawner gets none.
    Put("berry", {6, -1});
    // Three tries for two holes: if a failed bush kept its hole, the third hay would find none
    // free and stay lying there.
    for (int i = 0; i < 3; ++i) {
        Drag(PutAtRest("hay", {-6, -1}), {0, -1});
        EXPECT_FALSE(FindOut("hay"));
        EXPECT_FALSE(app.Find("Bush"));
    }
}
