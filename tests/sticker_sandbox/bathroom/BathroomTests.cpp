#include "platform/drawing/ParticleSystem.h"
#include "platform/motion/Animator.h"
#include "sticker_sandbox/StickerJourney.h"
#include "sticker_sandbox/scene/SpriteLibrarySwitcher.h"

using Fenn::Sandbox::Stickers::Sticker;

namespace {

enum Slot { RainHat, Duck, BowTie, Crown, Boat, Scarf, BathCap, Beads };

struct BathroomTest : testing::Test, StickerJourney {
    BathroomTest() : StickerJourney("bathtime_dressing") {}

    void Carry(const std::string& kind, Vector2 to) {
        PickUp(At(Find(kind)->CentrePoint().XY() + Vector2(0, 0.3f)));
        MoveTo(finger + Vector2(0, 60));
        MoveTo(At(to));
        LetGo();
    }
    std::string Look() {
        return app.Find("Bear")->FindBelow<Fenn::_2D::Sprites::SpriteLibrarySwitcher>()->CurrentTag();
    }
};

}  // namespace

TEST_F(BathroomTest, TheBearIsDressedAndBathed) {
    Save("bathroom");
    Tap("Mirror", 0.1);
    Tap("Tap", 0.1);
    Tap("Tub", 0.5);
    Save("bubbles");
    EXPECT_EQ(app.World().FindAll<ParticleSystem>().size(), 1u);
    Bring(Duck, {1.8f, 0.3f});
    EXPECT_TRUE(Find("duck")->HeldByCharacter());
    Bring(RainHat, {0.5f, 1.7f});
    Bring(BowTie, {0.5f, -0.3f});
    EXPECT_TRUE(Find("rain-hat")->HeldByZone() && Find("bow-tie")->HeldByZone());
    Save("bathroom-dressed");
    Bring(Crown, {0.5f, 1.7f});
    EXPECT_TRUE(Find("crown")->HeldByZone());
    EXPECT_FALSE(Find("rain-hat")->HeldByZone());
    EXPECT_NEAR(Find("rain-hat")->Place().Position().x, -1.5f, 0.1f) << "it lies beside the bear";

    Carry("duck", {-5.4f, 0.7f});
    EXPECT_TRUE(Find("duck")->HeldByZone()) << "it swims";
    Carry("toothbrush", {1, 0.3f});
    EXPECT_TRUE(Find("toothbrush")->HeldByCharacter());
    Carry("cup", {4.4f, 1.6f});
    EXPECT_TRUE(app.Find("Tap/Water")->IsActive());
    Bring(Boat, {-2.2f, 0.9f});
    Save("bathroom-teeth");
    Carry("bear", {3, -0.5f});  // pulls the brush out

    Carry("bear", {-4, 0.5f});
    EXPECT_EQ(Look(), "foam");
    EXPECT_TRUE(Find("bear")->HeldByZone()) << "he sits in the tub";
    Save("bathroom-foam");
    fingers.Tap("Arrows/Left");
    app.Run(1);
    Carry("bear", {-9.7f, 0});
    EXPECT_EQ(Look(), "wet");
    Save("bathroom-wet");
    Carry("bear", {-13.6f, 0});
    EXPECT_EQ(Look(), "");
    Save("bathroom-dry");
    fingers.Tap("Arrows/Right");
    app.Run(1);
    fingers.Tap("Arrows/Right");
    app.Run(1);
    Carry("basket", {14.6f, -0.5f});
    Save("bathroom-mouse");
    Tap("Belly", 0.25);
    Save("frog");

    Leave();
    EXPECT_TRUE(app.World().FindAll<Sticker>(Inactive::Included).empty());
    app.RunUntil([this] { return !Records("sandbox_end").empty(); });
    EXPECT_EQ(Records("sandbox_end").front().dump(), R"({"theme":"bath","stickers_placed":5,"stickers":5})");
}

TEST_F(BathroomTest, InTheTubIsRoomForFiveToysBesideTheBear) {
    Carry("bear", {-4.6f, 0.5f});
    EXPECT_NEAR(Find("bear")->Place().Position().x, -3.6f, 0.05f) << "he sits in the middle";
    for (const float x : {-5.2f, -4.0f, -3.0f, -2.0f, -2.4f}) Bring(Duck, {x, 0.9f});
    EXPECT_EQ(CountHeld("duck"), 5);
    Bring(Boat, {-3, 0.9f});
    EXPECT_EQ(CountHeld("boat"), 0);
    EXPECT_LT(Find("boat")->Place().Position().y, -1.6f) << "it stands on the floor before the tub";
    Save("full-tub");

    fingers.Tap("Arrows/Right");
    app.Run(1);
    Bring(Crown, {10.4f, 2});
    Bring(Scarf, {10.4f, 0.4f});
    EXPECT_EQ(CountHeld("crown") + CountHeld("scarf"), 2) << "the frog dresses, too";
    Save("frog-dressed");
}
