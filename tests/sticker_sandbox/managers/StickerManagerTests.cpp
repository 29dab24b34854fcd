#include "sticker_sandbox/Meadow.h"
#include "sticker_sandbox/scene/Spawners.h"

using testing::HasSubstr;

namespace {

struct StickerManagerTest : testing::Test, Meadow {
    size_t CountOut() { return app.Find("Stickers")->FindAllBelow<Sticker>().size(); }
};

}  // namespace

TEST_F(StickerManagerTest, WhatLeavesTheStripStaysOutAndIsCounted) {
    Begin();
    const Ref<Sticker> first = PullOut(0, {-4, -1});
    LetGo();
    const Ref<Sticker> second = PullOut(0, {4, -1});  // from the same pixel
    LetGo();
    EXPECT_NE(first, second);
    EXPECT_EQ(Foot(second), Vector2(4, -1));

    // A quick flick has not left it yet when the finger goes up.
    fingers.Press(Slot(1));
    app.Step();
    fingers.Move(At({0, -1}));
    app.Step();
    LetGo();
    EXPECT_EQ(CountOut(), 3u);

    PullOut(1, {0, -3.2f});
    LetGo();
    EXPECT_EQ(CountOut(), 3u);

    // Out and back over the strip: it stops at the edge of the floor.
    const Ref<Sticker> back = PullOut(1, {0, 0});
    fingers.Move(At({2, -4}));
    app.Step();
    LetGo();
    EXPECT_NEAR(Foot(back).y, -2.85f, 0.1f);
    Leave();
    EXPECT_THAT(diary->text, HasSubstr("theme=farm stickers_placed=2 stickers=4 event_type=sandbox_end"));
}

TEST_F(StickerManagerTest, ASceneWithoutPlayTellsThatToo) {
    Begin({}, R"(, "Hands/StickerManager.trayStickers": [])");
    Leave();
    EXPECT_THAT(diary->text, HasSubstr("stickers_placed=0 stickers=0 "));
}

TEST_F(StickerManagerTest, AFullSceneSendsTheOldestHome) {
    Begin({}, R"(, "Hands/StickerManager.maxStickers": 4)");
    const Ref<Sticker> first = Put("box", {-6, -1}), second = Put("box", {-3, -1}),
                       third = Put("box", {0, -1});
    app.Step();
    EXPECT_EQ(CountOut(), 3u);
    fingers.Press(At(first->CentrePoint().XY()));  // that in the hand stays
    app.Step();
    fingers.Move(At({-6, 1}));
    app.Step();
    Put("hay", {3, -1});
    EXPECT_TRUE(first->Object().IsActive());
    EXPECT_FALSE(second->Object().IsActive());
    LetGo();

    // A new use of the same object is young again.
    hands->Find<StickerManager>()->ReleaseSticker(first);
    const Ref<Sticker> again = Put("box", {-6, -1});
    EXPECT_TRUE(again->Object().IsActive());
    Put("hay", {6, -1});
    EXPECT_FALSE(third->Object().IsActive());
    EXPECT_TRUE(again->Object().IsActive());
}

TEST_F(StickerManagerTest, ALongPlayOnTheFarmLeavesNothingBehind) {
    Open("activities/radodarezo_garden/activity");
    const char* kinds[] = {"cow", "pig",         "duck",         "hay",   "pumpkin",
                           "jar", "wheelbarrow", "carrot-seeds", "carrot"};
    size_t afterOnce = 0;
    for (int i = 0; i < 288; ++i) {  // twice over the whole farm
        Put(fmt::format("activities/radodarezo_garden/kinds/{}", kinds[i % 9]),
            {-23 + 0.31f * float(i % 144), -1.5f});
        if (i != 143 && i != 287) continue;
        app.Run(3);
        if (i == 143) afterOnce = app.World().CountObjects();
    }
    EXPECT_LE(app.World().CountObjects(), afterOnce);
}

TEST_F(StickerManagerTest, WithFaultsInTheDataPlayGoesOn) {
    app.Put("ghost.data", R"({"$type": "StickerData"})");
    app.Expect("No music set");  // it was not loaded
    Begin(
        R"({"name": "Zones", "components": [{"$type": "SnapToZone", "interactWithEverything": true}, {"$type": "Planter"},
        {"$type": "Fenn.Sandbox.Zones.Basket", "interactWithEverything": true}, {"$type": "Shelf", "interactWithEverything": true},
        {"$type": "SpawnSticker"}, {"$type": "SpawnDraggableSticker"}]})",
        R"(, "Hands/StickerManager.trayStickers": ["ghost", "box"], "Sounds/SandboxAudioManager.introVO": null)");
    app.Find("Zones")->Find<Fenn::Sandbox::SpawnSticker>()->Spawn();
    app.Find("Sounds")->Find<Fenn::Sandbox::SandboxAudioManager>()->StartMusic();
    Put("ghost", {0, -1});
    const Ref<Sticker> box = PullOut(0, {2, -1});
    LetGo();
    Drag(box, {-2, 1});
    EXPECT_LT(Foot(box).y, 0.3f);
}

TEST_F(StickerManagerTest, AKindAtItsLimitGivesNothing) {
    Begin({}, R"(, "Hands/StickerPoolManager.poolSize": 1)");
    PullOut(0, {-4, -1});
    LetGo();
    PullOut(0, {4, -1});
    LetGo();
    EXPECT_EQ(CountOut(), 1u);
    Leave();
    EXPECT_THAT(diary->text, HasSubstr("stickers=1 "));
}

TEST_F(StickerManagerTest, OfThoseUnderTheFingerTheFrontmostIsTaken) {
    Begin();
    const Ref<Sticker> behind = Put("box", {0, -1}), before = Put("box", {0.3f, -1.4f});
    app.Run(0.1);
    const auto input = hands->Find<StickerInput>();
    const Vector2 both = Camera::Main()->WorldToScreen({0.2f, -0.5f}).XY();
    EXPECT_EQ(input->FindSticker(both), before);
    behind->SetSortingOrder(1);
    EXPECT_EQ(input->FindSticker(both), behind);
}

TEST_F(StickerManagerTest, ASecondHandDropsWhatTheFirstHolds) {
    Begin();
    const Ref<Sticker> box = Put("box", {0, -1});
    app.Run(0.1);
    hands->Find<StickerInput>()->DragFromTray(*box);
    const Ref<Sticker> other = Put("box", {4, -1});
    hands->Find<StickerInput>()->DragFromTray(*other);
    EXPECT_FALSE(box->IsActive());
    EXPECT_TRUE(other->IsActive());
}

TEST_F(StickerManagerTest, AnotherFingerDoesNotTakeOverADrag) {
    Begin();
    const Ref<Sticker> box = Put("box", {-4, -1}), other = Put("box", {4, -1});
    app.Run(0.1);
    fingers.Press(At(box->CentrePoint().XY()), 1);
    app.Step();
    fingers.Move(At({-4, 2}), 1);
    app.Step();
    const Vector2 held = Foot(box);
    for (const Vector2 place : {Vector2(0, 2), other->CentrePoint().XY()}) {  // one that rests is forgotten
        fingers.Press(At(place), 2);
        app.Step();
        fingers.Move(At(place + Vector2(0, 1)), 2);
        app.Step();
        fingers.Lift(2);
        app.Step();
        EXPECT_TRUE(box->IsActive());
        EXPECT_EQ(Foot(box), held);
    }
    LetGo();
    EXPECT_FALSE(box->IsActive());
}

TEST_F(StickerManagerTest, AQuickSecondTapIsAnsweredToo) {
    Begin();
    const Ref<Sticker> box = Put("box", {0, -1});
    app.Run(0.5);
    fingers.Tap(At(box->CentrePoint().XY()));
    fingers.Tap(At(box->CentrePoint().XY()));
    EXPECT_THAT(ears.Playing(), testing::Contains("plop (SFX)").Times(2));
}
