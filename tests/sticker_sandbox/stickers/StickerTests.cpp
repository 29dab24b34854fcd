#include "platform/objects/TreeText.h"
#include "sticker_sandbox/Meadow.h"

using testing::Contains;

namespace {

struct StickerTest : testing::Test, Meadow {
    // From the hand, with its foot at a place.
    void PutDown(const Ref<Sticker>& sticker, Vector2 foot, double seconds = 1) {
        Drag(sticker, sticker->CentrePoint().XY() + foot - Foot(sticker), seconds);
    }
};

}  // namespace

TEST_F(StickerTest, ItFollowsTheFingerAndIsTheLargerTheNearerItStands) {
    Begin();
    const Ref<Sticker> box = PullOut(0, {1, -1});
    EXPECT_EQ(Foot(box), Vector2(1, -1));
    EXPECT_EQ(box->SortingOrder(), 1000);
    LetGo();
    EXPECT_EQ(Foot(box), Vector2(1, -1));
    EXPECT_EQ(box->SortingOrder(), 0);
    EXPECT_THAT(app.Lines(),
                testing::Not(Contains(testing::Field(&LogLine::text, testing::HasSubstr("sound")))));

    const auto scaleAt = [&](float y) {
        PutDown(box, {1, y});
        return box->Place().LocalScale().x;
    };
    EXPECT_NEAR(scaleAt(-2.85f), 1.25f, 0.001f);
    EXPECT_NEAR(scaleAt(-1.3f), 1.125f, 0.001f);
    EXPECT_NEAR(scaleAt(0.2f), 1, 0.01f);
}

TEST_F(StickerTest, LetGoInTheAirItFallsToTheFloor) {
    Begin();
    const Ref<Sticker> box = Put("box", {0, -1});
    PutDown(box, {3, 3}, 0.2);
    EXPECT_LT(Foot(box).y, 3);
    app.Run(2);
    EXPECT_NEAR(Foot(box).y, 0.2f, 0.2f);

    app.Find("Floor")->SetActive(false);
    PutDown(box, {3, 3}, 3);
    EXPECT_EQ(Foot(box), Vector2(3, -2.85f));  // the front of the floor that was there
}

TEST_F(StickerTest, ItComesToStandBeforeANeighbourWhoseFootItCovers) {
    Begin();
    const Ref<Sticker> neighbour = Put("box", {0, -1});
    const Ref<Sticker> box = Put("box", {4, -1});
    app.Run(0.5);
    const float foot = neighbour->Bounds().Min().y;
    for (const auto& [above, isInFront] : {std::pair(-0.02f, true), {0.2f, true}, {0.21f, false}}) {
        PutDown(box, {0.4f, foot + above});
        EXPECT_EQ(Foot(box).y < foot - 0.05f, isInFront) << above;
        if (!isInFront) EXPECT_NEAR(Foot(box).y, foot + above, 0.001f);
    }
}

TEST_F(StickerTest, HayPilesUpAndIsCarriedByTheLowest) {
    Begin();
    std::vector<Ref<Sticker>> bales;
    for (int i = 0; i < 3; ++i) bales.push_back(Put("hay", {-4 + 3 * float(i), -2}));
    app.Run(0.5);
    for (const int i : {1, 2}) {
        const Box below = bales[i - 1]->Bounds();
        PutDown(bales[i], {below.centre.x + 0.3f, below.Max().y - 0.3f});
        EXPECT_EQ(bales[i]->Stacking()->StickerBelow(), bales[i - 1]);
        EXPECT_NEAR(Foot(bales[i]).x, below.centre.x, 0.01f);
    }
    PutDown(bales[0], {2, -1.5f});
    EXPECT_NEAR(Foot(bales[2]).x, 2, 0.01f);
    EXPECT_FALSE(bales[0]->Stacking()->StickerBelow());  // it touched those of its own pile only

    // Taken home, the lowest leaves the others behind.
    hands->Find<StickerManager>()->ReleaseSticker(bales[0]);
    app.Run(2);
    EXPECT_TRUE(bales[1] && bales[2]);
    EXPECT_LT(Foot(bales[2]).y, 0.3f);
    EXPECT_EQ(bales[2]->Object().Parent(), app.Find("Stickers").Get());
}

TEST_F(StickerTest, APileIsTouchedWhereItHidesANeighbour) {
    Begin();
    const Ref<Sticker> neighbour = Put("box", {0, -1});
    const Ref<Sticker> lower = Put("hay", {-4, -2});
    const Ref<Sticker> upper = Put("hay", {4, -2});
    app.Run(0.5);
    PutDown(upper, {-4, lower->Bounds().Max().y - 0.3f});
    PutDown(lower, Foot(neighbour));
    EXPECT_EQ(upper->SortingOrder(), 0);
    const Vector2 overlap = {0, (upper->Bounds().Min().y + neighbour->Bounds().Max().y) / 2};
    EXPECT_EQ(hands->Find<StickerInput>()->FindSticker(At(overlap).Find()), upper);
}

TEST_F(StickerTest, PickedUpAgainItForgetsWhatItWasDoing) {
    Begin();
    const Ref<Sticker> box = Put("box", {0, -1});
    bool hasArrived = false;
    app.Run(0.1);
    box->SnapTo({.position = {5, -1}, .complete = [&] { hasArrived = true; }});
    app.Step();
    box->ExitZoneHold();
    fingers.Press(At(box->CentrePoint().XY()));
    app.Step();
    fingers.Move(At({-3, 0}));
    app.Run(0.3);
    EXPECT_FALSE(hasArrived);
    EXPECT_LT(Foot(box).x, 0);
    LetGo();
}

TEST_F(StickerTest, ASpriteMayKeepTheOutlineThatIsThere) {
    app.Put("picture.data",
            R"({"$type": "StickerData", "visual": "art/things/hay", "overrideColliderShape": true,
        "audioClip": "audio/sounds/plop"})");
    Begin();
    const Ref<Sticker> picture = PutAtRest("picture", {0, -1});
    EXPECT_EQ(picture->Object().FindBelow<SpriteRenderer>()->GetSprite(), Kind("picture")->Visual());
}

TEST_F(StickerTest, EachUseBeginsAsTheFirst) {
    PutKind("cart", R"(, "dragAudioClip": "audio/songs/farm", "stacksWith": ["box"])");
    Begin({}, R"(, "Hands/StickerPoolManager.poolSize": 1)");
    const auto manager = hands->Find<StickerManager>();
    const auto state = [] { return TreeText().substr(TreeText().find("Stickers 0 0")); };
    const Ref<Sticker> first = Put("cart", {0, -1});
    app.Run(0.5);
    const std::string atFirst = state();

    fingers.Press(At(first->CentrePoint().XY()));
    app.Step();
    fingers.Move(At({3, 1}));
    app.Run(0.1);
    EXPECT_THAT(ears.Playing(), Contains("farm (SFX)"));
    first->EnteredZone(true, 7);
    first->ToggleEvents(false);
    manager->ReleaseSticker(first);
    EXPECT_THAT(ears.Playing(), testing::Not(Contains("farm (SFX)")));
    LetGo(0.1);

    const Ref<Sticker> second = Put("cart", {0, -1});
    app.Run(0.5);
    EXPECT_EQ(second, first);
    EXPECT_EQ(state(), atFirst);
    EXPECT_FALSE(second->HeldByZone() || second->IsActive() || second->InTray());
    EXPECT_EQ(second->SortingOrder(), 0);
}
